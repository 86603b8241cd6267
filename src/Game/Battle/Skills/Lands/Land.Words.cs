namespace Quillmark;

// Methods that lands share, beside those of all abilities.
public abstract partial class Land
{
    /// <summary>The part of <see cref="Wound"/>'s damage that bosses take.</summary>
    const double OfBoss = 0.1;

    const int AboveWall = 3;

    static readonly Vector4 ember = new(1f, 0.62f, 0.16f, 1f);

    Particle? hint;

    /// <summary>Draws a unit as an enemy, although nobody fights it, and if asked as a target for the player's taps.</summary>
    protected static void MarkFoe(BattleUnit unit, bool isTarget = false) =>
        unit.modelPoints?.StandAs(Part.Fighter, isOurs: false, isTarget);

    protected Vector3 Place => Thing!.position with { Y = 0f };

    /// <summary>The place from which the player shoots.</summary>
    protected Vector3 Gun => (Commander?.theUnit ?? master).position;

    /// <summary>The boss, while he fights; else null.</summary>
    protected static BattleUnit? Boss => Battle.boss is { IsDead: false, prepareing: false } boss ? boss : null;

    // Things

    /// <summary>Whether the land's thing has the gold outline of something to tap.</summary>
    protected virtual bool IsTarget => true;

    /// <summary>Places a unit of Data/Monsters on the field as a thing, without its skills.</summary>
    protected BattleUnit Put(int row, Vector3 at, bool isTarget = false)
    {
        var data = BattleCore.GetUnitData(row)!;
        (data.skills, data.debutSkill) = ([], null);
        var thing = Battle.PlaceThing(Side, at, data);
        thing.modelPoints?.StandAs(Part.Thing, isToTap: isTarget);
        things.Add(thing);
        return thing;
    }

    /// <summary>Places a thing that is drawn below all units.</summary>
    protected BattleUnit Lay(int row, Vector3 at, bool isTarget = false)
    {
        var floor = Put(row, at, isTarget);
        if (floor.modelPoints?.Figure is { } figure)
            figure.SortingOrder = -1;
        return floor;
    }

    /// <summary>Replaces the land's thing, without ever showing both.</summary>
    protected void ReplaceThing(int row, Vector3 at)
    {
        if (Thing is { } former)
            Dismiss(former);
        Thing = Put(row, at, IsTarget);
    }

    /// <summary>Removes a thing at once, without showing its remains.</summary>
    protected void Dismiss(BattleUnit thing)
    {
        if (thing.gameObject is { } body)
            body.Active = false;
        TakeAway(thing);
        thing.SetRelease(0f);
    }

    protected void TakeAway(BattleUnit thing)
    {
        things.Remove(thing);
        Battle.RemoveThing(thing);
    }

    /// <summary>Draws a thing in front of all units, even of heroes on the wall, and if asked in front of other lifted things.</summary>
    protected static void Lift(BattleUnit thing, bool isUp = true, bool isBeforeLifted = false)
    {
        if (thing.modelPoints?.Figure is { } figure)
            figure.SortingOrder = !isUp ? 0 : isBeforeLifted ? AboveWall + 1 : AboveWall;
    }

    /// <summary>Draws a particle in front of a lifted thing.</summary>
    protected static void Lift(Particle sign, bool isUp = true) => sign.SortingOrder = isUp ? AboveWall + 1 : 0;

    /// <summary>Shows a sign over a place that is worth a shot now; null hides it.</summary>
    protected void Hint(Vector3? place, string look = "Land_Sign")
    {
        if (place is { } there)
            (hint ??= Signal(look, there)).gameObject.Transform.Position = there;
        if (hint != null)
            hint.IsShown = place != null;
    }

    /// <summary>Shows a sign where the player has a choice, until he has made the right one a few times.</summary>
    protected void Advise(Vector3? place, string look = "Land_Sign")
    {
        const int lessons = 3;
        Hint(Answers < lessons ? place : null, look);
    }

    /// <summary>Shows a particle that disappears when the boss has fallen, as it would cover the prize.</summary>
    protected Particle Signal(string look, Vector3 place, float seconds = Endless)
    {
        var signal = Show(look, place, seconds: seconds);
        signals.Add(signal);
        return signal;
    }

    /// <summary>Shows an area that is dangerous for the player's side, whoever endangers it.</summary>
    protected Particle Warn(string look, Area area, float seconds)
    {
        var threat = Show(look, area.Heart, seconds: seconds).Over(area, seconds);
        threat.Belong(null, 0, isHostile: true, isPlayers: false);
        return threat;
    }

    /// <summary>Shows a message for a moment, instead of the land's situation; null silences it.</summary>
    protected void Tell(LandNews? news)
    {
        const float read = 1.8f;
        told = news;
        telling.Set(news == null ? 0f : read);
    }

    /// <summary>Shows a message about a tap that did nothing.</summary>
    protected void ExplainTap(string text) => Tell(new LandNews(text, IsAnswer: true));

    // The player's taps and cards

