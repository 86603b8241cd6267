namespace Quillmark.Gallery;

using SkiaSharp;
using Quillmark.Lab;

/// <summary>
/// Each mode when most happens at once, as a player sees it who has come some way: with heroes whom he didn't choose for their looks, and a hand
/// that plays every card it can pay. Whoever looks at the sheet should tell friend from foe at a glance.
/// </summary>
sealed class Hardest : IDisposable
{
    public const int Width = 720, Height = 1280;

    /// <summary>How far he has come when he tries the other modes.</summary>
    const int Stage = 60;

    /// <summary>So many of anybody weigh less than a boss who stands open, one of the player's cards, or an enemy who is near.</summary>
    const int GreatBlow = 60, Card = 5, Near = 3;

    /// <summary>Where two fight alone, one looks at them: not at the ground that the player has to leave, nor at shots that have missed, nor at the picture's edge.</summary>
    const int Threat = 40, AtTheEdge = 200, Stray = 10;

    /// <summary>Frames until all have seen what they answer to.</summary>
    const int Soon = 3;

    /// <summary>Battle seconds between two looks, and until it won't get worse.</summary>
    const float Every = 0.25f, Longest = 70f;

    /// <summary>Who stands in front among the player's nine, by his number: somebody else in each mode.</summary>
    static readonly Dictionary<BattleMode, int> inFront = new()
    {
        [BattleMode.Hard] = 10301, [BattleMode.Hero] = 10207, [BattleMode.Adventure] = 10204, [BattleMode.PeakHard] = 10104,
        [BattleMode.PeakHero] = 10304, [BattleMode.WorldPVP] = 10403, [BattleMode.GodTower] = 10003, [BattleMode.AdventurePVP] = 10010,
    };

    readonly StagePainter stage;
    readonly UiPainter ui;
    readonly Canvas canvas;
    readonly GameRun game = new();

    public Hardest(StagePainter stage, UiPainter ui)
    {
        (this.stage, this.ui) = (stage, ui);
        canvas = new Canvas(Width, Height);
    }

    /// <summary>By how far he has come: what the player had before his first battle.</summary>
    readonly Dictionary<int, Dictionary<string, byte[]>> players = [];

    /// <summary>Somebody who has come so far, and fought nowhere else: what another battle has paid would change this one.</summary>
    void Begin(int number)
    {
        if (!players.TryGetValue(number, out var files))
        {
            game.StartWithFiles([]).LogIn("Ada");
            // He needs no hints any more.
            game.Script("for hint = 31, 61 do TutorialManager.CheckTutorial(hint, true, nil) end");
            Bot.Advance(game, number);
            players[number] = files = game.EndWithFiles();
        }
        game.StartWithFiles(files).LogIn("Ada");
        ParticleSystem.Kinds = stage.Particles.Find;
        stage.ForgetScene();
        Screen.Resize(Width, Height);
    }

    public SKBitmap DrawStage(int number)
    {
        Begin(number);
        return Fight(BattleMode.Normal);
    }

    public SKBitmap Draw(BattleMode mode)
    {
        Begin(Stage);
        return Fight(mode);
    }

    /// <summary>How a stage begins, its first wave, somewhere in the middle, its boss as he comes, and when he has lost half of his life.</summary>
    public List<SKBitmap> Tell(int number)
    {
        Func<BattleManager, bool>[] moments =
        [
            static b => b.BattleTime > 1.5, static b => b.BattleTime > 9, static b => b.BattleTime > 24, static _ => Moment.Spot >= 1f,
            static b => b.boss is { HPPct: < 0.5 },
        ];
        Begin(number);
        List<SKBitmap> pictures = [];
        foreach (var battle in Watch(BattleMode.Normal, Every))
        {
            Mend(battle);
            if (moments[pictures.Count](battle) && Moment.Shadow <= 0f)
            {
                pictures.Add(Shoot());
                if (pictures.Count == moments.Length)
                    break;
            }
        }
        return pictures;
    }

    /// <summary>No tale ends before its boss has come.</summary>
    static void Mend(BattleManager battle)
    {
        if (battle.wall is { IsDead: false } wall)
            BattleCore.HandlePackage(wall, new RecoverPackage(wall, wall.MaxHP));
    }

