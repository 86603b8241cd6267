namespace Quillmark;

/// <summary>
/// Reads the running battle and updates what the player sees of it: the units' roles, the state of the wall, a boss's entrance and fall,
/// the last blow. It never changes the battle.
/// </summary>
sealed class Stagecraft
{
    /// <summary>Seconds for which the fall of the wall is shown before the result covers it.</summary>
    public const float WallFall = 1.25f;

    /// <summary>Seconds for which a boss's fall, and the word that follows it, are shown.</summary>
    const float BossFall = 2.3f;

    readonly Director? director;
    readonly Sights sights = new();
    readonly Breaches breaches = new();
    readonly Leaders leaders = new();
    readonly Statures statures;
    readonly Outlook outlook;

    /// <summary>The boss whose entrance was shown, and the time until which his fall is shown.</summary>
    BattleUnit? introduced;
    double fallEnds;

    /// <summary>
    /// The last known counts: breaks of the guild's monster, and hits on a boss by the land's rules. Below, when the next hit may be shown,
    /// and when the marks for taps are updated next.
    /// </summary>
    int broken, feats;
    double nextFeat, nextRipe;
    bool isCleared, hasWallRisen;
    double wallLiesUntil;

    public Stagecraft(BattleManager battle)
    {
        battle.events.Add(BattleManager.E_UnitDead, new BattleAction<BattleUnit>(Fall));
        battle.events.On(Ev.LeaveBossBattle, Moment.RestartScene);
        statures = new Statures(leaders);
        outlook = new Outlook(statures);
        director = Camera.Main is { } camera ? new Director(camera, battle) : null;
    }

    /// <summary>Seconds until the result may cover the field.</summary>
    public float RestOfFall => (float)Math.Max(0, fallEnds - Clock.Now);

    static BattleManager Battle => BattleManager.Instance;
    static BattleUnit? Boss => Leaders.Boss;
    static bool IsSeen => !GameData.onlyLogic && !GameData.jumping;

    /// <summary>Updates the picture, once per frame.</summary>
    public void Watch()
    {
        if (!IsSeen || !Battle.Exists())
            return;
        // While the battle is paused, sizes and leaders stay as they are.
        if (BattleTLCManager.Instance is { interruption: true })
        {
            director?.Film(introduced);
            return;
        }
        statures.Watch();
        var land = Battle.Land;
        foreach (var unit in Battle.unitList)
            if (unit.modelPoints is { } model)
                Show(unit, model.Actor, model.Figure, land);
        MarkCommanders();
        MarkRipe(land);
        if (Battle.ended && !isCleared)
            ClearGround();
        isCleared = Battle.ended;
        sights.Watch();
        breaches.Watch();
        WatchBoss();
        WatchLand();
        leaders.Watch();
        WatchStages();
        outlook.Follow(Boss ?? introduced);
        director?.Film(introduced);
        WatchWall();
    }

    /// <summary>In an arena, highlights a unit that uses its named skill.</summary>
    public void Notice(BattleUnit unit)
    {
        if (Battle.Rules.IsArena && (unit.isMyCamp || unit == Boss) && director?.Notice(unit) == true)
            (great, greatUntil) = (unit, Clock.Now + 1.2f);
    }

    /// <summary>The highlighted unit, and until when.</summary>
    BattleUnit? great;
    double greatUntil;

    /// <summary>Updates a unit's role, opponent and appearance.</summary>
    void Show(BattleUnit unit, Actor actor, FigureRenderer? figure, Land? land)
    {
        var look = land?.LookOf(unit) ?? new();
        (actor.Side, actor.Part) = (unit.isMyCamp ? Side.Own : Side.Foe, PartOf(unit));
        (actor.Party, actor.IsToTap, actor.HasCrown) = (look.IsPeaceful ? Actor.Blue : look.Party, look.IsToTap, leaders.IsInFront(unit));
        actor.Casting = unit is { currentState: UnitState.Conjure, isPhantom: false } ? Math.Max(1, unit.property) : 0;
        (actor.Element, actor.Margin) = (unit.property, look.Margin);
        actor.Foe = unit.targetUnit is { IsDead: false } foe && foe.camp != unit.camp ? foe.modelPoints?.Actor : null;
        if (Battle.Rules.IsArena)
            (actor.Post, actor.IsGreat) = (Leaders.PostOf(unit), unit == great && Clock.Now < greatUntil);
        if (figure != null)
            Dress(unit, actor, figure, look);
    }

    Part PartOf(BattleUnit unit) => Statures.IsCopy(unit) ? Part.Copy
        : leaders.Leads(unit) ? unit == Boss ? Part.Boss : Part.Leader
        : unit.onWall ? Part.Holder
        : unit.IsThing ? Part.Thing : Part.Fighter;