    /// <summary>
    /// Whether the gun's shots now follow a tap of the player. The gun also fires by itself, and those shots do nothing to the land's
    /// things.
    /// </summary>
    protected bool IsAimed => aimed.IsRunning;

    /// <summary>Calls back with the place of each tap, whatever its shot hits.</summary>
    protected void WhenTapped(Action<Vector3> then)
    {
        if (Commander is { } commander)
            On(commander.events, Ev.Tap, then);
    }

    /// <summary>Calls back when the tap's shot arrives there. Its target may have moved on by then.</summary>
    protected void WhenAimed(Action<Vector3> then) => WhenTapped(point => WhenThere(() => then(point)));

    /// <summary>Runs an action when a shot that is fired now arrives, unless the battle or the land has ended.</summary>
    protected void WhenThere(Action then)
    {
        const float flight = 0.3f;
        In(flight, () =>
        {
            if (!Battle.ended && master.skills.Contains(this))
                then();
        });
    }

    /// <summary>Runs an action for each item whose unit is covered by a card of the player.</summary>
    protected void WhenCovered<T>(List<T> all, Func<T, BattleUnit?> look, Action<T> then) => On(Battle.events, Ev.UseMagic, card =>
    {
        foreach (var one in all.ToArray())
            if (look(one) is { } unit && card.Covers(unit))
                then(one);
    });

    /// <summary>Whether a card only helps heroes or the wall, and so does nothing where nobody attacks them.</summary>
    protected static bool IsHelp(MagicEffect card) =>
        card.magic != null && BattleScripts.Row("CardConfig", card.id)?.Text("helps") is "heroes" or "wall";

    /// <summary>Whether a shot of the player at the other unit would hit this unit first.</summary>
    protected bool IsInTheWay(BattleUnit unit, BattleUnit other)
    {
        const float Breadth = 1.2f;
        var from = Gun;
        var way = (other.position - from) with { Y = 0f };
        var along = Space.Dot((unit.position - from) with { Y = 0f }, way) / Space.Dot(way, way);
        return unit != other && along is > 0f and < 1f
            && BattleCore.GetDistance(unit.position - from, way * along) < unit.bodyRadius + Breadth;
    }

    // Units on the field

    /// <summary>Runs an action once for each unit except buildings, also for those that come later.</summary>
    protected void ForEverybody(Action<BattleUnit> then)
    {
        void Meet(BattleUnit unit)
        {
            if (unit.unitType != UnitType.Building)
                then(unit);
        }
        On(Battle.events, Ev.UnitCreate, Meet);
        foreach (var unit in Everyone.WithComing)
            Meet(unit);
        // Heroes that are off the field for a while come back to it.
        foreach (var hero in Battle.heros)
            if (hero is { funcDisappearWuDi: not null })
                Meet(hero);
    }

    /// <summary>Runs an action once for each enemy, also for those that come later.</summary>
    protected void ForEveryEnemy(Action<BattleUnit> then) => ForEverybody(unit =>
    {
        if (unit.camp != master.camp)
            then(unit);
    });

    /// <summary>
    /// Divides the field by an obstacle that ends here: heroes stay behind it, and enemies on foot get the AI that crosses it.
    /// </summary>
    protected void Divide(float end, Func<UnitAIController, UnitAIController> mind) => ForEverybody(unit =>
    {
        if (unit.onWall || unit.canFly)
            return;
        if (unit.camp == master.camp)
            Keep(unit, new Guard(unit.ai, end));
        else
            unit.SetAI(mind(unit.ai));
    });

    /// <summary>Gives a unit of the player another AI until the land ends.</summary>
    protected void Keep(BattleUnit unit, UnitAIController mind)
    {
        var before = unit.ai;
        unit.SetAI(mind);
        AtEnd(() =>
        {
            if (unit.ai == mind)
                unit.SetAI(before);
        });
    }

    /// <summary>
    /// Keeps the player's units on the ground where they may stand. A cast that leads across would never end if it were held up, so the
    /// heroes leap back after it, and also after a victory.
    /// </summary>
    protected void Restrain(Func<Vector3, Vector3> within)
    {
        const float step = 1f;
        foreach (var hero in Allies.OffWall)
        {
            if (hero.currentState is UnitState.Conjure or UnitState.Win)
                continue;
            var place = within(hero.position);
            if (BattleCore.GetDistance(hero.position, place) > step)
                LeapTo(hero, place);
            else
                hero.transform.position = place;
        }
    }

    /// <summary>Sends an enemy to the wall that doesn't fight and has a multiple of its usual life.</summary>
    protected BattleUnit? SendUnarmed(int army, Vector3 from, double life, double progress)
    {
        if (BattleCore.GetUnitData(army) is not { } data)
            return null;
        Battle.ApplyLVMultiper(data);
        (data.skills, data.unitType, data.hp) = ([], UnitType.Building, data.hp * life);
        var forward = Space.LookRotation(BattleCore.GetForwardByCamp(master.enemyCamp));
        if (Battle.CreateOneUnit(master.enemyCamp, from, forward, data, true, null, false) is not { } unit)
            return null;
        unit.SetAI(new FoolishAI());
        unit.ChangeCurrentState(UnitState.Move, -1, true);
        unit.progressProvide = Battle.progressNeed * progress;
        return unit;
    }

