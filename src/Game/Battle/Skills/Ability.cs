global using Steps = System.Collections.Generic.IEnumerator<int>;

namespace Quillmark;

/// <summary>How a summoned unit comes. Most give nothing when they fall.</summary>
[Flags]
public enum Arrival
{
    /// <summary>Simply there, if the field has room.</summary>
    Silent = 0,

    /// <summary>With its entrance.</summary>
    Entering = 1,

    /// <summary>Even onto a full field.</summary>
    Regardless = 2,

    /// <summary>Its death is progress in the stage.</summary>
    Counting = 4,

    /// <summary>It gives gold and experience.</summary>
    Rewarding = 8,

    /// <summary>As strong as its record says, whatever the stage.</summary>
    AsWritten = 16,
}

/// <summary>
/// What skills, cards, triggers and cannons have in common: the words in which they are written. <see cref="Self"/> is the caster, or the
/// commander's own unit. Handlers that an ability puts on a bus go with it.
/// Places come from units and walls (position, transform), never from scene objects: those are moved once a frame, so a battle would run
/// differently at another speed. The soak finds it.
/// </summary>
public abstract partial class Ability
{
    /// <summary>How long a particle stays unless told otherwise.</summary>
    protected const float UsualTime = 5f;

    /// <summary>Until it is deleted.</summary>
    protected const float Endless = -1f;

    List<Action>? hooks;

    /// <summary>Number of the class.</summary>
    public int id;
    public int level = 1;
    public string name = "";
    public DamageTag damageTag;

    /// <summary>The record's own array; shares are whole percents.</summary>
    public double[] args = [];

    protected abstract BattleUnit Self { get; }

    /// <summary>The camp for which it acts.</summary>
    protected virtual int Side => Self.camp;

    /// <summary>Whether a commander has done it himself, by a card or his cannon.</summary>
    protected virtual bool IsByHand => false;

    /// <summary>The player has called it, or has to answer it: he sees it before what others do.</summary>
    protected virtual bool IsPlayers => IsByHand && Side == Battle.myCamp;

    /// <summary>From 1 to 6; 0 for none.</summary>
    protected virtual int Element => Self.property;

    protected static BattleManager Battle => BattleManager.Instance;

    /// <summary>Hears of each number that a class asks its row for; whoever tries skills compares the two.</summary>
    public static Action<Ability, int>? NumberRead { get; set; }

    // Arguments. A missing one is 0.

    protected double Num(int i)
    {
        NumberRead?.Invoke(this, i);
        return i < args.Length ? args[i] : 0;
    }

    protected double Pct(int i) => Num(i) / 100;
    protected int Int(int i) => (int)Num(i);
    protected float Sec(int i) => (float)Num(i);

    /// <summary>One of the numbers that end the row, from this one on.</summary>
    protected int OneFrom(int first) => Int(first + Battle.RandomRange(0, args.Length - first));

    // Who. Without walls and without those who are still coming; with those on the wall.

    protected Targets Enemies => new(3 - Side, Self);
    protected Targets Allies => new(Side, Self);
    protected Targets Everyone => new(-1, Self);

    /// <summary>The first of the own side who can come back.</summary>
    protected BattleUnit? Fallen => Battle.GetDeadUnitsByCamp(Side).FirstOrDefault();

    protected bool HasAlly(int army) => Allies.Any(ally => ally.armyID == army);

    /// <summary>Whoever acts, or the wall on which he stands.</summary>
    protected BattleUnit Post => Self.onWall && Battle.GetWall(Self.camp) is { } wall ? wall : Self;

    /// <summary>From edge to edge; below 0 when they overlap.</summary>
    protected float Gap(BattleUnit unit) => BattleCore.GetDistanceContainsRadius(Self, unit);

    /// <summary>The way from the one who acts to another, along the ground.</summary>
    protected Vector3 WayTo(BattleUnit unit) => (unit.position - Self.position) with { Y = 0f };