    /// <summary>Applies to the figure what the land and the unit's own skill change.</summary>
    void Dress(BattleUnit unit, Actor actor, FigureRenderer figure, in LandLook look)
    {
        if (figure.Costume == null && unit.IsTwin)
            figure.Costume = figure.Figure + FigureRenderer.Twin;
        (figure.Submerged, figure.Spin, figure.Lift) = (unit.canFly ? 0f : look.Submerged, look.Spin, unit.ShownLift);
        Grow(unit, actor, look.Size * (1f + 0.5f * (unit.conjureSkillEffect?.Fullness ?? 0f)));
    }

    /// <summary>
    /// Moves the drawn size toward the wanted one. A boss who enters has his full size at once; after the end no enemy grows, although a
    /// fallen boss leaves room.
    /// </summary>
    void Grow(BattleUnit unit, Actor actor, float size)
    {
        const float slowly = 2.4f;
        if (Battle.IsStill && !unit.isMyCamp)
            return;
        var isAtOnce = unit == Boss && unit != introduced || Battle.Rules.IsArena;
        var step = isAtOnce ? float.MaxValue : slowly * Clock.Delta;
        actor.Stature += Math.Clamp(statures.Of(unit) * Statures.Nearness(unit) * size - actor.Stature, -step, step);
    }

    /// <summary>Marks the units on which a tap has an effect now, by the land's rules.</summary>
    void MarkRipe(Land? land)
    {
        const float pause = 0.1f;
        if (land == null || Clock.Now < nextRipe)
            return;
        nextRipe = Clock.Now + pause;
        var (asked, targets) = (land.Asked, land.Highlighted.ToArray());
        foreach (var unit in Battle.allUnitList)
            if (unit.modelPoints is { Actor: var actor })
                actor.IsRipe = !Battle.ended && !unit.IsDead && (unit == asked || Array.IndexOf(targets, unit) >= 0);
    }

    /// <summary>Sets the role of commanders and fairies, which aren't in the list of units.</summary>
    void MarkCommanders()
    {
        // In front of a wall full of heroes the commander must hide nobody; alone before a boss he must not look lost.
        const float ofFairies = 0.62f, amongHeroes = 1.8f, hunting = 2.4f, alone = 2f, inTheSky = 2.2f;
        // Fallen heroes count, too: the commander must not grow when the last one falls.
        var hasHeroes = Array.Exists(Battle.heros, static unit => unit is { isMyCamp: true });
        for (var camp = 1; camp <= 2; camp++)
            if (Battle.GetProtagonist(camp).OrNull() is { theUnit.modelPoints: { } model } commander)
            {
                model.StandAs(Part.Commander, isOurs: camp == Battle.myCamp);
                model.Actor.Stature = Battle.Rules.GroundMoves ? inTheSky : hasHeroes ? amongHeroes
                    : Battle.Rules.Control == CommanderControl.Walk ? alone : hunting;
                model.Actor.Rages = commander.inBurstMode && !commander.IsGunSilent;
                // The commander's shots show the element of the magic on his gun.
                model.Actor.Element = commander.aa.equipTriggers.FirstOrDefault()?.magicData?.element ?? 0;
                foreach (var fairy in commander.Fairies)
                    if (fairy.theUnit.modelPoints is { } small)
                    {
                        small.StandAs(Part.Fairy, isOurs: camp == Battle.myCamp);
                        small.Actor.Stature = ofFairies * model.Actor.Stature;
                    }
            }
    }

    /// <summary>
    /// Removes the spells' areas from the ground after the battle: nothing strikes any more, and nothing may lie under the fallen.
    /// </summary>
    static void ClearGround()
    {
        foreach (var renderer in Renderer.Running)
            if (renderer is ParticleSystem { ShowsGround: true, IsOfLand: false } system)
                system.Uncover();
    }

    /// <summary>Introduces a boss as soon as he is completely in sight: a spotlight, a zoom and a shake.</summary>
    void WatchBoss()
    {
        // In many modes the boss is there from the start: wait until "Fight!" no longer hides him.
        const float afterCall = 0.7f;
        if (Boss is not { } unit)
            return;
        if (unit == introduced || Battle.FightTime <= afterCall || !(Battle.Rules.IsArena || Outlook.IsInSight(unit)))
            return;
        introduced = unit;
        Scripts.Tell("BattleHud.Introduce", unit.armyID);
        BattleSounds.Enter(unit);
        // In an arena both teams must stay in the light.
        if (!Battle.Rules.IsArena)
            Moment.ShineOn(MiddleOf(unit), 1.7f, MathF.Max(4f, 0.6f * Statures.HeightOf(unit) * statures.Of(unit)));
        director?.LookAt(unit, unit, 1.1f);
        Moment.Slow(0.35f, 0.6f);
        Moment.Shake(11f);
    }

