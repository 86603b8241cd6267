namespace Quillmark;

/// <summary>
/// Reads the running battle and tells the picture what weighs: who belongs to whom, how the wall stands, when a boss comes and falls, which
/// blow was the last. The battle itself never notices.
/// </summary>
sealed class Stagecraft
{
    /// <summary>How long the picture of a defeat is worth watching before the result covers it.</summary>
    public const float WallFall = 1.25f;

    /// <summary>The same of a boss's fall, and of the word that follows it.</summary>
    const float BossFall = 2.3f;
    double fallEnds;

    readonly BattleAction<BattleUnit> onDead;
    readonly Director? director;
    readonly Sights sights = new();
    readonly Breaches breaches = new();
    BattleUnit? boss;
    bool isCleared, hasWallRisen;
    double wallLiesUntil;
    int broken;

    /// <summary>How often the land has struck its boss, and when the next time may be a moment of its own.</summary>
    int feats;
    double nextFeat;

    /// <summary>Where the camera stood at first. Shakes and open lists move it, too.</summary>
    Vector3? home;

    /// <summary>How far the view has gone up to meet the boss.</summary>
    float met;
    float nextLook;
    double nextRipe;

    /// <summary>So many times as large fighters are shown.</summary>
    float closeness = 1f;

    /// <summary>Whom to fear most, where no boss is. Among equals one leads the others.</summary>
    BattleUnit? champion;

    readonly HashSet<int> ownHeroes = [];

    /// <summary>His match on the player's side: among many heroes, the one whom one looks at.</summary>
    BattleUnit? match;

    /// <summary>So long one sees each of the player's team in front, in seconds of the player's; and whoever does something great, no sooner than that.</summary>
    const float Turn = 2.8f, ShortTurn = 1.4f;

    /// <summary>Since when he has been in front, how often each has been, and when each last did something.</summary>
    double turnBegan;
    readonly Dictionary<BattleUnit, int> turns = [];
    readonly Dictionary<BattleUnit, double> deeds = [];

    public Stagecraft(BattleManager battle)
    {
        onDead = new BattleAction<BattleUnit>(Fall);
        battle.events.Add(BattleManager.E_UnitDead, onDead);
        director = Camera.Main is { } camera ? new Director(camera, battle) : null;
    }

    /// <summary>Seconds until a result hides nothing that one would like to see.</summary>
    public float RestOfFall => (float)Math.Max(0, fallEnds - Clock.Now);

    static BattleManager Battle => BattleManager.Instance;
    static bool IsSky => Battle.Rules.Mode is BattleMode.SkyPVE or BattleMode.SkyPVP;

    /// <summary>No heroes fight beside the commander.</summary>
    static bool IsAlone => Battle.Rules.Layout == HudLayout.Commander;

    /// <summary>Against whom the battle is. In a guild's hunt it is only a thief who changes.</summary>
    static BattleUnit? Lord => Battle.boss is { IsDead: false } unit && Battle.Rules.Mode != BattleMode.GuildHunt ? unit : null;
    /// <summary>Whom the player was told to expect at the head of the other team, until he falls.</summary>
    static BattleUnit? Announced => Battle.Rules.IsLed && Battle.heros.FirstOrDefault(static hero => hero is { isMyCamp: false }) is { } first && IsThere(first)
        ? first : null;

    /// <summary>Who leads a team that was announced with its champion has the only crown.</summary>
    bool IsCrowned(BattleUnit unit) => unit == champion && !LeadsByAim(unit) && (!Battle.Rules.IsLed || unit == Announced);

    /// <summary>Of a herd, or of dummies without a crown, somebody is in front only because the gun aims at him.</summary>
    static bool LeadsByAim(BattleUnit unit) =>
        Battle.Rules.Control == CommanderControl.Aim || Battle.Rules.Record == HudRecord.Damage && unit != Battle.Land?.Thing;

    static bool IsSeen => !GameData.onlyLogic && !GameData.jumping;

