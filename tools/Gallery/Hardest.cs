namespace Quillmark.Gallery;

using SkiaSharp;
using Quillmark.Lab;

/// <summary>
/// Draws each mode at its busiest moment, as a player sees it who has come some way in the campaign: with heroes who weren't chosen for
/// their looks, and with every card played that he can pay. Friend and foe should be easy to tell apart.
/// </summary>
sealed class Hardest : IDisposable
{
    public const int Width = 720, Height = 1280;

    /// <summary>The stage that the player has reached when he fights in the other modes.</summary>
    const int Stage = 60;

    /// <summary>The weights of a boss who can be hit, of a card, and of an enemy nearby. Any other unit counts 1.</summary>
    const int GreatBlow = 60, Card = 5, Near = 3;

    /// <summary>
    /// What a fight of two loses for each danger area on the ground, for a fighter at the picture's edge, and for each of the rival's
    /// shots.
    /// </summary>
    const int Threat = 40, AtTheEdge = 200, Stray = 10;

    /// <summary>Frames after which all figures have reacted to a moment.</summary>
    const int Soon = 3;

    /// <summary>Battle seconds between two looks, and after which the search for the busiest moment ends.</summary>
    const float Every = 0.25f, Longest = 70f;

    /// <summary>The hero in the first place of the player's nine, another one in each mode.</summary>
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

    /// <summary>The player's files before his first battle, by the stage that he has reached.</summary>
    readonly Dictionary<int, Dictionary<string, byte[]>> players = [];

    /// <summary>
    /// Starts the game with a player who has reached this stage and fought in no other mode. What another battle has paid would change this
    /// one.
    /// </summary>
    void Begin(int number)
    {
        if (!players.TryGetValue(number, out var files))
        {
            game.StartWithFiles([]).LogIn("Ada");
            // Turns off the hints.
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

    /// <summary>A stage's beginning, its first wave, its middle, its boss's entrance, and the boss with half of his life.</summary>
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

    /// <summary>Heals the wall, so that the battle lasts until the boss has come.</summary>
    static void Mend(BattleManager battle)
    {
        if (battle.wall is { IsDead: false } wall)
            BattleCore.HandlePackage(wall, new RecoverPackage(wall, wall.MaxHP));
    }

    /// <summary>The moments when a tap on something counts. It should be clear at once what to tap.</summary>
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

    /// <summary>The thing on a land's field: when it appears, a while later, and when it breaks or disappears.</summary>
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
    /// Films a battle, with a player who understands the land: so many pictures, so many seconds apart. It begins at a second of the
    /// countdown, or with -1 when the boss fights, with -2 when he falls, with -3 when he enters.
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

    /// <summary>The result of a battle in which all units of one side fall at once.</summary>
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

    /// <summary>Compares pictures and rules twice a second, in the first minute of a fight.</summary>
    public PlaceCheck Compare(BattleMode mode, int stage)
    {
        const float every = 0.5f, until = 60f;
        Begin(stage);
        var places = new PlaceCheck();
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

    /// <summary>Returns the pixels that a figure covers: those that get darker when it is drawn in black.</summary>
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
            // Only a player who frees isles has them at his side.
            if (mode == BattleMode.SkyPVE && most == int.MinValue)
                BattleInput.Source = Bot.Hand(battle, tapEvery: 25, Aims.Thoughtful);
            var now = battle.unitList.Sum(DangerOf)
                + Renderer.Running.OfType<ParticleSystem>().Sum(static system => IsCard(system) ? Card : 1)
                // At a wall, the moment when a stunned boss can be hit counts most.
                + (battle is { Rules.MeetsGiant: false, boss.currentState: UnitState.Stun } ? GreatBlow : 0)
                + (battle.Rules.MeetsGiant || battle.Rules.IsDuel ? DramaOf(battle) : 0)
                // The isles that the player has freed fight at his side.
                + (mode == BattleMode.SkyPVE && battle is { boss: { IsDead: false, prepareing: false }, Land: { } sky }
                ? DramaOf(battle) + sky.Deeds * GreatBlow : 0);
            if (now <= most || !IsWhole || !AreTeamsLeft(battle))
                continue;
            Await(battle);
            // Units may have fallen meanwhile.
            if (!IsWhole || !AreTeamsLeft(battle))
                continue;
            most = now;
            picture?.Dispose();
            picture = Shoot();
        }
        return picture!;
    }

    /// <summary>Waits until all figures have reacted to the moment.</summary>
    void Await(BattleManager battle)
    {
        for (var frame = 0; frame < Soon && !battle.ended; frame++)
        {
            World.Frame();
            Moment.Pass(Clock.Step);
            DrawField();
        }
    }

    /// <summary>Whether the whole fight is in view, and not in a shadow.</summary>
    static bool IsWhole => Moment.Shadow <= 0f && (BattleManager.Instance.Rules.IsArena
        || (Camera.Main?.Shot ?? Shot.Whole) is { Zoom: <= 1.05f } shot && shot.Middle.Length() <= 1f);

    /// <summary>Whether more than two of the player's nine are alive; always true in other modes.</summary>
    static bool AreTeamsLeft(BattleManager battle) => !battle.Rules.IsArena
        || battle.unitList.Count(static unit => unit is { isMyCamp: true, IsDead: false }) > 2;

    static bool IsCard(ParticleSystem system) => system is { IsPlayers: true, Area.Shape: not AreaShape.None };

    /// <summary>An enemy nearby counts more. Where two teams of nine fight, the player's own heroes do.</summary>
    static int DangerOf(BattleUnit unit)
    {
        var areTeams = BattleManager.Instance.Rules.IsArena;
        return unit.IsDead || !IsInSight(unit.position) ? 0
            : unit.isMyCamp == areTeams && (areTeams || Camera.Main!.WorldToViewport(unit.position).Y < 0.6f) ? Near : 1;
    }

    /// <summary>Rates a picture of a fight of two. Danger areas, the rival's shots and a fighter near the edge count against it.</summary>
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
    /// Runs a battle and returns it at each look; as a whole, from its countdown until some time after the last blow. The field is drawn
    /// each time, because figures step aside from frame to frame.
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
        // The game asks the player to shoot at a boss who is stunned, so he does.
        var hand = Bot.Hand(battle, tapEvery: 25);
        BattleInput.Source = step =>
        {
            var input = hand(step);
            return input.IsHeld && battle is { Rules.MeetsGiant: false, boss: { IsDead: false, currentState: UnitState.Stun } open }
                ? input with { Point = open.position } : input;
        };
        // Ends the effects of the last battle's end.
        Moment.Pass(10f);
        try
        {
            for (var (next, start, end) = (0.0, double.MaxValue, double.MaxValue); battle.Exists(); World.Frame())
            {
                if (battle.ended && (end = Math.Min(end, Clock.Now + (isWhole ? lookBack : 0f))) <= Clock.Now)
                    break;
                // Slow motion stretches the time between two pictures.
                Moment.Pass(from < 0f ? Clock.Step / MathF.Max(0.2f, Moment.Pace) : Clock.Step);
                if (TimeOf(battle) < next)
                    continue;
                // Before a film begins, the figures need a few frames to find their places.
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
        // The town shows prizes that came after the battle had been left.
        GameRun.Frames(120);
        if (GameRun.IsOpen("PrizePanel"))
            game.Click("PrizePanel/Leaves/Gains/Ways/Next");
    }

    /// <summary>Draws the window. A unit that has just been hit shows it in the next picture, which comes at once in the game.</summary>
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