    /// <summary>Lets a unit that has reached the wall damage it, and removes the unit.</summary>
    protected void Arrive(BattleUnit unit, double share, string look)
    {
        Show(look, unit.position);
        Breach(share, unit);
        unit.RemoveDirectly();
    }

    /// <summary>Moves a unit at once, and draws that as a leap.</summary>
    protected static void LeapTo(BattleUnit unit, Vector3 place)
    {
        unit.modelPoints?.Actor.Leap = (unit.position, Actor.LeapSeen);
        unit.transform.position = place;
    }

    /// <summary>Moves a walking unit farther by this share of its pace. Called once a tick.</summary>
    protected static void Hasten(BattleUnit unit, float share)
    {
        if (unit.currentState == UnitState.Move)
            unit.transform.position += unit.transform.forward * unit.MoveSpeed * share * BattleConst.deltaTime2;
    }

    /// <summary>Shows how hot a unit is, from 0 to 1, by a glow around it.</summary>
    protected static void Glow(BattleUnit unit, float heat, Vector4? skin = null)
    {
        const float line = 6f;
        var wide = unit.isBoss ? 40f : 12f;
        skin ??= Vector4.Lerp(Vector4.One, ember, heat * 0.6f);
        unit.modelPoints?.Tint(skin.Value, heat > 0f ? ember : null, line + wide * heat);
        unit.ShowSneak();
    }

    /// <summary>Moves a badge to the unit that wears it, so that it is drawn in front of the unit.</summary>
    protected static void Wear(Particle? badge, BattleUnit unit)
    {
        if (badge != null)
            badge.gameObject.Transform.Position = SeenAt(unit) + Vector3.UnitX * 0.5f;
    }

    // Damage to units and the wall, and progress toward the boss

    /// <summary>
    /// Damages a unit by a share of its life, whatever protects it. On the land's own side the damage counts as the player's.
    /// </summary>
    void Take(BattleUnit unit, double share)
    {
        var hit = HitOf(0, unit.MaxHP * share);
        hit.damageType = DamageType.Real;
        if (unit.camp == hit.source.camp && Commander is { } commander)
            hit.Doer = commander.theUnit;
        BattleCore.HandlePackage(unit, hit);
    }

    /// <summary>Damages a unit by a share of its life, bosses by a tenth of that. A unit that dies by it gives more progress.</summary>
    protected void Wound(BattleUnit unit, double share)
    {
        var wasFalling = unit.deathTrigger;
        Take(unit, share * (unit.isBoss ? OfBoss : 1));
        if (unit.deathTrigger && !wasFalling)
            DoubleProgress(unit);
    }

    /// <summary>Damages a unit by a share of its life, also bosses, and counts hits on bosses in <see cref="Feats"/>.</summary>
    protected void WoundInFull(BattleUnit unit, double share)
    {
        Feats += unit.isBoss ? 1 : 0;
        Take(unit, share);
    }

    /// <summary>Doubles the progress that a fallen unit gives.</summary>
    protected void DoubleProgress(BattleUnit fallen)
    {
        fallen.progressProvide *= 2;
        won.Add(fallen.progressProvide / Battle.progressNeed, fallen.position);
    }

    /// <summary>Adds a share of the progress toward the boss, without a unit's death.</summary>
    protected void Advance(double share, Vector3 at)
    {
        Battle.Progress += Battle.progressNeed * share;
        won.Add(share, at);
    }

    /// <summary>
    /// Damages the wall by a share of its life and one point, so that no wall stands whose life reads 0. The damage counts as the given
    /// unit's, else as the boss's.
    /// </summary>
    protected void Breach(double share, BattleUnit? by = null)
    {
        Breacher = by ?? Boss;
        Breaches += Boss == null ? 0 : 1;
        var hit = HitOf(0, master.MaxHP * share + 1);
        (hit.damageType, hit.Doer) = (DamageType.Real, Breacher ?? hit.source);
        var before = master.HPPct;
        BattleCore.HandlePackage(master, hit);
        lost.Add(before - master.HPPct, master.position + new Vector3(-4f, 0f, 5f));
    }

    /// <summary>Shows a count as a triumph, from three on.</summary>
    protected void Tally(Vector3 at, int count)
    {
        const int few = 3;
        if (count < few)
            return;
        Show("Land_Triumph", at);
        BattleUIManager.Instance?.ShowDamageLabel(count, at, LabelKind.Tally, false);
    }

    /// <summary>Lets all heroes eat, which gives each a share of its life back.</summary>
    protected void Feast(double share)
    {
        foreach (var hero in Allies)
        {
            Show("Land_Feast", hero);
            Heal(hero, hero.MaxHP * share);
        }
    }
}