    /// <summary>Once a frame.</summary>
    public void Watch()
    {
        if (!IsSeen || !Battle.Exists())
            return;
        // Nobody grows or takes the lead while the battle halts.
        if (BattleTLCManager.Instance is { interruption: true })
        {
            director?.Film();
            return;
        }
        LookClosely();
        var (land, hunted) = (Battle.Land, Battle.protagonist.OrNull()?.Hunted);
        foreach (var unit in Battle.unitList)
            if (unit.modelPoints is { } model)
            {
                var isFriend = unit.isMyCamp || land?.IsPeaceful(unit) == true;
                // A boss who has dug himself in still fights.
                model.StandOn(unit.onWall || unit.unitType == UnitType.Building && unit != Lord ? ""
                    : isFriend ? "base.friend" : IsCrowned(unit) ? "base.champion" : unit == hunted ? "base.prey" : unit.isHero ? "base.rival" : "base.foe",
                    land?.RimOf(unit) ?? (isFriend ? FigureRenderer.Blue : FigureRenderer.Red), IsCopy(unit));
                var (depth, size) = land?.LookOf(unit) ?? (0f, 1f);
                size *= 1f + 0.5f * (unit.conjureSkillEffect?.Fullness ?? 0f);
                if (Battle.Rules.IsArena)
                {
                    model.Post = PostOf(unit);
                    TellTwins(unit, model);
                    if (model.Figure is { Clip: Clip.Attack or Clip.Shoot or Clip.Cast })
                        deeds[unit] = Clock.Now;
                }
                model.Depth = depth;
                model.Spin = land?.SpinOf(unit) ?? 0f;
                model.Lift = unit.position.Y - unit.groundY;
                model.Leads = Leads(unit);
                // Whoever takes the lead grows into it, but a boss comes as tall as he is. Of two teams nobody is a giant any more who steps back from there.
                var step = unit == Lord && unit != boss ? float.MaxValue : !Battle.Rules.IsArena ? 4f * Clock.Delta : model.Leads ? 40f * Clock.Delta : float.MaxValue;
                model.Stature += Math.Clamp(StatureOf(unit) * NearnessOf(unit, model) * size - model.Stature, -step, step);
                model.Casting = unit is { currentState: UnitState.Conjure, isPhantom: false } ? Math.Max(1, unit.property) : 0;
                model.Element = unit.property;
                model.Foe = unit.targetUnit is { IsDead: false } foe && foe.camp != unit.camp ? foe.modelPoints?.Figure : null;
            }
        MarkCommanders();
        MarkRipe(land);
        if (Battle.ended)
            ClearGround();
        sights.Watch();
        breaches.Watch();
        WatchBoss();
        WatchLand();
        WatchChampion();
        WatchStages();
        LookUp();
        director?.Film();
        WatchWall();
    }

    /// <summary>
    /// Somebody uses a skill that has a name of its own. One of the player's comes to the front for it, if nobody has waited longer than he.
    /// </summary>
    public void Notice(BattleUnit unit)
    {
        if (!Battle.Rules.IsArena || !Battle.started || !unit.isMyCamp || LeaderAgainst(unit)?.armyID == unit.armyID)
            return;
        if (unit != match && CanLead(unit) && InFrontFor(ShortTurn) && TurnsOf(unit) == FewestTurns())
            Lead(unit);
        if (unit == match)
            director?.Notice(unit, LeaderAgainst(unit));
    }

    int TurnsOf(BattleUnit unit) => turns.GetValueOrDefault(unit);

    int FewestTurns() => Battle.unitList.Where(static unit => unit.isMyCamp && PostOf(unit) >= 0 && CanLead(unit)).Select(TurnsOf).DefaultIfEmpty().Min();

    /// <summary>However fast the battle runs.</summary>
    bool InFrontFor(float seconds) => Clock.Now >= turnBegan + seconds * MathF.Max(1f, Clock.Scale);

    /// <summary>He steps forward against whom he truly fights.</summary>
    void Lead(BattleUnit unit)
    {
        (match, turnBegan, turns[unit]) = (unit, Clock.Now, TurnsOf(unit) + 1);
        if (Lord == null && Announced == null && unit.targetUnit is { isMyCamp: false } foe && foe.armyID != unit.armyID && IsThere(foe) && CanLead(foe)
            && (!IsTwin(foe) || champion is { } other && IsTwin(other)))
            champion = foe;
    }