    /// <summary>A point seen from the one who acts.</summary>
    protected Vector3 Beside(float right = 0f, float ahead = 0f) => Self.transform.TransformPoint(new Vector3(right, 0f, ahead));

    /// <summary>One of several points around him, each as far: the first is straight ahead.</summary>
    protected Vector3 Around(int index, int count, float distance) =>
        Self.transform.TransformPoint(Space.Rotate(Space.AngleAxis(360f / count * index, Vector3.UnitY), Vector3.UnitZ * distance));

    /// <summary>To his left and right in turn, farther and farther out.</summary>
    protected Vector3 Beside(int index, float apart) => Beside(right: (index % 2 == 0 ? -1 : 1) * (index / 2 + 1) * apart);

    /// <summary>The element that suffers from another and withstands it; light and dark have only themselves.</summary>
    protected static int Partner(int element) => element switch { < 4 => element + 1, 4 => 1, _ => element };

    /// <summary>Where units come onto the field: 0 to 2 in front, 6 to 9 at the back.</summary>
    protected static Transform Gate(int number) => Battle.summonTransforms[number % Battle.summonTransforms.Length];

    /// <summary>In a rank before or behind him, from the middle outward.</summary>
    protected Vector3 InRank(int index, float ahead) => Beside((index % 2 == 0 ? -1 : 1) * (index / 2 * 3f + 1.5f), ahead);

    /// <summary>Where the own side marches.</summary>
    protected Vector3 Onward => BattleCore.GetForwardByCamp(Side);

    /// <summary>Another skill of the one who acts.</summary>
    protected T? Sibling<T>() where T : UnitSkill => Self.GetUnitSkill<T>();

    /// <summary>Null where the side has none.</summary>
    protected Protagonist? Commander => Battle.GetProtagonist(Self.camp).OrNull();

    // What

    /// <summary>
    /// A hit with so many times the magic power and so much more: magic, or what its maker's handlers make of it, unless told otherwise.
    /// A keen one finds a weak spot so much more easily. Answers what was dealt.
    /// </summary>
    protected double Strike(BattleUnit to, double factor, double plus = 0, DamageType? type = null, SingleBuff? with = null, double keen = 0)
    {
        var hit = HitOf(factor, plus);
        hit.damageType = type ?? hit.damageType;
        hit.criticalExtraRate += keen;
        if (with != null)
            hit.buffList = [with];
        return Math.Max(0, BattleCore.HandlePackage(to, hit));
    }

    /// <summary>So many plain attacks at once.</summary>
    protected double Blow(BattleUnit to, double times = 1, double plus = 0, SingleBuff? with = null)
    {
        var hit = new DamagePackage(Self);
        hit.AdjustDamagePct(times);
        hit.damageNum += plus;
        if (with != null)
            hit.buffList = [with];
        return Math.Max(0, BattleCore.HandlePackage(to, hit));
    }

    /// <summary>Returns a hit. Nobody returns it again.</summary>
    protected void Answer(BattleUnit to, double amount, DamageType type = DamageType.Real)
    {
        var hit = HitOf(0, amount);
        (hit.damageType, hit.isAnswer) = (type, true);
        BattleCore.HandlePackage(to, hit);
    }

    protected virtual void Heal(BattleUnit to, double amount) => BattleCore.HandlePackage(to, new RecoverPackage(Self, amount));

    /// <summary>One without effects when the scripts don't know the id.</summary>
    protected virtual SingleBuff Buff(int buffId) => SingleBuff.Get(buffId, Self) ?? new SingleBuff { buffID = buffId, source = Self };

    // The commonest, for so long, or as long as the scripts say.

    protected const int Stunned = 2001, Burning = 2002, Silenced = 2003, Rooted = 2005, Slowed = 2101, Taunted = 87;

    protected SingleBuff Stun(float? seconds = null) => Common(Stunned, seconds);

    /// <summary>It takes as much a second as it is worth.</summary>
    protected SingleBuff Burn(float? seconds = null) => Common(Burning, seconds);

