global using Steps = System.Collections.Generic.IEnumerator<int>;

namespace Quillmark;

/// <summary>How a unit is summoned. Without <see cref="Counting"/> and <see cref="Rewarding"/> its death gives nothing.</summary>
[Flags]
public enum Arrival
{
    /// <summary>Without an entrance, and only if the field has room.</summary>
    Silent = 0,

    /// <summary>With its entrance.</summary>
    Entering = 1,

    /// <summary>Even if the field is full.</summary>
    Regardless = 2,

    /// <summary>Its death counts as progress in the stage.</summary>
    Counting = 4,

    /// <summary>Its death gives gold and experience.</summary>
    Rewarding = 8,

    /// <summary>With the strength of its record, not scaled to the stage.</summary>
    AsWritten = 16,
}

/// <summary>
/// The base of skills, cards, triggers and cannons, with the methods that they share. <see cref="Self"/> is the caster, or the commander's
/// own unit. Event handlers that an ability adds are removed with it. Positions must come from units and walls, never from scene objects:
/// those move once a frame, so that the battle would depend on its speed. The soak finds such mistakes.
/// </summary>
public abstract partial class Ability
{
    /// <summary>Seconds for which a particle is shown by default.</summary>
    protected const float UsualTime = 5f;

    /// <summary>Duration of a particle that stays until it is deleted.</summary>
    protected const float Endless = -1f;

    List<Action>? hooks;

    /// <summary>The number at the end of the class's name.</summary>
    public int id;
    public int level = 1;
    public string name = "";
    public DamageTag damageTag;

    /// <summary>The record's own array, not a copy. Shares are in percent.</summary>
    public double[] args = [];

    protected abstract BattleUnit Self { get; }

    /// <summary>The camp for which the ability acts.</summary>
    protected virtual int Side => Self.camp;

    /// <summary>Whether a commander has used it by hand, as a card or cannon.</summary>
    protected virtual bool IsByHand => false;

    /// <summary>Whether the player has cast it or has to respond to it. Its particles are then drawn more clearly than others.</summary>
    protected virtual bool IsPlayers => IsByHand && Side == Battle.myCamp;

    /// <summary>The element, from 1 to 6; 0 for none.</summary>
    protected virtual int Element => Self.property;

    protected static BattleManager Battle => BattleManager.Instance;

    /// <summary>Called with the index of each argument that an ability reads. Tests compare them with the tables.</summary>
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

    /// <summary>Returns one of the arguments from this index on, at random.</summary>
    protected int OneFrom(int first) => Int(first + Battle.RandomRange(0, args.Length - first));

    // Units. Those on a wall are included; walls, and units that are still marching in, are not.

    protected Targets Enemies => new(3 - Side, Self);
    protected Targets Allies => new(Side, Self);
    protected Targets Everyone => new(-1, Self);

    /// <summary>The first dead unit of the own side that can be revived.</summary>
    protected BattleUnit? Fallen => Battle.GetDeadUnitsByCamp(Side).FirstOrDefault();

    protected bool HasAlly(int army) => Allies.Any(ally => ally.armyID == army);

    /// <summary>The wall if the caster stands on it, else the caster.</summary>
    protected BattleUnit Post => Self.onWall && Battle.GetWall(Self.camp) is { } wall ? wall : Self;

    /// <summary>Returns the distance from the caster to the unit, edge to edge; negative when they overlap.</summary>
    protected float Gap(BattleUnit unit) => BattleCore.GetDistanceContainsRadius(Self, unit);

    /// <summary>Returns the way from the caster to the unit, along the ground.</summary>
    protected Vector3 WayTo(BattleUnit unit) => (unit.position - Self.position) with { Y = 0f };

    /// <summary>Returns a point relative to the caster and its direction.</summary>
    protected Vector3 Beside(float right = 0f, float ahead = 0f) => Self.transform.TransformPoint(new Vector3(right, 0f, ahead));

    /// <summary>Returns one of several points on a circle around the caster; the first is straight ahead.</summary>
    protected Vector3 Around(int index, int count, float distance) =>
        Self.transform.TransformPoint(Space.Rotate(Space.AngleAxis(360f / count * index, Vector3.UnitY), Vector3.UnitZ * distance));

    /// <summary>Returns a point to the caster's left or right in turn, farther out with each pair.</summary>
    protected Vector3 Beside(int index, float apart) => Beside(right: (index % 2 == 0 ? -1 : 1) * (index / 2 + 1) * apart);

    /// <summary>Returns the element that is weak against the given one; light and dark are their own partners.</summary>
    protected static int Partner(int element) => element switch { < 4 => element + 1, 4 => 1, _ => element };