    /// <summary>
    /// Of two teams, each of the player's has his moment in front: whoever has had the fewest, as soon as he has done something.
    /// </summary>
    void WatchTeams()
    {
        const float justNow = 1.5f;
        if (!Battle.started)
            return;
        if (Lord != null)
            champion = null;
        else if (Announced is { } leader)
            champion = leader;
        else if (!IsThere(champion))
            champion = StrongestOf(null, match);
        var isLed = IsThere(match);
        if (isLed && (Battle.ended || !InFrontFor(Turn)))
            return;
        // Nobody fights himself, nor does anybody's servant lead, as long as there is somebody else.
        var next = Battle.unitList.Where(unit => unit.isMyCamp && unit != match && CanLead(unit) && (!isLed || !IsLast(unit) && HasJustActed(unit)))
            .OrderBy(IsLast).ThenBy(TurnsOf).ThenBy(PostOf).FirstOrDefault();
        if (next != null)
            Lead(next);
        else if (!isLed)
            match = null;

        bool IsLast(BattleUnit unit) => PostOf(unit) < 0 || unit.armyID == champion?.armyID;
        bool HasJustActed(BattleUnit unit) => deeds.TryGetValue(unit, out var when) && Clock.Now - when < justNow * MathF.Max(1f, Clock.Scale);
    }

    /// <summary>Of the nine places of his team, the front row first; -1 for whoever was called into the battle.</summary>
    static int PostOf(BattleUnit unit) => Array.IndexOf(Battle.heros, unit) is >= 0 and var slot ? slot % 9 : -1;

    /// <summary>Where the same hero fights on both sides, the enemy's wears other cloth. Everybody else keeps his own colours, also when he takes the lead.</summary>
    void TellTwins(BattleUnit unit, ModelPoints model)
    {
        if (unit is { isHero: true, isMyCamp: true })
            ownHeroes.Add(unit.armyID);
        else if (unit.isHero && ownHeroes.Contains(unit.armyID) && model.Figure is { Costume: null } figure)
            model.DressUp(figure.Figure + FigureRenderer.Twin);
    }

    /// <summary>An enemy whom the player has, too: one would take him for his own.</summary>
    bool IsTwin(BattleUnit unit) => unit is { isHero: true, isMyCamp: false } && ownHeroes.Contains(unit.armyID);

    /// <summary>Neither fallen nor away for a while, as some are by their magic.</summary>
    static bool IsThere(BattleUnit? unit) => unit is { IsDead: false } && Battle.unitList.Contains(unit);

    /// <summary>Of two teams nobody fills the front of the picture without a foe, unless he has won.</summary>
    bool Leads(BattleUnit unit) => (unit == champion || unit == match || unit == Lord)
        && (!Battle.Rules.IsArena || Battle.ended || Battle.started && LeaderAgainst(unit) != null);

    BattleUnit? LeaderAgainst(BattleUnit unit) => unit.isMyCamp ? Lord ?? champion : match;

    /// <summary>Also a doll that only draws blows, and among teams whatever somebody has built: nobody shall take it for a fighter.</summary>
    static bool IsCopy(BattleUnit unit) => unit.isPhantom || unit is { isHero: false, isBoss: false }
        && (unit is { isMyCamp: true, ai: FoolishAI } || Battle.Rules.IsArena && unit is { ATK: 0 } or { unitType: UnitType.Building });

    float ClosenessOf(bool isOurs) => IsSky ? isOurs ? 1.7f : 2.7f : isOurs ? MathF.Max(1.12f, closeness) : closeness;

