namespace Quillmark;

// The words in which lands are written, beside those of all abilities.
public abstract partial class Land
{
    /// <summary>What a boss suffers of what takes a share of others' life.</summary>
    const double OfBoss = 0.1;

    const int AboveWall = 3;

    static readonly Vector4 ember = new(1f, 0.62f, 0.16f, 1f);

    Particle? hint;

    /// <summary>An enemy, though nobody fights him; he may wait for a shot.</summary>
    protected static void MarkFoe(BattleUnit unit, bool isTarget = false) =>
        unit.modelPoints?.StandAs(Part.Fighter, isOurs: false, isTarget);

    protected Vector3 Place => Thing!.position with { Y = 0f };

    /// <summary>Where the player shoots from.</summary>
    protected Vector3 Gun => (Commander?.theUnit ?? master).position;

    /// <summary>As soon as he fights.</summary>
    protected static BattleUnit? Boss => Battle.boss is { IsDead: false, prepareing: false } boss ? boss : null;

    // Things

    /// <summary>It has a line of gold around it.</summary>
    protected virtual bool IsTarget => true;

    /// <summary>Something of Data/Monsters that only stands there, whatever it could do elsewhere.</summary>
    protected BattleUnit Put(int row, Vector3 at, bool isTarget = false)
    {
        var data = BattleCore.GetUnitData(row)!;
        (data.skills, data.debutSkill) = ([], null);
        var thing = Battle.PlaceThing(Side, at, data);
        thing.modelPoints?.StandAs(Part.Thing, isToTap: isTarget);
        things.Add(thing);
        return thing;
    }

    /// <summary>The same, and everybody else stands on it.</summary>
    protected BattleUnit Lay(int row, Vector3 at, bool isTarget = false)
    {
        var floor = Put(row, at, isTarget);
        if (floor.modelPoints?.Figure is { } figure)
            figure.SortingOrder = -1;
        return floor;
    }

    /// <summary>Another figure in its place; one never sees both.</summary>
    protected void Become(int row, Vector3 at)
    {
        if (Thing is { } former)
            Dismiss(former);
        Thing = Put(row, at, IsTarget);
    }

    /// <summary>Nobody sees it lie there.</summary>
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

    /// <summary>Nobody hides it, not even a hero on the wall; nor others of whom that is true.</summary>
    protected static void Lift(BattleUnit thing, bool isUp = true, bool isBeforeLifted = false)
    {
        if (thing.modelPoints?.Figure is { } figure)
            figure.SortingOrder = !isUp ? 0 : isBeforeLifted ? AboveWall + 1 : AboveWall;
    }

    /// <summary>What hangs on such a thing.</summary>
    protected static void Lift(Particle sign, bool isUp = true) => sign.SortingOrder = isUp ? AboveWall + 1 : 0;

    /// <summary>A sign hangs over what is worth a shot now.</summary>
    protected void Hint(Vector3? place, string look = "Land_Sign")
    {
        if (place is { } there)
            (hint ??= Signal(look, there)).gameObject.Transform.Position = there;
        if (hint != null)
            hint.IsShown = place != null;
    }

    /// <summary>The same for where the player has a choice: once he has made it a few times, he needs no advice.</summary>
    protected void Advise(Vector3? place, string look = "Land_Sign")
    {
        const int lessons = 3;
        Hint(Answers < lessons ? place : null, look);
    }

    /// <summary>What hangs in the air over the fight. It ends with it: nobody sees it over a fallen boss.</summary>
    protected Particle Signal(string look, Vector3 place, float seconds = Endless)
    {
        var signal = Show(look, place, seconds: seconds);
        signals.Add(signal);
        return signal;
    }

    /// <summary>Ground that the player had better leave in time, whoever makes it dangerous.</summary>
    protected Particle Warn(string look, Area area, float seconds)
    {
        var threat = Show(look, area.Heart, seconds: seconds).Over(area, seconds);
        threat.Belong(null, 0, isHostile: true, isPlayers: false);
        return threat;
    }