    /// <summary>Returns the point where units enter the field: 0 to 2 are in front, 6 to 9 at the back.</summary>
    protected static Transform Gate(int number) => Battle.summonTransforms[number % Battle.summonTransforms.Length];

    /// <summary>Returns a place in a row ahead of the caster, or behind it; the row fills from the middle outward.</summary>
    protected Vector3 InRank(int index, float ahead) => Beside((index % 2 == 0 ? -1 : 1) * (index / 2 * 3f + 1.5f), ahead);

    /// <summary>The direction in which the own side marches.</summary>
    protected Vector3 Onward => BattleCore.GetForwardByCamp(Side);

    /// <summary>Returns another skill of the caster.</summary>
    protected T? Sibling<T>() where T : UnitSkill => Self.GetUnitSkill<T>();

    /// <summary>The caster's commander; null if its side has none.</summary>
    protected Protagonist? Commander => Battle.GetProtagonist(Self.camp).OrNull();

    // Damage, healing, buffs

    /// <summary>
    /// Hits a unit with a multiple of the magic power plus a fixed amount, and returns the damage dealt. Without a type it is magic damage,
    /// unless the caster's event handlers change that. A keen hit has a higher chance of being critical.
    /// </summary>
    protected double Strike(BattleUnit to, double factor, double plus = 0, DamageType? type = null, SingleBuff? with = null,
        double keen = 0)
    {
        var hit = HitOf(factor, plus);
        hit.damageType = type ?? hit.damageType;
        hit.criticalExtraRate += keen;
        if (with != null)
            hit.buffList = [with];
        return Math.Max(0, BattleCore.HandlePackage(to, hit));
    }

    /// <summary>Hits a unit with a multiple of the plain attack plus a fixed amount, and returns the damage dealt.</summary>
    protected double Blow(BattleUnit to, double times = 1, double plus = 0, SingleBuff? with = null)
    {
        var hit = new DamagePackage(Self);
        hit.AdjustDamagePct(times);
        hit.damageNum += plus;
        if (with != null)
            hit.buffList = [with];
        return Math.Max(0, BattleCore.HandlePackage(to, hit));
    }

    /// <summary>Deals damage in return for a hit. The other side's skills don't return it again.</summary>
    protected void Retaliate(BattleUnit to, double amount, DamageType type = DamageType.Real)
    {
        var hit = HitOf(0, amount);
        (hit.damageType, hit.isAnswer) = (type, true);
        BattleCore.HandlePackage(to, hit);
    }

    protected virtual void Heal(BattleUnit to, double amount) => BattleCore.HandlePackage(to, new RecoverPackage(Self, amount));

    /// <summary>Creates a buff of the caster. If the tables don't have the id, it has no effects.</summary>
    protected virtual SingleBuff Buff(int buffId) => SingleBuff.Get(buffId, Self) ?? new SingleBuff { buffID = buffId, source = Self };

    // The most common buffs, for the given seconds or as long as their record says.

    protected const int Stunned = 2001, Burning = 2002, Silenced = 2003, Rooted = 2005, Slowed = 2101, Taunted = 87;

    protected SingleBuff Stun(float? seconds = null) => Common(Stunned, seconds);

    /// <summary>Deals its worth as damage each second.</summary>
    protected SingleBuff Burn(float? seconds = null) => Common(Burning, seconds);

    /// <summary>Prevents attacks and skills.</summary>
    protected SingleBuff Silence(float? seconds = null) => Common(Silenced, seconds);
    protected SingleBuff Root(float? seconds = null) => Common(Rooted, seconds);
    protected SingleBuff Slow(float? seconds = null) => Common(Slowed, seconds);

    SingleBuff Common(int buffId, float? seconds) => seconds is { } time ? Buff(buffId).For(time) : Buff(buffId);

    /// <summary>Adds a buff, which the unit may resist. Returns whether it was added.</summary>
    protected static bool Give(BattleUnit to, SingleBuff buff) => to.AddBuff(buff, false);

    /// <summary>Adds a buff that only dead units resist.</summary>
    protected static void Force(BattleUnit to, SingleBuff buff) => to.AddBuff(buff, true);

    /// <summary>Removes a buff, if the unit has it.</summary>
    protected static void Unbuff(BattleUnit unit, int buff)
    {
        if (unit.GetBuffById(buff) is { } present)
            unit.RemoveBuff(present);
    }

    protected static void Push(BattleUnit unit, Vector3 direction, float distance, float seconds) =>
        unit.SetExternalForce(direction, distance, seconds);

    /// <summary>Pulls a unit to the caster.</summary>
    protected void Pull(BattleUnit unit, float seconds)
    {
        var back = -WayTo(unit);
        Push(unit, back, Space.Length(back), seconds);
    }