    /// <summary>Neither attacks nor magic.</summary>
    protected SingleBuff Silence(float? seconds = null) => Common(Silenced, seconds);
    protected SingleBuff Root(float? seconds = null) => Common(Rooted, seconds);
    protected SingleBuff Slow(float? seconds = null) => Common(Slowed, seconds);

    SingleBuff Common(int buffId, float? seconds) => seconds is { } time ? Buff(buffId).For(time) : Buff(buffId);

    /// <summary>May be refused.</summary>
    protected static bool Give(BattleUnit to, SingleBuff buff) => to.AddBuff(buff, false);

    /// <summary>Only the dead refuse.</summary>
    protected static void Force(BattleUnit to, SingleBuff buff) => to.AddBuff(buff, true);

    /// <summary>Takes a buff away again, if it is there.</summary>
    protected static void Unbuff(BattleUnit unit, int buff)
    {
        if (unit.GetBuffById(buff) is { } present)
            unit.RemoveBuff(present);
    }

    protected static void Push(BattleUnit unit, Vector3 direction, float distance, float seconds) =>
        unit.SetExternalForce(direction, distance, seconds);

    /// <summary>Drags a unit to the one who acts.</summary>
    protected void Pull(BattleUnit unit, float seconds)
    {
        var back = -WayTo(unit);
        Push(unit, back, Space.Length(back), seconds);
    }

    /// <summary>Buildings and the unshakable can't be killed without a hit, unless it is said.</summary>
    protected bool Kill(BattleUnit unit, bool keepDrops = true, bool evenSteady = false) =>
        unit.KillDirectly(Self, !keepDrops, evenSteady, false);

    /// <summary>A unit casts something now, whatever it does.</summary>
    protected static void Compel(BattleUnit unit, int skill, int level = 1)
    {
        if (BattleCore.GetSkillData(skill, level) is { } data && SkillEffect.Create(data, unit) is { } cast)
            unit.ConjureSkillMandatory(cast);
    }

    /// <summary>Calls off the death that a hit has just brought. False when it brought none.</summary>
    protected static bool Spare(BattleUnit unit, double hp)
    {
        if (!unit.deathTrigger)
            return false;
        (unit.deathTrigger, unit.HP) = (false, hp);
        return true;
    }

    /// <summary>Nothing brings it back.</summary>
    protected static void Doom(BattleUnit unit)
    {
        unit.events.On(Ev.CantReborn, static _ => true);
        // A dying one isn't asked any more.
        unit.IsCanReborn = false;
    }

    /// <summary>As a ghost it may fight on, but once it lies dead nothing brings it back.</summary>
    protected static void Condemn(BattleUnit unit)
    {
        unit.events.On(Ev.CantReborn, static _ => true);
        unit.events.On(Ev.Dead, () => unit.IsCanReborn = false);
    }

    /// <summary>At the end of the tick in which it lies dead.</summary>
    protected bool Revive(BattleUnit unit, double hp, Action? then = null) => Battle.AddToRebornUnit(unit, Self, hp, then);

    /// <summary>Whoever was after him has to look for somebody else.</summary>
    protected static void Elude(BattleUnit unit)
    {
        foreach (var enemy in Battle.GetAllUnitsInOneCamp(unit.enemyCamp))
            if (enemy.targetUnit == unit)
                (enemy.targetUnit, enemy.actionNum) = (null, 0);
    }

    /// <summary>A ghost for so long, if it can be one. Something may happen when it is a ghost no more and still has hit points.</summary>
    protected static void Haunt(BattleUnit unit, float seconds, Action survived)
    {
        if (!unit.EnterGhostState(seconds))
            return;
        IBattleEventSystem? end = null;
        end = unit.events.On(Ev.LeaveGhostState, _ =>
        {
            if (unit.HP > 0)
                survived();
            unit.events.Off(Ev.LeaveGhostState, end);
        });
    }