    /// <summary>What a tap counts on now, by the land's own rule: the thing that it is about, or whom it means.</summary>
    void MarkRipe(Land? land)
    {
        const float pause = 0.1f;
        if (land == null || Clock.Now < nextRipe)
            return;
        nextRipe = Clock.Now + pause;
        var (asked, targets) = (land.Asked, land.IsRipe ? land.Targets.ToArray() : []);
        foreach (var unit in Battle.normalSpecialList.Concat(Battle.unitList))
            if (unit.modelPoints?.Figure is { } figure)
                figure.IsRipe = unit == asked || Array.IndexOf(targets, unit) >= 0;
    }

    /// <summary>They are no units of the field, but each belongs to a side.</summary>
    void MarkCommanders()
    {
        // Before a wall full of heroes he hides nobody; who stands before a boss alone doesn't look lost.
        const float ofFairies = 0.62f, amongHeroes = 2.6f, hunting = 2.9f, alone = 3.1f, inTheSky = 2.4f;
        // Nor does he grow when the last of them has fallen.
        var hasHeroes = Array.Exists(Battle.heros, static unit => unit is { isMyCamp: true });
        for (var camp = 1; camp <= 2; camp++)
            if (Battle.GetProtagonist(camp).OrNull() is { theUnit.modelPoints: { } model } commander)
            {
                model.StandOn("", camp == Battle.myCamp ? FigureRenderer.Blue : FigureRenderer.Red);
                model.Stature = IsSky ? inTheSky : hasHeroes ? amongHeroes : Battle.Rules.Control == CommanderControl.Walk ? alone : hunting;
                // One sees in his shots which magic he has fitted to his gun.
                // Whatever has replaced his figure since: he burns as long as his burst lasts.
                if (commander.inBurstMode && model.Figure is { Rages: false })
                    model.Rages = true;
                model.Element = commander.aa.equipTriggers.FirstOrDefault()?.magicData?.element ?? 0;
                var number = 0;
                foreach (var fairy in commander.Fairies)
                    if (fairy.theUnit.modelPoints is { } small)
                        (small.Escorts, small.Stature) = (model.Figure is { } leader ? (leader, number++) : null, ofFairies * model.Stature);
            }
    }

    /// <summary>Whoever is farther up the field is farther away, and a little smaller.</summary>
    static float NearnessOf(BattleUnit unit, ModelPoints model) =>
        Camera.Main is not { } camera ? 1f
        : IsSky ? InTheSky(Math.Clamp(camera.WorldToWhole(unit.position).Y, 0f, 1f))
        : Battle.Rules.IsArena ? 1f
        : 1.12f - 0.24f * Math.Clamp(camera.WorldToWhole(unit.position).Y, 0f, 1f);

    /// <summary>They grow as they come near; whoever has passed the gunner falls back below him.</summary>
    static float InTheSky(float high)
    {
        const float gunner = 0.35f;
        return 1.35f - 0.6f * high - 2f * MathF.Max(0f, gunner - high);
    }