    /// <summary>Kills a unit without a hit. Buildings, and units immune to control, survive unless evenSteady is set.</summary>
    protected bool Kill(BattleUnit unit, bool keepDrops = true, bool evenSteady = false) =>
        unit.KillDirectly(Self, !keepDrops, evenSteady, false);

    /// <summary>Makes a unit cast a skill at once, whatever it is doing.</summary>
    protected static void Compel(BattleUnit unit, int skill, int level = 1)
    {
        if (BattleCore.GetSkillData(skill, level) is { } data && SkillEffect.Create(data, unit) is { } cast)
            unit.ConjureSkillMandatory(cast);
    }

    /// <summary>Cancels the death that a hit has just caused. Returns false if the hit caused none.</summary>
    protected static bool Spare(BattleUnit unit, double hp)
    {
        if (!unit.deathTrigger)
            return false;
        (unit.deathTrigger, unit.HP) = (false, hp);
        return true;
    }

    /// <summary>Prevents any revival of the unit.</summary>
    protected static void Doom(BattleUnit unit)
    {
        unit.events.On(Ev.CantReborn, static _ => true);
        // The unit stats, IsCanReborn among them, are no longer updated while a unit is dying.
        unit.IsCanReborn = false;
    }

    /// <summary>Prevents the revival of the unit once it is dead; it may still fight on as a ghost.</summary>
    protected static void Condemn(BattleUnit unit)
    {
        unit.events.On(Ev.CantReborn, static _ => true);
        unit.events.On(Ev.Dead, () => unit.IsCanReborn = false);
    }

    /// <summary>Revives a dead unit at the end of the tick.</summary>
    protected bool Revive(BattleUnit unit, double hp, Action? then = null) => Battle.AddToRebornUnit(unit, Self, hp, then);

    /// <summary>Makes the unit's attackers look for another target.</summary>
    protected static void Elude(BattleUnit unit)
    {
        foreach (var enemy in Battle.GetAllUnitsInOneCamp(unit.enemyCamp))
            if (enemy.targetUnit == unit)
                (enemy.targetUnit, enemy.actionNum) = (null, 0);
    }

    /// <summary>Makes the unit a ghost for some seconds, if possible. The callback runs if it leaves that state alive.</summary>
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
    /// Summons a unit for the own side, as strong as the stage's monsters. It faces the way the side marches unless told otherwise. Returns
    /// null when the field is full or the army doesn't exist.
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
    /// Replaces the caster with another unit, which takes over its drops. Returns null, and changes nothing, if the caster is dying or the
    /// new unit can't be made.
    /// </summary>
    protected BattleUnit? ReplaceSelf(int armyId, Arrival how, Quaternion? facing = null)
    {
        if (Self.IsDead || Self.deathTrigger
            || Summon(armyId, Self.position, how | Arrival.Regardless | Arrival.Counting, facing, Self.dropGroup) is not { } next)
            return null;
        Battle.PassPlace(Self, next);
        Self.RemoveDirectly();
        return next;
    }

    /// <summary>
    /// Creates a copy at the original's place that can only fight. Returns null if the field is full, unless regardless is set.
    /// </summary>
    protected BattleUnit? Phantom(BattleUnit of, Action<UnitData>? change = null, bool regardless = false)
    {
        var data = of.ud.Clone();
        change?.Invoke(data);
        return Battle.CreateUnitPhantom(Self.camp, of.position, of.transform.rotation, data, regardless);
    }

    /// <summary>
    /// Returns a copy of the unit's record with another look. It fights like the original, but has no skills, gives no rewards and leaves
    /// no grave.
    /// </summary>
    protected static UnitData Likeness(BattleUnit of, string prefab)
    {
        var data = of.ud.Clone();
        (data.prefabName, data.isPhantom, data.deathShowGrave, data.deathStay, data.deadParticles) = (prefab, true, false, false, []);
        (data.debutSkill, data.skills, data.exp, data.progress) = (null, [], 0, 0);
        return data;
    }

    /// <summary>Returns true with the given probability. Takes exactly one random number.</summary>
    protected static bool Chance(double share) => share > Battle.RandomRange(0f, 1f);

    /// <summary>Shows a particle on a unit, or at the unit's position if it has no model.</summary>
    protected Particle Show(string particle, BattleUnit on, SocketName at = SocketName.Root, float seconds = UsualTime) =>
        Claim(on.modelPoints is { } model ? BattleCore.ShowParticle(particle, model, at, seconds)
            : BattleCore.ShowParticle(particle, on.position, on.transform.rotation, seconds));