    /// <summary>
    /// A unit of the own side, as strong as the stage makes its monsters, that looks where its side marches. Null when the field is full or
    /// there is no such army.
    /// </summary>
    protected BattleUnit? Summon(int armyId, Vector3 at, Arrival how = Arrival.Entering, Quaternion? facing = null, DropGroup? drops = null,
        Action<UnitData>? change = null)
    {
        if (BattleCore.GetUnitData(armyId) is not { } data)
            return null;
        if ((how & Arrival.Counting) == 0)
            data.progress = 0;
        if ((how & Arrival.Rewarding) != 0)
            Battle.ApplyLVMultiper(data);
        else if ((how & Arrival.AsWritten) == 0)
            Battle.ApplyLVMultiperNoGE(data);
        change?.Invoke(data);
        return Battle.CreateOneUnit(Side, at, facing ?? Space.LookRotation(Onward), data, (how & Arrival.Regardless) != 0, drops,
            (how & Arrival.Entering) != 0);
    }

    /// <summary>
    /// Somebody else goes on in his place, with what he carried. Who falls in this very moment changes no more, and who finds nobody stays.
    /// </summary>
    protected BattleUnit? Become(int armyId, Arrival how, Quaternion? facing = null)
    {
        if (Self.IsDead || Self.deathTrigger
            || Summon(armyId, Self.position, how | Arrival.Regardless | Arrival.Counting, facing, Self.dropGroup) is not { } next)
            return null;
        Battle.PassPlace(Self, next);
        Self.RemoveDirectly();
        return next;
    }

    /// <summary>A copy beside the original that can only fight. Null when the field is full, unless it comes regardless.</summary>
    protected BattleUnit? Phantom(BattleUnit of, Action<UnitData>? change = null, bool regardless = false)
    {
        var data = of.ud.Clone();
        change?.Invoke(data);
        return Battle.CreateUnitPhantom(Self.camp, of.position, of.transform.rotation, data, regardless);
    }

    /// <summary>The record of somebody who looks otherwise, but fights as the original does: no skills, no gains, no grave.</summary>
    protected static UnitData Likeness(BattleUnit of, string prefab)
    {
        var data = of.ud.Clone();
        (data.prefabName, data.isPhantom, data.deathShowGrave, data.deathStay, data.deadParticles) = (prefab, true, false, false, []);
        (data.debutSkill, data.skills, data.exp, data.progress) = (null, [], 0, 0);
        return data;
    }

    /// <summary>Exactly one draw.</summary>
    protected static bool Chance(double share) => share > Battle.RandomRange(0f, 1f);

    /// <summary>On a unit, in whose place it stands when there is no model.</summary>
    protected Particle Show(string particle, BattleUnit on, SocketName at = SocketName.Root, float seconds = UsualTime) =>
        Claim(on.modelPoints is { } model ? BattleCore.ShowParticle(particle, model, at, seconds)
            : BattleCore.ShowParticle(particle, on.position, on.transform.rotation, seconds));

    /// <summary>On a bone that only some models have.</summary>
    protected Particle Show(string particle, BattleUnit on, string bone, float seconds = UsualTime) =>
        Claim(on.modelPoints is { } model ? BattleCore.ShowParticle(particle, model, model.GetSocket(bone), seconds)
            : BattleCore.ShowParticle(particle, on.position, on.transform.rotation, seconds));

    protected Particle Show(string particle, Vector3 at, Quaternion? facing = null, float seconds = UsualTime) =>
        Claim(BattleCore.ShowParticle(particle, at, facing ?? Quaternion.Identity, seconds));

    /// <summary>Its ground has the colour of the side that strikes.</summary>
    protected virtual Particle Claim(Particle particle)
    {
        particle.Belong(Self, Element, isHostile: Side != Battle.myCamp, isPlayers: IsPlayers);
        return particle;
    }