    /// <summary>When a tap on something counts, by somebody who doesn't care: one sees at once what to tap.</summary>
    public List<SKBitmap> ShowRipe(int number, int count)
    {
        const float apart = 4f;
        Begin(number);
        List<SKBitmap> pictures = [];
        var last = double.MinValue;
        foreach (var battle in Watch(BattleMode.Normal, Every))
            if (Clock.Now > last + apart && Renderer.Running.Any(static one =>
                one is FigureRenderer { Clip: not Clip.Death } && one.SceneObject.Get<Actor>() is { IsRipe: true }))
            {
                last = Clock.Now;
                pictures.Add(Shoot());
                if (pictures.Count == count)
                    break;
            }
        return pictures;
    }

    /// <summary>What a land has on its field: as it comes, a while later, and what happens when it breaks or its time has come.</summary>
    public List<SKBitmap> ShowThing(int land)
    {
        const int MiddleOfTheLand = 5;
        Begin((land - 1) * 10 + MiddleOfTheLand);
        List<SKBitmap> pictures = [];
        var (came, gone) = (0f, 0f);
        foreach (var battle in Watch(BattleMode.Normal, Clock.Step))
        {
            if (came == 0f)
                BattleInput.Source = Bot.Hand(battle, tapEvery: 25, Aims.Thoughtful);
            var isThere = battle.Land is { Thing: not null };
            if (isThere && came == 0f)
                came = battle.BattleTime;
            if (!isThere && came > 0f && gone == 0f)
                gone = battle.BattleTime;
            var isTime = pictures.Count switch
            {
                0 => came > 0f && battle.BattleTime > came + 0.8f,
                1 => gone > 0f || battle.BattleTime > came + 3f,
                var next => gone > 0f && battle.BattleTime > gone + 0.2f + (next - 2) * 0.5f,
            };
            if (isTime)
                pictures.Add(Shoot());
            if (pictures.Count == 5)
                break;
        }
        return pictures;
    }

    /// <summary>
    /// How a fight goes on from some second of its count-down, or with -1 as soon as its boss fights, with -2 as soon as he falls and with -3 as he
    /// comes: so many pictures, so far apart, until it is over. By somebody who understands what is on the field.
    /// </summary>
    public List<SKBitmap> Film(BattleMode mode, float from, float every, int count, int stage = Stage)
    {
        Begin(stage);
        List<SKBitmap> pictures = [];
        double? begun = null;
        foreach (var battle in Watch(mode, Clock.Step, isWhole: true, from))
        {
            if (pictures.Count == 0 && battle.Land != null)
                BattleInput.Source = Bot.Hand(battle, tapEvery: 25, Aims.Thoughtful);
            if (begun == null && !HasBegun(battle, from))
            {
                if (from < 0f)
                    Mend(battle);
                continue;
            }
            begun ??= Clock.Now;
            if (Clock.Now < begun + MathF.Max(0f, from) + pictures.Count * every)
                continue;
            pictures.Add(Shoot());
            if (pictures.Count == count)
                break;
        }
        return pictures;
    }

    /// <summary>What a battle's end looks like when all of one side fall at once: won, or lost.</summary>
    public SKBitmap ShowResult(BattleMode mode, bool isWon)
    {
        const float counted = 3.5f;
        Begin(Stage);
        SKBitmap? picture = null;
        var shown = double.MaxValue;
        foreach (var battle in Watch(mode, Every, isWhole: true))
        {
            if (!battle.ended && battle.BattleTime > 2.0)
                foreach (var unit in battle.allUnitList.Where(unit => unit is { IsDead: false, prepareing: false }
                    && unit.isMyCamp != isWon).ToArray())
                    BattleCore.HandlePackage(unit, new DamagePackage(Victor(battle) ?? unit, 1e9, DamageType.Real));
            if (shown == double.MaxValue && battle.ended && game.Script("return BattleHud.current:Find('Result').Active") is true)
                shown = Clock.Now;
            if (Clock.Now < shown + counted)
                continue;
            picture = Shoot();
            break;
        }
        return picture ?? Shoot();

        BattleUnit? Victor(BattleManager battle) => battle.heros
            .Append(isWon ? battle.protagonist?.theUnit : battle.boss ?? battle.protagonistE?.theUnit)
            .LastOrDefault(one => one is { IsDead: false } && one.isMyCamp == isWon);
    }

    /// <summary>A minute of a fight, twice a second.</summary>
    public Places Compare(BattleMode mode, int stage)
    {
        const float every = 0.5f, until = 60f;
        Begin(stage);
        var places = new Places();
        foreach (var battle in Watch(mode, every))
        {
            if (battle.BattleTime > until)
                break;
            Mend(battle);
            if (Moment.IsClose || Moment.Spot > 0f)
                continue;
            Await(battle);
            if (!battle.ended)
                places.Look(battle, IsInSight, PixelsOf);
        }
        return places;
    }