    /// <summary>A lord is a giant, the one to fear most larger than the others, and a copy smaller than whom it copies.</summary>
    float StatureOf(BattleUnit unit)
    {
        // Of two teams, those who lead them fill the front of the picture.
        const float copied = 0.7f, leader = 8.2f, flying = 5f, giant = 8.5f, captain = 12f, taller = 1.7f, inTheSky = 2f;
        const float inFront = 12.5f, beforeLord = 10.5f, lordInFront = 8.5f, behind = 3.15f, led = 0.74f, ledByLord = 0.6f, ledBeforeWalker = 1f;
        const float beforeWalker = 1.4f;
        if (Battle.Rules.IsArena)
            return Leads(unit) ? Math.Clamp((unit == Lord ? lordInFront : Lord != null ? beforeLord : inFront) / HeightOf(unit), 1f, 5f)
                : Math.Clamp(behind / HeightOf(unit), 0.5f, 3f) * (IsCopy(unit) ? copied : 1f);
        // Whoever walks before a giant has to see where he aims.
        if (unit == Lord && Battle.Rules.FacesEnemy)
            return beforeWalker;
        if (unit == Lord && !IsSky)
            return Math.Clamp(giant / HeightOf(unit), MathF.Max(1f, closeness), 2f);
        // Whoever stands on the wall beside the commander keeps his size, however full the field is.
        const float besideCommander = 1.7f;
        if (unit is { onWall: true, isHero: true } && Battle.Rules.HasWall)
            return besideCommander;
        var usual = ClosenessOf(unit.isMyCamp);
        if (unit != champion && unit != match)
        {
            // Beside who leads him the smallest one would be taken for something left over.
            const float smallest = 2.8f;
            var size = usual * (IsCopy(unit) ? copied : unit.isMyCamp ? 1f : Battle.Rules.FacesEnemy ? ledBeforeWalker : Lord != null || Battle.Rules.Control == CommanderControl.Aim ? ledByLord : champion != null ? led : 1f);
            return unit.isMyCamp || IsCopy(unit) ? size : MathF.Max(size, MathF.Min(usual, smallest / HeightOf(unit)));
        }
        // Of a herd's leader one still sees the herd.
        const float inHerd = 8.5f, tall = 4f, ofTall = 6f;
        if (Battle.Rules.Control == CommanderControl.Aim)
            return Math.Clamp((HeightOf(unit) < tall ? inHerd : ofTall) / HeightOf(unit), 1f, 4.2f);
        // However tall those around him are, he is taller.
        var lead = IsSky ? Math.Clamp(flying / HeightOf(unit), 1.3f, 2f) : Math.Clamp(leader / HeightOf(unit), 1.9f, 3.6f);
        return MathF.Max(usual * (IsSky ? inTheSky : taller), MathF.Min(MathF.Max(1f, usual) * lead, captain / HeightOf(unit)));
    }

    /// <summary>
    /// Before a wall many enemies are smaller than those who hold it. Where there is none, the camera comes closer.
    /// </summary>
    void LookClosely()
    {
        const float beforeWall = 15f, alone = 28f, inTheOpen = 45f, slowly = 0.6f;
        var isInTheOpen = Battle.Rules.Control is CommanderControl.Walk or CommanderControl.Aim;
        var room = isInTheOpen ? inTheOpen : IsAlone ? alone : beforeWall;
        var wanted = Math.Clamp(MathF.Sqrt(room / MathF.Max(1f, Battle.unitList.Sum(RoomOf))), isInTheOpen ? 1.2f : 0.8f, 1.9f);
        closeness += Math.Clamp(wanted - closeness, -slowly * Clock.Delta, slowly * Clock.Delta);

        // An enemy of a hero's height takes 1.
        static float RoomOf(BattleUnit unit) => unit.isMyCamp || unit == Lord || unit.unitType == UnitType.Building ? 0f : MathF.Pow(HeightOf(unit) / 3f, 2f);
    }

    static float HeightOf(BattleUnit unit) => MathF.Max(1f, unit.positionTop.Y - unit.position.Y);

    /// <summary>Nothing strikes any more, and nothing lies under who has just fallen.</summary>
    void ClearGround()
    {
        if (isCleared)
            return;
        isCleared = true;
        foreach (var renderer in Renderer.Running)
            if (renderer is ParticleSystem { ShowsGround: true } system)
                system.Uncover();
    }

    /// <summary>All of a boss who walks in, from head to foot.</summary>
    public static bool IsInSight(BattleUnit boss) => boss.position.X >= Entered;

    const float Entered = -21.5f;

    /// <summary>As soon as all of him is to be seen, the stage goes dark around him, and the ground feels his step.</summary>
    void WatchBoss()
    {
        // Where nobody waits for him, "Fight!" would hide him.
        const float afterCall = 0.7f;
        if (Lord is not { } unit)
            return;
        if (unit == boss || !(Battle.Rules.IsArena ? Battle.BattleTime > afterCall : IsInSight(unit)))
            return;
        boss = unit;
        Scripts.Tell("BattleHud.Introduce", unit.armyID);
        BattleSounds.Enter(unit);
        // Of two teams one wants to see both.
        if (!Battle.Rules.IsArena)
            Moment.ShineOn(MiddleOf(unit), 1.7f, MathF.Max(4f, 0.6f * HeightOf(unit) * StatureOf(unit)));
        director?.LookAt(unit, LeaderAgainst(unit) ?? unit, 1.1f);
        Moment.Slow(0.35f, 0.6f);
        Moment.Shake(11f);
    }