    /// <summary>Called out for a moment, whatever else is so; null silences it.</summary>
    protected void Tell(LandNews? news)
    {
        const float read = 1.8f;
        told = news;
        telling.Set(news == null ? 0f : read);
    }

    /// <summary>The same for a tap that did nothing.</summary>
    protected void Answer(string text) => Tell(new LandNews(text, IsAnswer: true));

    // The player's own hand

    /// <summary>
    /// What the gun's shots strike now, they strike by the player's will: it fires by itself, too, and that does nothing for him here.
    /// </summary>
    protected bool IsAimed => aimed.IsRunning;

    /// <summary>Hears where the player taps, whatever becomes of his shot.</summary>
    protected void WhenTapped(Action<Vector3> then)
    {
        if (Commander is { } commander)
            On(commander.events, Ev.Tap, then);
    }

    /// <summary>The same, when his shot would be there. What it was meant for may have gone on meanwhile.</summary>
    protected void WhenAimed(Action<Vector3> then) => WhenTapped(point => WhenThere(() => then(point)));

    /// <summary>When a shot that is fired now is there, and still somebody fights.</summary>
    protected void WhenThere(Action then)
    {
        const float flight = 0.3f;
        In(flight, () =>
        {
            if (!Battle.ended && master.skills.Contains(this))
                then();
        });
    }

    /// <summary>A card of the player's does to them what a shot does.</summary>
    protected void WhenCovered<T>(List<T> all, Func<T, BattleUnit?> look, Action<T> then) => On(Battle.events, Ev.UseMagic, card =>
    {
        foreach (var one in all.ToArray())
            if (look(one) is { } unit && card.Covers(unit))
                then(one);
    });

    /// <summary>A card that does nothing where nobody strikes the player's side.</summary>
    protected static bool IsHelp(MagicEffect card) =>
        card.magic != null && BattleScripts.Row("CardConfig", card.id)?.Text("helps") is "heroes" or "wall";

    /// <summary>Whether a shot of the player's at somebody would meet him before.</summary>
    protected bool IsInTheWay(BattleUnit unit, BattleUnit other)
    {
        const float Breadth = 1.2f;
        var from = Gun;
        var way = (other.position - from) with { Y = 0f };
        var along = Space.Dot((unit.position - from) with { Y = 0f }, way) / Space.Dot(way, way);
        return unit != other && along is > 0f and < 1f
            && BattleCore.GetDistance(unit.position - from, way * along) < unit.bodyRadius + Breadth;
    }

    // Whoever fights there

