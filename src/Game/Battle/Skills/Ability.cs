global using Steps = System.Collections.Generic.IEnumerator<int>;

namespace Quillmark;

/// <summary>
/// What skills, cards, triggers and cannons have in common: the words in which they are written. <see cref="Self"/> is the caster, or the
/// commander's own unit. Handlers that an ability puts on a bus go with it.
/// </summary>
public abstract class Ability
{
    /// <summary>How long a particle stays unless told otherwise.</summary>
    protected const float UsualTime = 5f;

    List<Action>? hooks;

    /// <summary>Number of the class.</summary>
    public int id;
    public int level = 1;
    public string name = "";
    public DamageTag damageTag;

    /// <summary>The record's own array; shares are whole percents.</summary>
    public double[] args = [];

    protected abstract BattleUnit Self { get; }

    protected static BattleManager Battle => BattleManager.Instance;

    // Arguments. A missing one is 0.

    protected double Num(int i) => i < args.Length ? args[i] : 0;
    protected double Pct(int i) => Num(i) / 100;
    protected int Int(int i) => (int)Num(i);
    protected float Sec(int i) => (float)Num(i);

    // Who. Without walls and without those who are still coming; with those on the wall.

    protected Targets Enemies => new(Self.enemyCamp, Self);
    protected Targets Allies => new(Self.camp, Self);
    protected Targets Everyone => new(-1, Self);

    /// <summary>Null where the side has none.</summary>
    protected Protagonist? Commander => Battle.GetProtagonist(Self.camp).OrNull();

    // What

    /// <summary>A hit with so many times the magic power and so much more. Answers what was dealt.</summary>
    protected double Strike(BattleUnit to, double factor, double plus = 0, DamageType type = DamageType.Magic)
    {
        var hit = HitOf(factor, plus);
        hit.damageType = type;
        return Math.Max(0, BattleCore.HandlePackage(to, hit));
    }

    /// <summary>So many plain attacks at once.</summary>
    protected double Blow(BattleUnit to, double times = 1)
    {
        var hit = new DamagePackage(Self);
        hit.AdjustDamagePct(times);
        return Math.Max(0, BattleCore.HandlePackage(to, hit));
    }

    protected void Heal(BattleUnit to, double amount) => BattleCore.HandlePackage(to, new RecoverPackage(Self, amount));

    /// <summary>One without effects when the scripts don't know the id.</summary>
    protected virtual SingleBuff Buff(int buffId) => SingleBuff.Get(buffId, Self) ?? new SingleBuff { buffID = buffId, source = Self };

    /// <summary>May be refused.</summary>
    protected static bool Give(BattleUnit to, SingleBuff buff) => to.AddBuff(buff, false);

    /// <summary>Only the dead refuse.</summary>
    protected static void Force(BattleUnit to, SingleBuff buff) => to.AddBuff(buff, true);

    protected static void Push(BattleUnit unit, Vector3 direction, float distance, float seconds) =>
        unit.SetExternalForce(direction, distance, seconds);

    protected bool Kill(BattleUnit unit, bool keepDrops = true) => unit.KillDirectly(Self, !keepDrops, false, false);

    /// <summary>At the end of the tick in which it lies dead.</summary>
    protected bool Revive(BattleUnit unit, double hp, Action? then = null) => Battle.AddToRebornUnit(unit, Self, hp, then);

    /// <summary>A unit of the own side. Null when the field is full or there is no such army.</summary>
    protected BattleUnit? Summon(int armyId, Vector3 at, Action<UnitData>? change = null)
    {
        if (BattleCore.GetUnitData(armyId) is not { } data)
            return null;
        data.theMaster = Self;
        change?.Invoke(data);
        return Battle.CreateOneUnit(Self.camp, at, Self.transform.rotation, data, false, null, false);
    }

    /// <summary>A copy beside the original that can only fight.</summary>
    protected BattleUnit? Phantom(BattleUnit of, Action<UnitData>? change = null)
    {
        var data = of.ud.Clone();
        change?.Invoke(data);
        return Battle.CreateUnitPhantom(Self.camp, of.position, of.transform.rotation, data, false);
    }

    /// <summary>Exactly one draw.</summary>
    protected static bool Chance(double share) => share > Battle.RandomRange(0f, 1f);

    /// <summary>On a unit, in whose place it stands when there is no model.</summary>
    protected Particle Show(string particle, BattleUnit on, SocketName at = SocketName.Root, float seconds = UsualTime) =>
        on.modelPoints is { } model ? BattleCore.ShowParticle(particle, model, at, seconds)
            : BattleCore.ShowParticle(particle, on.position, on.transform.rotation, seconds);

    protected static Particle Show(string particle, Vector3 at, Quaternion? facing = null, float seconds = UsualTime) =>
        BattleCore.ShowParticle(particle, at, facing ?? Quaternion.Identity, seconds);

    /// <summary>After so many battle seconds, whatever becomes of the ability.</summary>
    protected static void In(float seconds, Action then) => BattleTimerManager.Instance.SetTimer(new ActionTI(seconds, then));

    // When

    protected void On<T>(Event<T> e, T handler) where T : Delegate => On(Self.events, e, handler);

    protected void On<T>(BattleEvent bus, Event<T> e, T handler) where T : Delegate
    {
        var hook = bus.On(e, handler);
        (hooks ??= []).Add(() => bus.Off(e, hook));
    }

    /// <summary>Takes its handlers back.</summary>
    public virtual void RemoveSelf()
    {
        var undone = hooks;
        hooks = null;
        if (undone != null)
            foreach (var undo in undone)
                undo();
    }

    protected virtual DamagePackage HitOf(double factor, double plus) => new(Self, factor, plus, damageTag);
}