    /// <summary>Which pixels are somebody's: those that are darker as soon as he is.</summary>
    bool[] PixelsOf(FigureRenderer one)
    {
        const int darker = 40;
        var colour = one.Color;
        DrawField();
        using var bright = canvas.ReadPixels();
        one.Color = Vector4.UnitW;
        DrawField();
        using var dark = canvas.ReadPixels();
        one.Color = colour;
        var his = new bool[Width * Height];
        for (var i = 0; i < his.Length; i++)
            his[i] = LightAt(bright, i) > LightAt(dark, i) + darker;
        return his;

        static int LightAt(PixelBlock picture, int pixel) =>
            picture.Pixels[4 * pixel] + picture.Pixels[4 * pixel + 1] + picture.Pixels[4 * pixel + 2];
    }

    void DrawField() => canvas.Draw(() => stage.Draw(1f, Clock.SinceSceneLoad));

    SKBitmap Fight(BattleMode mode)
    {
        SKBitmap? picture = null;
        var most = int.MinValue;
        foreach (var battle in Watch(mode, Every))
        {
            if (battle.BattleTime > (mode == BattleMode.SkyPVE ? 2f * Longest : Longest))
                break;
            // Who frees no isle has none at his side.
            if (mode == BattleMode.SkyPVE && most == int.MinValue)
                BattleInput.Source = Bot.Hand(battle, tapEvery: 25, Aims.Thoughtful);
            var now = battle.unitList.Sum(DangerOf)
                + Renderer.Running.OfType<ParticleSystem>().Sum(static system => IsCard(system) ? Card : 1)
                // From a wall one waits for the enemy to stand open.
                + (battle is { Rules.MeetsGiant: false, boss.currentState: UnitState.Stun } ? GreatBlow : 0)
                + (battle.Rules.MeetsGiant || battle.Rules.IsDuel ? DramaOf(battle) : 0)
                // Those whom he has freed fight beside him.
                + (mode == BattleMode.SkyPVE && battle is { boss: { IsDead: false, prepareing: false }, Land: { } sky }
                ? DramaOf(battle) + sky.Deeds * GreatBlow : 0);
            if (now <= most || !IsWhole || !AreTeamsLeft(battle))
                continue;
            Await(battle);
            // Nobody who falls meanwhile is a danger any more.
            if (!IsWhole || !AreTeamsLeft(battle))
                continue;
            most = now;
            picture?.Dispose();
            picture = Shoot();
        }
        return picture!;
    }

    /// <summary>So soon all have seen what they answer to.</summary>
    void Await(BattleManager battle)
    {
        for (var frame = 0; frame < Soon && !battle.ended; frame++)
        {
            World.Frame();
            Moment.Pass(Clock.Step);
            DrawField();
        }
    }

    /// <summary>Most happens where one sees all of them.</summary>
    static bool IsWhole => Moment.Shadow <= 0f && (BattleManager.Instance.Rules.IsArena
        || (Camera.Main?.Shot ?? Shot.Whole) is { Zoom: <= 1.05f } shot && shot.Middle.Length() <= 1f);

    /// <summary>Of the player's nine there are still some.</summary>
    static bool AreTeamsLeft(BattleManager battle) => !battle.Rules.IsArena
        || battle.unitList.Count(static unit => unit is { isMyCamp: true, IsDead: false }) > 2;

    static bool IsCard(ParticleSystem system) => system is { IsPlayers: true, Area.Shape: not AreaShape.None };

    /// <summary>An enemy who is near weighs more; among nine who fight alone, each of the player's does.</summary>
    static int DangerOf(BattleUnit unit)
    {
        var areTeams = BattleManager.Instance.Rules.IsArena;
        return unit.IsDead || !IsInSight(unit.position) ? 0
            : unit.isMyCamp == areTeams && (areTeams || Camera.Main!.WorldToViewport(unit.position).Y < 0.6f) ? Near : 1;
    }

    /// <summary>Of a fight of two.</summary>
    static int DramaOf(BattleManager battle)
    {
        const float free = 0.1f;
        var foe = battle.boss ?? battle.GetProtagonist(battle.enemyCamp).OrNull()?.theUnit;
        var aside = new[] { battle.protagonist!.theUnit, foe }.Max(static one =>
            one == null ? 0f : MathF.Max(0f, MathF.Abs(Camera.Main!.WorldToViewport(one.position).X - 0.5f) - free));
        var threats = Renderer.Running.OfType<ParticleSystem>().Count(static system => system is { IsHostile: true, ShowsGround: true });
        var strays = Renderer.Running.OfType<ParticleSystem>()
            .Count(static system => system.LayerCount > 0 && system.Gunner?.SceneObject.Get<Actor>() is { IsRival: true });
        return (int)(-AtTheEdge * aside) - Threat * threats - Stray * strays;
    }