    /// <summary>Highlights a hit on a boss by the land's rules, which is what the player fights for here.</summary>
    void WatchLand()
    {
        const float pause = 5f;
        var count = Battle.Land?.Feats ?? 0;
        var isNew = count > feats && Clock.Now >= nextFeat;
        feats = count;
        if (!isNew || Boss is not { } unit)
            return;
        nextFeat = Clock.Now + pause;
        Scripts.Tell("BattleHud.TellFeat");
        Moment.Halt(0.12f);
        Moment.Slow(0.3f, 0.7f);
        Moment.Shake(12f);
        director?.LookAt(unit, unit, 0.9f);
    }

    /// <summary>Highlights each break of the guild's monster. It never dies, so a break counts like a fall.</summary>
    void WatchStages()
    {
        if (Battle.guildScore == broken || Battle.boss is not { } unit)
            return;
        broken = Battle.guildScore;
        Scripts.Tell("BattleHud.TellBroken", broken);
        Moment.Halt(0.1f);
        Moment.Slow(0.35f, 0.7f);
        Moment.Shake(14f);
        BattleCore.ShowParticle("Boss_Fall", unit.position, Quaternion.Identity, 3f);
    }

    static Vector3 MiddleOf(BattleUnit unit) => unit.modelPoints?.Seen(SocketName.Mid) ?? unit.positionMid;

    /// <summary>Shows the state of the wall. A wall that revives in the moment of its fall gets the same effects as a fall.</summary>
    void WatchWall()
    {
        const float lies = 0.5f;
        if (Battle.wall is { } wall && Battle.wallRender.OrNull() is PictureRenderer picture)
            picture.Soundness = wall.IsDead || Clock.Now < wallLiesUntil ? 0f : MathF.Max(0.01f, (float)wall.HPPct);
        if (Battle.hadWallRebornOnce && !hasWallRisen)
        {
            Moment.Halt(0.08f);
            Moment.Slow(0.3f, 0.9f);
            Moment.Shake(18f);
            wallLiesUntil = Clock.Now + lies;
            Audio.PlayNamed?.Invoke("wall_fall", Vector3.Zero);
            Scripts.Tell("BattleAlarm.Rise");
        }
        hasWallRisen = Battle.hadWallRebornOnce;
    }

    /// <summary>Returns the ending that a campaign stage has for its boss, or null.</summary>
    static (string How, string Who)? EndingOf(BattleUnit unit) =>
        Battle.Rules.IsCampaign
            && BattleScripts.Row(Battle.Rules.StageTable, Battle.Rules.Stage()?.smallStageID)?.Text("finale") is { Length: > 0 } how
            && FigureOf(unit) is { } who ? (how, who) : null;

    /// <summary>
    /// Returns the boss's figure, also for an egg or a part that he has left behind. By then his body may be gone.
    /// </summary>
    static string? FigureOf(BattleUnit unit) => Battle.formerBosses.Append(unit)
        .Select(static one => BattleScripts.Row("MonsterConfig", one.armyID))
        .LastOrDefault(static row => row?.Flag("isBoss") == true)?.Text("figure");

    /// <summary>Shows a death: enemies and copies break to pieces, heroes fall over.</summary>
    void Fall(BattleUnit unit)
    {
        if (!IsSeen)
            return;
        if (unit == Battle.wall)
        {
            if (Battle.wallRender.OrNull() is PictureRenderer picture)
                picture.Wound = Battle.GetWallDestroyer()?.position ?? unit.position;
            Moment.Halt(0.08f);
            Moment.Slow(0.3f, 0.9f);
            Moment.Shake(18f);
            return;
        }
        if (!unit.isMyCamp || Statures.IsCopy(unit))
            unit.modelPoints?.Break();
        if (unit.isBoss)
        {
            Moment.Halt(0.14f);
            Moment.CastShadows(MiddleOf(unit), 0.34f, isGood: true);
            Moment.Slow(0.2f, 1f);
            director?.LookAt(unit, unit, 1.7f);
            Moment.Shake(16f);
            Moment.Celebrate(1.1f, EndingOf(unit));
            fallEnds = Battle.Rules.IsArena ? 0 : Clock.Now + BossFall;
            Scripts.Tell("BattleHud.TellWon");
            BattleCore.ShowParticle("Boss_Fall", unit.position, Quaternion.Identity, 3f);
        }
        else if (Battle.Rules.IsArena && !Battle.unitList.Exists(other => other.camp == unit.camp && other != unit))
        {
            BattleSounds.LastHit(unit);
            Moment.Halt(0.08f);
            Moment.CastShadows(MiddleOf(unit), 0.26f, isGood: !unit.isMyCamp);
            Moment.Slow(0.25f, 0.7f);
            Moment.Shake(8f);
        }
    }
}