    /// <summary>The player has struck a boss in the land's own way: that is what he fights for here.</summary>
    void WatchLand()
    {
        const float pause = 5f;
        var count = Battle.Land?.Feats ?? 0;
        var isNew = count > feats && Clock.Now >= nextFeat;
        feats = count;
        if (!isNew || Lord is not { } unit)
            return;
        nextFeat = Clock.Now + pause;
        Scripts.Tell("BattleHud.TellFeat");
        Moment.Halt(0.12f);
        Moment.Slow(0.3f, 0.7f);
        Moment.Shake(12f);
        director?.LookAt(unit, unit, 0.9f);
    }

    void WatchChampion()
    {
        const float pause = 0.5f;
        // Of a herd nobody is to be feared: it is about whom the player shoots at.
        if (Battle.Rules.Control == CommanderControl.Aim)
        {
            champion = sights.Aimed;
            return;
        }
        // Of dummies whoever wears the crown that counts; without it, whom one shoots at.
        if (Battle.Rules.Record == HudRecord.Damage)
        {
            champion = Battle.Land?.Thing ?? sights.Aimed;
            return;
        }
        if (Battle.Rules.IsArena)
        {
            WatchTeams();
            return;
        }
        // While one sees a great blow, it is about whom it strikes.
        if (Moment.Hush > 0f || Clock.Now < nextLook && (champion == null || IsThere(champion)))
            return;
        nextLook = (float)Clock.Now + pause;
        champion = Lord is not { } lord || !IsInSight(lord) ? StrongestOf(champion, null) : null;
    }

    /// <summary>In which row of his team somebody began; whoever was called into the battle stands behind all of them.</summary>
    static int RowOf(BattleUnit unit) => PostOf(unit) is >= 0 and var post ? post / 3 : 3;

    /// <summary>Whom nobody has recognised wears no crown, nor does who means no harm, or what somebody has built.</summary>
    static bool CanLead(BattleUnit unit) => unit is { IsDead: false, onWall: false, isPhantom: false } && unit.unitType != UnitType.Building
        && (Battle.Land == null || unit.modelPoints?.Figure is not { Costume: not null }) && Battle.Land?.IsPeaceful(unit) != true && IsOnScreen(unit);

    /// <summary>Of the enemies. Of a team, somebody of the first row that still stands fights in front; but nobody's twin, as long as there is somebody else.</summary>
    BattleUnit? StrongestOf(BattleUnit? former, BattleUnit? against)
    {
        const float overthrown = 1.3f, captain = 100f, twin = 0.01f;
        var first = !Battle.Rules.IsArena ? default : Battle.unitList.Where(static unit => !unit.isMyCamp && CanLead(unit)).Select(TurnOf).DefaultIfEmpty().Min();
        BattleUnit? strongest = null;
        var most = 0.0;
        foreach (var unit in Battle.unitList)
            if (!unit.isMyCamp && CanLead(unit))
            {
                if (Battle.Rules.IsArena && TurnOf(unit) != first)
                    continue;
                // A gift of a few seconds makes no other one the leader.
                var strength = (unit == Battle.boss ? captain : 1) * unit.MaxHP * Math.Max(1, Math.Max(unit.ATK, unit.MagicPower)) * (unit == former ? overthrown : 1)
                    // Nobody fights himself as long as there is somebody else.
                    * (Battle.Rules.IsArena && unit.armyID == against?.armyID ? twin : 1);
                if (strength > most)
                    (strongest, most) = (unit, strength);
            }
        return strongest;

        (bool, int) TurnOf(BattleUnit unit) => (IsTwin(unit), RowOf(unit));
    }

    /// <summary>A crown above the screen's edge tells nobody anything.</summary>
    static bool IsOnScreen(BattleUnit unit) =>
        Battle.Rules.IsArena || Camera.Main?.WorldToWhole(unit.position) is { X: > 0.1f and < 0.9f, Y: < 0.86f and var high } && high > (IsSky ? 0.52f : 0.1f);