    /// <summary>A sign for the player: it belongs to nobody's spell, and none makes it paler.</summary>
    protected static Particle Plainly(Particle sign)
    {
        sign.Belong(null, 0, isHostile: false, isPlayers: true);
        return sign;
    }

    /// <summary>
    /// Somebody has failed: he reels, can do nothing, and by this buff every blow does more. One sees it on him, whatever else happens: it is the player's
    /// chance.
    /// </summary>
    protected float Expose(BattleUnit unit, int buffId, float? seconds = null)
    {
        var open = Buff(buffId);
        open.duration = seconds ?? open.duration;
        Force(unit, open);
        Force(unit, Stun(open.duration));
        // Behind him: one sees his face, and who strikes it.
        Plainly(Show("Beast_Open", unit, seconds: open.duration)).SortingOrder = -1;
        return open.duration;
    }

    /// <summary>Something that follows a unit and hits it on arrival. Who falls on the way is spared.</summary>
    protected void Throw(string particle, Vector3 from, BattleUnit at, BasePackage? hit, float speed, string? end = null,
        Action? then = null)
    {
        var missile = Show(particle, from);
        Send(missile, at, hit, speed, end, () =>
        {
            missile.Delete();
            then?.Invoke();
        });
    }

    /// <summary>The same with something that is already there, and stays.</summary>
    protected static Projectile Send(Particle missile, BattleUnit to, BasePackage? hit, float speed, string? end = null,
        Action? then = null)
    {
        var flight = new Projectile(missile.gameObject);
        flight.Init(to, hit, speed, false, end, null, then);
        return flight;
    }

    /// <summary>Something long between two places: a chain, a ray.</summary>
    protected static void Stretch(Particle link, Vector3 start, Vector3 end)
    {
        const float HalfWidth = 0.5f, NaturalLength = 10f;
        var way = (end - start) with { Y = 0f };
        var place = link.gameObject.Transform;
        (place.Position, place.Rotation) = (start, Space.LookRotation(way));
        // A template with a body of its own.
        if (place.Children is [var body, ..])
            body.LocalScale = body.LocalScale with { Y = Space.Length(way) / NaturalLength };
        link.Move(Area.Band(start with { Y = 0f }, way, HalfWidth, Space.Length(way)));
    }

    /// <summary>Takes the enemy's shots out of the air, all of them or some.</summary>
    protected void StopShots(Func<Projectile, bool>? where = null)
    {
        foreach (var shot in Battle.GetAllProjectileList().ToArray())
            if (shot is { basePackage: { } blow } && blow.source.camp != Side && where?.Invoke(shot) != false)
                shot.BeEliminated();
    }

    /// <summary>Whether a flight's last step has led so near to somebody. It may be longer than he is wide.</summary>
    protected static bool Touches(Projectile flight, BattleUnit unit, float reach = 0f)
    {
        var (end, step) = (flight.transform.position, flight.moveOnce);
        var back = end - unit.position;
        var length = Vector3.Dot(step, step);
        var along = length > 0f ? Math.Clamp(Vector3.Dot(back, step) / length, 0f, 1f) : 0f;
        return BattleCore.GetDistanceContainsRadius(unit, end - step * along) <= reach;
    }

    /// <summary>After so many battle seconds, whatever becomes of the ability.</summary>
    protected static ActionTI In(float seconds, Action then)
    {
        var timer = new ActionTI(seconds, then);
        BattleTimerManager.Instance.SetTimer(timer);
        return timer;
    }

    // When

    protected void On<T>(Event<T> e, T handler) where T : Delegate => On(Self.events, e, handler);

    protected void On<T>(BattleEvent bus, Event<T> e, T handler) where T : Delegate
    {
        var hook = bus.On(e, handler);
        AtEnd(() => bus.Off(e, hook));
    }

    /// <summary>Done when it goes; it stands beside what it undoes.</summary>
    protected void AtEnd(Action undo) => (hooks ??= []).Add(undo);

    /// <summary>Takes back its handlers, and undoes the rest.</summary>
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