    /// <summary>Shows a particle on a bone that only some models have.</summary>
    protected Particle Show(string particle, BattleUnit on, string bone, float seconds = UsualTime) =>
        Claim(on.modelPoints is { } model ? BattleCore.ShowParticle(particle, model, model.GetSocket(bone), seconds)
            : BattleCore.ShowParticle(particle, on.position, on.transform.rotation, seconds));

    protected Particle Show(string particle, Vector3 at, Quaternion? facing = null, float seconds = UsualTime) =>
        Claim(BattleCore.ShowParticle(particle, at, facing ?? Quaternion.Identity, seconds));

    /// <summary>Gives the particle its caster and element, and its ground the colour of the caster's side.</summary>
    protected virtual Particle Claim(Particle particle)
    {
        particle.Belong(Self, Element, isHostile: Side != Battle.myCamp, isPlayers: IsPlayers);
        return particle;
    }

    /// <summary>Marks a particle as a sign for the player: it has no caster, and spells don't make it paler.</summary>
    protected static Particle Plainly(Particle sign)
    {
        sign.Belong(null, 0, isHostile: false, isPlayers: true);
        return sign;
    }

    /// <summary>
    /// Stuns a unit and gives it a buff by which it suffers more, with a sign that tells the player to attack now. Returns the seconds that
    /// it lasts.
    /// </summary>
    protected float Expose(BattleUnit unit, int buffId, float? seconds = null)
    {
        var open = Buff(buffId);
        open.duration = seconds ?? open.duration;
        Force(unit, open);
        Force(unit, Stun(open.duration));
        // Behind the unit, so that the sign hides neither its face nor its attackers.
        Plainly(Show("Beast_Open", unit, seconds: open.duration)).SortingOrder = -1;
        return open.duration;
    }

    /// <summary>Throws a particle that follows a unit and hits it on arrival, unless the unit has died before.</summary>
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

    /// <summary>Sends an existing particle after a unit and hits it on arrival. The particle stays.</summary>
    protected static Projectile Send(Particle missile, BattleUnit to, BasePackage? hit, float speed, string? end = null,
        Action? then = null)
    {
        var flight = new Projectile(missile.gameObject);
        flight.Init(to, hit, speed, false, end, null, then);
        return flight;
    }

    /// <summary>Stretches a long particle, such as a chain or a ray, between two points.</summary>
    protected static void Stretch(Particle link, Vector3 start, Vector3 end)
    {
        const float HalfWidth = 0.5f, NaturalLength = 10f;
        var way = (end - start) with { Y = 0f };
        var place = link.gameObject.Transform;
        (place.Position, place.Rotation) = (start, Space.LookRotation(way));
        // Some templates have a child that is the link itself.
        if (place.Children is [var body, ..])
            body.LocalScale = body.LocalScale with { Y = Space.Length(way) / NaturalLength };
        link.Move(Area.Band(start with { Y = 0f }, way, HalfWidth, Space.Length(way)));
    }

    /// <summary>Removes the enemy's projectiles, all of them or those that match.</summary>
    protected void StopShots(Func<Projectile, bool>? where = null)
    {
        foreach (var shot in Battle.GetAllProjectileList().ToArray())
            if (shot is { basePackage: { } blow } && blow.source.camp != Side && where?.Invoke(shot) != false)
                shot.BeEliminated();
    }

    /// <summary>Whether the projectile's last step came within reach of the unit. A step can be longer than the unit is wide.</summary>
    protected static bool Touches(Projectile flight, BattleUnit unit, float reach = 0f)
    {
        var (end, step) = (flight.transform.position, flight.moveOnce);
        var back = end - unit.position;
        var length = Vector3.Dot(step, step);
        var along = length > 0f ? Math.Clamp(Vector3.Dot(back, step) / length, 0f, 1f) : 0f;
        return BattleCore.GetDistanceContainsRadius(unit, end - step * along) <= reach;
    }

    /// <summary>Runs an action after some seconds of battle time, even if the ability has ended by then.</summary>
    protected static ActionTI In(float seconds, Action then)
    {
        var timer = new ActionTI(seconds, then);
        BattleTimerManager.Instance.SetTimer(timer);
        return timer;
    }

    // Events

    protected void On<T>(Event<T> e, T handler) where T : Delegate => On(Self.events, e, handler);

    protected void On<T>(BattleEvent bus, Event<T> e, T handler) where T : Delegate
    {
        var hook = bus.On(e, handler);
        AtEnd(() => bus.Off(e, hook));
    }

    /// <summary>Registers an action that runs when the ability is removed.</summary>
    protected void AtEnd(Action undo) => (hooks ??= []).Add(undo);

    /// <summary>Removes the event handlers and runs the actions of <see cref="AtEnd"/>.</summary>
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