    /// <summary>A guild's monster never dies: each time it is broken counts like a fall.</summary>
    void WatchStages()
    {
        if (Battle.guildScore == broken || Battle.boss is not { } unit)
            return;
        broken = Battle.guildScore;
        Scripts.Tell("BattleHud.TellBroken", broken);
        Moment.Halt(0.1f);
        Moment.Slow(0.35f, 0.7f);
        director?.LookAt(unit, unit, 0.9f);
        Moment.Shake(14f);
        BattleCore.ShowParticle("Boss_Fall", unit.position, Quaternion.Identity, 3f);
    }

    /// <summary>The view goes with what there is to see.</summary>
    void LookUp()
    {
        if (Battle.Rules.IsArena || Camera.Main is not { } camera || BattleUIManager.Instance is BattleUIManager { IsListOpen: true })
            return;
        var up = camera.Transform.Up;
        var raised = Vector3.Dot(camera.Transform.Position - (home ??= camera.Transform.Position), up);
        var wanted = MeetBoss(camera);
        // It comes to rest: a view that moves costs more than one that stands.
        var step = wanted - raised;
        if (MathF.Abs(step) > 0.001f)
            camera.Transform.Position += up * (MathF.Abs(step) > 0.02f ? step * MathF.Min(1f, Clock.Delta * 5f) : step);
    }

    /// <summary>A boss's head stands free of his bar. As he comes down the field, the wall comes back into sight; a nod moves nothing.</summary>
    float MeetBoss(Camera camera)
    {
        const float belowBar = 0.34f, farthest = 3.6f, room = 0.4f, nod = 1.2f;
        // It is there before him.
        if ((Lord ?? boss) is not { IsDead: false } unit)
            return met = 0f;
        var place = unit.position with { X = MathF.Max(unit.position.X, Entered) };
        var above = HeightOf(place + (unit.positionTop - unit.position) * StatureOf(unit), camera) - belowBar * camera.HeightInSight;
        if (above > met || above < met - nod)
            met = Math.Clamp(above + room, 0f, farthest);
        return met;
    }

    /// <summary>Above the middle of the view, as it was at first.</summary>
    float HeightOf(Vector3 place, Camera camera) => Vector3.Dot(place - home!.Value, camera.Transform.Up);

    static Vector3 MiddleOf(BattleUnit unit) => unit.modelPoints?.Seen(SocketName.Mid) ?? unit.positionMid;

    /// <summary>Some walls rise once in the moment of their fall: it weighs as much.</summary>
    void WatchWall()
    {
        const float lies = 0.5f;
        if (Battle.wall is { } wall && Battle.wallRender.OrNull() is PictureRenderer picture)
            (picture.Soundness, picture.IsRobbed) =
                (wall.IsDead || Clock.Now < wallLiesUntil ? 0f : MathF.Max(0.01f, (float)wall.HPPct), Battle.Land is { IsRobbed: true });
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

    /// <summary>Each stage of the campaign has its own, or none.</summary>
    static (string How, string Who)? EndingOf(BattleUnit unit) =>
        Battle.Rules.IsCampaign && BattleScripts.Row(Battle.Rules.StageTable, Battle.Rules.Stage()?.smallStageID)?.Text("finale") is { Length: > 0 } how
            && unit.modelPoints?.Figure is { } figure ? (how, figure.Figure) : null;

    /// <summary>Foes are toys and break; heroes fall over.</summary>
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
        if (!unit.isMyCamp)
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
            // Whoever has fallen leaves empty ground: one looks at who is left.
            var winner = LeaderAgainst(unit) ?? unit;
            director?.LookAt(winner, winner, 1.2f);
            Moment.Shake(8f);
        }
        else if (Battle.Rules.IsArena && (unit == champion || unit == match))
        {
            Moment.Halt(0.06f);
            director?.LookAt(unit, LeaderAgainst(unit) ?? unit, 0.9f);
            Moment.Shake(6f);
        }
    }
}