    /// <summary>Everybody, once: those who are there, and whoever comes.</summary>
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
        // Who has left the field for a while comes back to this land.
        foreach (var hero in Battle.heros)
            if (hero is { funcDisappearWuDi: not null })
                Meet(hero);
    }

    /// <summary>The same for those who come for the player's wall.</summary>
    protected void ForEveryEnemy(Action<BattleUnit> then) => ForEverybody(unit =>
    {
        if (unit.camp != master.camp)
            then(unit);
    });

    /// <summary>
    /// Something lies across the field, and ends here: the heroes wait behind it, and whoever comes on foot has a mind of his own for it.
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

    /// <summary>One of the player's has a mind for this land as long as he fights there.</summary>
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
    /// Keeps the player's on the ground where they may stand. A cast that leads across would never end if it were held up: they leap back
    /// after it, also where the victory meets them on their way.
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

    /// <summary>An enemy whom the land itself leads to the wall: he doesn't fight, and has so many times his usual life.</summary>
    protected BattleUnit? Lead(int army, Vector3 from, double life, double progress)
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

    /// <summary>He has come to the wall, takes a share of its life, and is gone.</summary>
    protected void Arrive(BattleUnit unit, double share, string look)
    {
        Show(look, unit.position);
        Breach(share, unit);
        unit.RemoveDirectly();
    }

    /// <summary>He is there at once, and one sees from where he has leapt.</summary>
    protected static void LeapTo(BattleUnit unit, Vector3 place)
    {
        unit.modelPoints?.Actor.Leap = (unit.position, Actor.LeapSeen);
        unit.transform.position = place;
    }

    /// <summary>Whoever walks is faster than he can, by this share of his pace. Once for each step.</summary>
    protected static void Hasten(BattleUnit unit, float share)
    {
        if (unit.currentState == UnitState.Move)
            unit.transform.position += unit.transform.forward * unit.MoveSpeed * share * BattleConst.deltaTime2;
    }

    /// <summary>How hot somebody is, from 0 to 1: the hotter, the more light is around him.</summary>
    protected static void Glow(BattleUnit unit, float heat, Vector4? skin = null)
    {
        const float line = 6f;
        var wide = unit.isBoss ? 40f : 12f;
        skin ??= Vector4.Lerp(Vector4.One, ember, heat * 0.6f);
        unit.modelPoints?.Tint(skin.Value, heat > 0f ? ember : null, line + wide * heat);
        unit.ShowSneak();
    }

    /// <summary>What somebody wears as long as it matters: it is seen before him, in any crowd.</summary>
    protected static void Wear(Particle? badge, BattleUnit unit)
    {
        if (badge != null)
            badge.gameObject.Transform.Position = SeenAt(unit) + Vector3.UnitX * 0.5f;
    }

    // What it does to them, to the wall, and on the way to the boss

    /// <summary>Takes a share of its life, whatever protects it. What the land does to its own side is the player's deed.</summary>
    void Take(BattleUnit unit, double share)
    {
        var hit = HitOf(0, unit.MaxHP * share);
        hit.damageType = DamageType.Real;
        if (unit.camp == hit.source.camp && Commander is { } commander)
            hit.Doer = commander.theUnit;
        BattleCore.HandlePackage(unit, hit);
    }

    /// <summary>The land's own way costs somebody a share of his life.</summary>
    protected void Wound(BattleUnit unit, double share)
    {
        var wasFalling = unit.deathTrigger;
        Take(unit, share * (unit.isBoss ? OfBoss : 1));
        if (unit.deathTrigger && !wasFalling)
            Praise(unit);
    }

    /// <summary>The land's own way strikes somebody by a share of his life. To do it to a boss is worth to be seen.</summary>
    protected void Punish(BattleUnit unit, double share)
    {
        Feats += unit.isBoss ? 1 : 0;
        Take(unit, share);
    }

    /// <summary>Who falls by the land's own way brings the boss nearer than others do.</summary>
    protected void Praise(BattleUnit fallen)
    {
        fallen.progressProvide *= 2;
        won.Add(fallen.progressProvide / Battle.progressNeed, fallen.position);
    }

    /// <summary>What the player has done there brings the boss so much nearer, without anybody's fall.</summary>
    protected void Advance(double share, Vector3 at)
    {
        Battle.Progress += Battle.progressNeed * share;
        won.Add(share, at);
    }

    /// <summary>
    /// Nobody has stopped it: it costs a share of the wall's life, and a point, so that none is left standing whose life reads 0.
    /// Who has done it; else it is the boss's deed.
    /// </summary>
    protected void Breach(double share, BattleUnit? by = null)
    {
        Breacher = by ?? Boss;
        Breaches += Boss == null ? 0 : 1;
        var hit = HitOf(0, master.MaxHP * share + 1);
        (hit.damageType, hit.Doer) = (DamageType.Real, Breacher ?? hit.source);
        BattleCore.HandlePackage(master, hit);
        lost.Add(share, master.position + new Vector3(-4f, 0f, 5f));
    }

    /// <summary>So many at once are worth a cheer.</summary>
    protected void Tally(Vector3 at, int count)
    {
        const int few = 3;
        if (count < few)
            return;
        Show("Land_Triumph", at);
        BattleUIManager.Instance?.ShowDamageLabel(count, at, LabelKind.Tally, false);
    }

    /// <summary>All heroes eat, and get a share of their life back.</summary>
    protected void Feast(double share)
    {
        foreach (var hero in Allies)
        {
            Show("Land_Feast", hero);
            Heal(hero, hero.MaxHP * share);
        }
    }
}