    static bool IsInSight(Vector3 place) => Camera.Main?.WorldToViewport(place) is { X: > 0f and < 1f, Y: > 0.1f and < 0.93f };

    /// <summary>
    /// A battle, at every look; as a whole with its count-down and what follows the last blow. Each time its field is drawn, as fighters step
    /// aside from picture to picture.
    /// </summary>
    IEnumerable<BattleManager> Watch(BattleMode mode, float every, bool isWhole = false, float from = 0f)
    {
        const float lookBack = 14f;
        (BattleManager.TimeSeed, Util.Dice) = (_ => (int)mode, new Random((int)mode));
        var (team, step) = ModeRules.Of(mode).Control == CommanderControl.None ? ("nine", 7) : ("wall", 5);
        game.Script($$"""
            for place = 1, Spots.{{team}}.fighters do
              Spots.Put(Spots.{{team}}, Player.heroes[({{(int)mode}} * {{step}} + place * 2) % #Player.heroes + 1].id, place)
            end
            if {{inFront.GetValueOrDefault(mode)}} > 0 then
              Spots.Put(Spots.nine, {{inFront.GetValueOrDefault(mode)}}, 1)
            end
            local magic = {}
            for _, own in ipairs(Player.triggers) do
              magic[#magic + 1] = own.id < 23000 and own.id or nil
            end
            Network.Place("fitted", magic[{{(int)mode + (int)mode / 5}} % #magic + 1], 1)
            """);
        game.Fight(mode);
        game.Until(() => BattleManager.Instance is { } field
            && (field.started || isWhole && field.unitList?.Count > 0), "the battle has begun");
        var battle = BattleManager.Instance!;
        // Whoever stands open is hit now: the game says so.
        var hand = Bot.Hand(battle, tapEvery: 25);
        BattleInput.Source = step =>
        {
            var input = hand(step);
            return input.IsHeld && battle is { Rules.MeetsGiant: false, boss: { IsDead: false, currentState: UnitState.Stun } open }
                ? input with { Point = open.position } : input;
        };
        // What the last battle ended with is over.
        Moment.Pass(10f);
        try
        {
            for (var (next, start, end) = (0.0, double.MaxValue, double.MaxValue); battle.Exists(); World.Frame())
            {
                if (battle.ended && (end = Math.Min(end, Clock.Now + (isWhole ? lookBack : 0f))) <= Clock.Now)
                    break;
                // What is shown slowly takes longer.
                Moment.Pass(from < 0f ? Clock.Step / MathF.Max(0.2f, Moment.Pace) : Clock.Step);
                if (TimeOf(battle) < next)
                    continue;
                // A film begins with fighters who have found their places: a few looks before it are enough.
                start = Math.Min(start, Clock.Now);
                var isNear = from <= -3f ? battle.boss != null : from < 0f ? HasBegun(battle, from) : Clock.Now >= start + from - 0.5f;
                next = TimeOf(battle) + (isNear ? every : Every);
                DrawField();
                yield return battle;
            }
        }
        finally
        {
            Leave();
        }

        double TimeOf(BattleManager battle) => isWhole ? Clock.Now : battle.BattleTime;
    }

    static bool HasBegun(BattleManager battle, float from) => from >= 0f
        || battle.boss is { } boss && (from <= -3f ? Moment.Spot > 0f : !boss.prepareing && (from > -2f || boss.IsDead));

    void Leave()
    {
        BattleUIManager.Instance!.BackToMainScene(2);
        game.UntilScreen("MainPanel");
        // What a battle has paid after he left it is told in the town.
        GameRun.Frames(120);
        if (GameRun.IsOpen("PrizePanel"))
            game.Click("PrizePanel/Leaves/Gains/Ways/Next");
    }

    /// <summary>Whoever has just been struck shows it in the next picture, which in the game comes at once.</summary>
    SKBitmap Shoot()
    {
        canvas.Draw(() =>
        {
            stage.Draw(1f, Clock.SinceSceneLoad);
            ui.Draw();
            stage.DrawAboveInterface();
        });
        return canvas.ToBitmap();
    }

    public void Dispose()
    {
        canvas.Dispose();
        game.Dispose();
    }
}
