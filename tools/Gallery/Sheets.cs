namespace Quillmark.Gallery;

using System.Text;
using SkiaSharp;

/// <summary>Draws sheets of each kind of content, with names, through the same code that draws the game.</summary>
sealed class Sheets : IDisposable
{
    static readonly Vector4 paper = new(0.36f, 0.50f, 0.42f, 1f);
    static readonly Vector4 ink = new(0.169f, 0.106f, 0.239f, 1f);

    readonly string folder;
    readonly Pictures pictures = new();
    readonly StagePainter stage;
    readonly UiPainter ui;
    readonly Glyphs glyphs = new();

    public Sheets(string folder)
    {
        this.folder = folder;
        stage = new StagePainter(pictures);
        ui = new UiPainter(pictures, stage);
    }

    public void Dispose()
    {
        ui.Dispose();
        stage.Dispose();
        glyphs.Dispose();
        pictures.Dispose();
        DrawnStore.Finish();
    }

    /// <summary>The named figures, or else the usual ones. Find logs the names that don't exist.</summary>
    static IEnumerable<string> Chosen(FigureBook book, string[] names, Func<FigureText, bool> isUsual) =>
        names.Length > 0 ? names.Where(name => book.Find(name) != null) : book.Figures.Values.Where(isUsual).Select(static f => f.Name);

    /// <summary>A row for each clip, from left to right in time, and below them the figure from all sides.</summary>
    public void DrawFigures(string[] names)
    {
        const int columns = 8;
        var figures = stage.Figures;
        figures.ChooseSize(76f);
        foreach (var name in Chosen(figures.Book, names, static f => f.Kind != "prop"))
        {
            if (figures.Find(name) is not { } figure)
                continue;
            var cell = new Vector2(104f, 118f) * MathF.Max(1f, figure.Text.Height * 0.92f);
            var clips = Enum.GetValues<Clip>();
            Save($"figure-{name}", (int)(cell.X * columns) + 90, (int)(cell.Y * (clips.Length + 1)) + 10, () =>
            {
                for (var row = 0; row <= clips.Length; row++)
                {
                    var foot = cell.Y * (row + 0.86f);
                    Write(row < clips.Length ? clips[row].ToString() : "sides", 8f, foot - cell.Y * 0.4f, 18);
                    for (var column = 0; column < columns; column++)
                    {
                        var sprite = row < clips.Length ? figures.Get(figure, clips[row], (column + 0.01f) / columns, 25f)
                            : figures.Get(figure, Clip.Idle, 0f, column * 45f);
                        SpriteBatch.Draw(sprite, new Vector2(90f + cell.X * (column + 0.5f), foot));
                    }
                }
            });
        }
        if (names.Length == 0)
            DrawProps([]);
    }

    public void DrawProps(string[] names)
    {
        var figures = stage.Figures;
        figures.ChooseSize(76f);
        Grid("props", Chosen(figures.Book, names, static f => f.Kind == "prop"), 5, new Vector2(270f, 290f), (name, place) =>
        {
            if (figures.Find(name) is { } prop)
                SpriteBatch.Draw(figures.Get(prop, Clip.Idle, 0f, 0f), place + new Vector2(135f, 255f));
        });
    }

    /// <summary>The town's houses: their three levels, the second one asleep, and what each gains before the next level.</summary>
    public void DrawHouses()
    {
        var figures = stage.Figures;
        figures.ChooseSize(76f);
        var houses = figures.Book.Figures.Values.Where(static f => f.Kind == "prop" && f.Name.EndsWith('1'))
            .Select(static f => f.Name[..^1])
            .Where(name => figures.Book.Figures.ContainsKey(name + "2"));
        Grid("houses", houses.SelectMany(static h => new[]
            { h + "1", h + "2", h + "3", h + "2 asleep", h + "1+dress1", h + "2+dress2", h + "3+dress4" }),
            7, new Vector2(330f, 370f),
            (name, place) =>
        {
            var words = name.Split(' ');
            if (figures.Find(words[0]) is not { } house)
                return;
            var (paint, flash) = words.Length > 1 ? (Paint.Grey, 0.13f) : (Paint.Normal, 0f);
            SpriteBatch.Draw(figures.Get(house, Clip.Idle, 0f, 0f), place + new Vector2(165f, 320f), Vector2.One, 0f, null, paint,
                flash);
        });
    }

    /// <summary>All figures side by side, from the front, from behind and as on a card, to see whether any two look alike.</summary>
    public void DrawPeople()
    {
        var figures = stage.Figures;
        figures.ChooseSize(110f);
        foreach (var (sheet, size, isOnIt) in new (string, float, Func<FigureText, bool>)[]
        {
            ("heroes", 1f, static f => f.Kind == "hero"), ("monsters", 1f, static f => f is { Kind: "monster", Height: < 2f }),
            ("giants", 2f, static f => f is { Kind: "monster", Height: >= 2f }),
        })
            Grid(sheet, figures.Book.Figures.Values.Where(isOnIt).Select(static f => f.Name), (int)(8 / size),
                new Vector2(240f, 200f) * size, (name, place) =>
            {
                if (figures.Find(name) is not { } figure)
                    return;
                SpriteBatch.Draw(figures.Get(figure, Clip.Idle, 0f, 20f), place + new Vector2(70f, 165f) * size);
                SpriteBatch.Draw(figures.Get(figure, Clip.Idle, 0f, 215f), place + new Vector2(180f, 165f) * size);
            });
        using var portraits = new Portraits(figures, pictures);
        Grid("portraits", figures.Book.Figures.Values.Where(static f => f.Kind != "prop").Select(static f => f.Name), 14,
            new Vector2(130f, 150f), (name, place) =>
        {
            if (portraits.Find($"portrait:{name}/blue", 120f) is { } portrait)
                SpriteBatch.Fill(portrait, place.X + 5f, place.Y + 5f, 120f, 120f);
        });
    }

    /// <summary>
    /// Large enemies, 400 pixels tall: on guard, struck by a gun from both sides, thrown back, and from the side; the last one as small as
    /// in a crowd.
    /// </summary>
    public void DrawGiants(string[] names)
    {
        const float tall = 400f, small = 60f, width = 520f;
        var figures = stage.Figures;
        figures.ChooseSize(tall / 2f);
        (Clip Clip, float Phase, float Yaw, float Tall)[] moments =
            [
                (Clip.Guard, 0f, 22.5f, tall), (Clip.Defy, 0.3f, 22.5f, tall), (Clip.Defy, 0.3f, -22.5f, tall),
                (Clip.Hit, 0.3f, -22.5f, tall), (Clip.Reach, 0.5f, -45f, tall), (Clip.Brace, 0f, -45f, tall),
                (Clip.Stun, 0.3f, 22.5f, tall), (Clip.Death, 0.1f, 0f, tall), (Clip.Idle, 0f, 22.5f, small),
            ];
        const int columns = 14;
        (Clip Clip, float Phase, float Yaw, float Tall)[] stances =
            [
                .. Fight.Stances.SelectMany(static one => ((float, float)[])[(0.1f, 1f), (0.5f, -1f), (0.9f, 1f)],
                    static (one, at) => (one, at.Item1, at.Item2 * Barrel.FromFront, tall)),
                (Clip.Defy, 0.3f, 45f, tall), (Clip.Defy, 0.3f, -45f, tall)
            ];
        Grid("giants", Chosen(figures.Book, names, static f => f is { Kind: "monster", Height: >= 2f }), 1,
            new Vector2(columns * width, tall * 1.35f), (name, place) =>
        {
            if (figures.Find(name) is not { } figure)
                return;
            foreach (var (column, moment) in (figure.Text.Attack == "gun" ? stances : moments).Index())
                SpriteBatch.Draw(
                    figures.Get(figure, moment.Clip, moment.Phase, figure.Text.Made != "machine"
                        ? moment.Yaw : MathF.CopySign(moment.Clip == Clip.Defy ? Barrel.FromFront : Barrel.FromAside, moment.Yaw)),
                    place + new Vector2((column + 0.5f) * width, tall * 1.2f),
                    Vector2.One * (moment.Tall / (figure.Text.Height * figures.PixelsPerHeight)));
        });
    }

    /// <summary>Heroes as leaders of a team, from both sides: on guard, struck, and in each of their strikes.</summary>
    public void DrawLeaders(string[] names)
    {
        const float wide = 250f, high = 260f;
        var figures = stage.FrontFigures;
        figures.ChooseSize(150f);
        (Clip Clip, float Phase)[] moments =
            [
                (Clip.Guard, 0f), (Clip.Brace, 0f), (Clip.Cleave, 0.2f), (Clip.Cleave, 0.5f), (Clip.Cleave, 0.95f),
                (Clip.Rise, 0.2f), (Clip.Rise, 0.5f), (Clip.Spin, 0.5f), (Clip.Reach, 0.2f), (Clip.Reach, 0.5f),
            ];
        Grid("leaders", Chosen(figures.Book, names, static f => f.Kind == "hero"), 1,
            new Vector2(moments.Length * wide, 2f * high), (name, place) =>
        {
            if (figures.Find(name) is not { } figure)
                return;
            for (var i = 0; i < 2 * moments.Length; i++)
                SpriteBatch.Draw(figures.Get(figure, moments[i / 2].Clip, moments[i / 2].Phase, i % 2 == 1 ? -67.5f : 67.5f),
                    place + new Vector2(wide * (i / 2 + 0.5f), high * (i % 2 + 0.8f)),
                    Vector2.One / MathF.Max(1f, figure.Text.Height / 1.2f));
        });
    }

    /// <summary>All who may lead the enemies, with a crown: before a fight, defying a blow, and when a blow lifts it off.</summary>
    public void DrawCrowned(string[] names)
    {
        const float wide = 250f, high = 330f;
        var figures = stage.FrontFigures;
        figures.ChooseSize(200f);
        (Clip Clip, float Phase, float Yaw)[] moments = [(Clip.Guard, 0f, -67.5f), (Clip.Defy, 0.3f, 22.5f), (Clip.Brace, 0.3f, -67.5f)];
        Grid("crowned", Chosen(figures.Book, names, static f => f is { Kind: "hero", Attack: not "gun" } or { Kind: "monster" }), 4,
            new Vector2(moments.Length * wide, high), (name, place) =>
        {
            if (figures.Find(figures.Book.Figures[name].IsKing ? name : name + FigureBook.Crowned) is { } figure)
                foreach (var (column, moment) in moments.Index())
                    SpriteBatch.Draw(figures.Get(figure, moment.Clip, moment.Phase, moment.Yaw),
                        place + new Vector2(wide * (column + 0.5f), 0.86f * high),
                        Vector2.One / MathF.Max(1f, figure.Text.Height));
        });
    }

    /// <summary>
    /// All who can lead a team of nine, and large enemies: just struck and leaning back, from both sides. The one in the middle is as small
    /// as on a phone, where one still has to recognise it, its face and its pain.
    /// </summary>
    public void DrawStruck(string[] names)
    {
        const float wide = 860f, high = 400f, reeling = 18f, small = 1f / 3f;
        var figures = stage.FrontFigures;
        figures.ChooseSize(200f);
        Grid("struck", Chosen(figures.Book, names, static f => f is { Kind: "hero" } or { Kind: "monster", Height: >= 2f }), 3,
            new Vector2(wide, high), (name, place) =>
        {
            if (figures.Find(figures.Book.Figures[name].IsKing ? name : name + FigureBook.Crowned) is not { } figure)
                return;
            var size = 1f / MathF.Max(1f, figure.Text.Height / 1.2f);
            foreach (var (side, at, part) in (ReadOnlySpan<(float, Vector2, float)>)
                [(-1f, new(0.22f, 0.88f), 1f), (1f, new(0.78f, 0.88f), 1f), (-1f, new(0.48f, 0.88f), small)])
            {
                var line = side < 0f ? Actor.Red : Actor.Blue;
                SpriteBatch.Draw(figures.Get(figure, Clip.Brace, 0.3f, side * 67.5f, new Lines(new Vector3(line.X, line.Y, line.Z))),
                    place + at * new Vector2(wide, high),
                    size * part, -side * reeling);
            }
        });
    }

    /// <summary>Every symbol, in changing colours, frames, rarities and badges.</summary>
    public void DrawIcons()
    {
        string[] colours = ["red", "blue", "gold", "green", "violet", "teal", "steel", "pink"],
            frames = ["round", "item", "hex", "shield", "plain"], badges = ["", "", "up", "plus", "glass", "star"];
        var symbols = pictures.Art.Symbols.Keys.ToArray();
        Grid("icons", symbols.Select((s, i) => $"icon:{s}/{colours[i % 8]}/{frames[i / 2 % 5]}/{i % 6}/{badges[i % 6]}"), 10,
            new Vector2(104f, 124f), (name, place) =>
            SpriteBatch.Fill(pictures.Get(name), place.X + 12f, place.Y + 8f, 80f, 80f), static name => name[5..name.IndexOf('/')]);
    }

    public void DrawPictures() => Grid("pictures",
        PictureBook.Shared.Names.Where(static n => !n.StartsWith("icon:")).Order(StringComparer.Ordinal).ToArray(), 9,
        new Vector2(150f, 150f), (name, place) =>
    {
        var source = PictureBook.Shared.Find(name)!;
        var scale = MathF.Min(1f, MathF.Min(130f / source.Width, 112f / source.Height));
        SpriteBatch.Fill(pictures.Get(name), place.X + 75f - source.Width * scale / 2f, place.Y + 62f - source.Height * scale / 2f,
            source.Width * scale, source.Height * scale);
    });

    /// <summary>A row for each effect: moments after its start, from left to right.</summary>
    public void DrawEffects()
    {
        const int rows = 6, width = 1260, height = 1480;
        double[] moments = [0.08, 0.2, 0.34, 0.5, 0.7, 1.0];
        var names = stage.Particles.Names.ToArray();
        for (var first = 0; first < names.Length; first += rows)
        {
            Begin(width, height);
            AddCamera(50f, height);
            var up = Camera.Main!.Transform.Up;
            var shown = names.Skip(first).Take(rows).ToArray();
            const double end = 1.2;
            for (var frame = 0; Clock.Now < end; frame++)
            {
                for (var row = 0; row < shown.Length; row++)
                    for (var column = 0; column < moments.Length; column++)
                        if (frame == (int)Math.Round((end - moments[column]) / Clock.Step))
                        {
                            var spot = new SceneObject(shown[row]);
                            spot.Transform.Position = Vector3.UnitZ * ((column + 0.5f) * 180f + 170f - width / 2f) / 25.6f
                                + up * (height / 2f - 185f - row * 240f) / 25.6f;
                            spot.Transform.Rotation = Space.LookRotation(Vector3.UnitZ);
                            spot.Add<ParticleSystem>().Effect = shown[row];
                        }
                World.Frame();
            }
            Save($"effects-{first / rows + 1}", width, height, () =>
            {
                for (var row = 0; row < shown.Length; row++)
                    Write(shown[row], 8f, 180f + row * 240f, 17);
                SpriteBatch.End();
                stage.Draw(1f, 0f);
                SpriteBatch.Begin();
            });
        }
    }

    public void DrawMaps(string[] names)
    {
        foreach (var name in Directory.GetFiles(Device.AssetsPath + "/Android/textures/maps")
            .Select(static f => Path.GetFileNameWithoutExtension(f)).Where(n => names.Length == 0 || names.Contains(n))
            .Order(StringComparer.Ordinal))
        {
            Begin(Paintings.Width, Paintings.Height);
            AddCamera(50f, Paintings.Height);
            var ground = new SceneObject("Ground").Add<PictureRenderer>();
            (ground.Painting, ground.LiesOnGround) = ("ground:" + name, true);
            World.Frame();
            Save("map-" + name, Paintings.Width, Paintings.Height, () =>
            {
                SpriteBatch.End();
                stage.Draw(1f, 2f);
                SpriteBatch.Begin();
            });
        }
    }

    /// <summary>Adds a camera with the battlefield's axes: -x lies up the picture, +z to the right, and a unit has 25.6 pixels.</summary>
    static void AddCamera(float pitch, int height)
    {
        var camera = new SceneObject("Camera") { Tag = Camera.MainTag }.Add<Camera>();
        camera.OrthographicSize = height / 51.2f;
        var (sin, cos) = MathF.SinCos(pitch * Space.DegToRad);
        camera.Transform.Rotation = Space.LookRotation(new Vector3(-cos, -sin, 0f));
        camera.Transform.Position = -camera.Transform.Forward * 60f;
    }

    /// <summary>Casts cards or skills, a row for each, and marks those with a fault. Without numbers, it draws all of them.</summary>
    public void DrawCasts(string kind, int[] numbers)
    {
        const int rows = 4, title = 26;
        using var casts = new Casts(stage);
        if (numbers.Length == 0)
            numbers = kind switch
            {
                "cards" => casts.Cards,
                "cannons" => casts.Cannons,
                "skills" => casts.HeroSkills,
                _ => casts.MonsterSkills,
            };
        var strips = kind == "moments" ? numbers.SelectMany(casts.Moment)
            : numbers.Select(id => kind == "cards" ? casts.Card(id) : kind == "cannons" ? casts.Cannon(id)
            : kind == "monsters" ? casts.MonsterSkill(id) : casts.Skill(id))
            .OfType<CastStrip>();
        var faults = 0;
        foreach (var (page, chunk) in strips.Chunk(rows).Index())
        {
            using var sheet = new SKBitmap(Casts.Width * Casts.Moments, (Casts.Height + title) * chunk.Length);
            using var drawing = new SKCanvas(sheet);
            drawing.Clear(SKColors.Black);
            using var font = new SKFont(FontBook.FaceOf("en", new Rune('A')), 20f);
            using var plain = new SKPaint { Color = SKColors.White };
            using var wrong = new SKPaint { Color = SKColors.OrangeRed };
            for (var row = 0; row < chunk.Length; row++)
            {
                var (name, moments, fault) = chunk[row];
                var top = row * (Casts.Height + title);
                drawing.DrawText(fault == "" ? name : $"{name}: {fault}", 6f, top + 20f, SKTextAlign.Left, font,
                    fault == "" ? plain : wrong);
                for (var i = 0; i < moments.Length; i++)
                {
                    drawing.DrawBitmap(moments[i], i * Casts.Width, top + title, SKSamplingOptions.Default);
                    moments[i].Dispose();
                }
                if (fault == "")
                    continue;
                faults++;
                Console.WriteLine($"{name}: {fault}");
            }
            SavePicture($"{kind}-{page + 1}", sheet);
        }
        Console.WriteLine($"{faults} of them don't fill their place or time");
    }

    /// <summary>
    /// The busiest moment of each mode, or of stages of the campaign: each at full size, and all together at a third of it. Without
    /// numbers, it draws all modes.
    /// </summary>
    public void DrawHardest(bool areStages, int[] numbers)
    {
        using var hardest = new Hardest(stage, ui);
        if (numbers.Length == 0)
            numbers = areStages ? [61, 101, 151, 191] : [.. Enumerable.Range(1, ModeRules.Modes.Count())];
        var name = areStages ? "stage" : "hardest";
        SaveTogether(name, numbers.Select(number =>
        {
            var picture = areStages ? hardest.DrawStage(number) : hardest.Draw((BattleMode)(number - 1));
            SavePicture($"{name}-{number}", picture);
            return picture;
        }), numbers.Length, columns: 6, part: 3);
    }

    /// <summary>The results of all modes on two sheets, won and lost.</summary>
    public void DrawResults(int[] modes)
    {
        using var hardest = new Hardest(stage, ui);
        modes = modes.Length > 0 ? modes : [.. Enumerable.Range(1, ModeRules.Modes.Count())];
        foreach (var isWon in (bool[])[true, false])
            SaveTogether(isWon ? "won" : "lost", modes.Select(mode =>
            {
                var picture = hardest.ShowResult((BattleMode)(mode - 1), isWon);
                SavePicture($"{(isWon ? "won" : "lost")}-{mode}", picture);
                return picture;
            }), modes.Length, columns: 6, part: 2);
    }

    /// <summary>A row of pictures for each stage.</summary>
    public void DrawStories(int[] numbers) => DrawInRows("story", numbers, static (hardest, number) => hardest.Tell(number));

    public void DrawEntrances(int[] numbers) =>
        DrawInRows("entrance", numbers, static (hardest, number) => hardest.Film(BattleMode.Normal, -3f, 0.35f, 8, number));

    public void DrawRipe(int[] numbers) => DrawInRows("ripe", numbers, static (hardest, number) => hardest.ShowRipe(number, 6));

    public void DrawThings(int[] lands) => DrawInRows("thing", lands, static (hardest, land) => hardest.ShowThing(land));

    /// <summary>A sheet for each number, with its pictures side by side.</summary>
    void DrawInRows(string name, int[] numbers, Func<Hardest, int, List<SKBitmap>> show)
    {
        using var hardest = new Hardest(stage, ui);
        foreach (var number in numbers)
        {
            var pictures = show(hardest, number);
            SaveTogether($"{name}-{number}", pictures, pictures.Count, columns: pictures.Count, part: 2);
        }
    }

    /// <summary>
    /// Compares pictures and rules in fights of these modes, those of the campaign from its first to its last stage. Without modes, it
    /// checks one fight of each scene, and returns whether all values are in their bounds.
    /// </summary>
    public bool ComparePlaces(int[] modes)
    {
        const int farther = 60;
        using var hardest = new Hardest(stage, ui);
        foreach (var mode in modes.Select(static number => (BattleMode)(number - 1)))
            foreach (var number in mode == BattleMode.Normal ? [1, 12, farther, 130, 200] : new[] { farther })
                Console.WriteLine($"{mode} {number}: {hardest.Compare(mode, number)}");
        var isRight = true;
        foreach (var (mode, number, bounds) in modes.Length > 0 ? [] : PlaceCheck.Scenes)
        {
            var places = hardest.Compare(mode, number);
            Console.WriteLine($"{mode} {number}: {places}");
            foreach (var fault in places.Check(bounds))
            {
                Console.WriteLine($"  {fault}");
                isRight = false;
            }
        }
        return isRight;
    }

    /// <summary>How fighters move, strike and fall: each picture at full size, and all together at half of it.</summary>
    public void DrawFilm(int mode, float from, float every, int count, int number)
    {
        using var hardest = new Hardest(stage, ui);
        var film = hardest.Film((BattleMode)(mode - 1), from, every, count, number);
        foreach (var (place, picture) in film.Index())
            SavePicture($"film-{mode}-{place + 1}", picture);
        SaveTogether($"film-{mode}", film, film.Count, columns: 5, part: 2);
    }

    /// <summary>A battle of each scene in a few pictures, which stay the same until a change affects them.</summary>
    public void DrawFights(string[] names)
    {
        const int inCampaign = 12, farther = 60;
        (string Name, BattleMode Mode, float From, int Stage)[] fights =
        [
            ("wall", BattleMode.Normal, 6f, inCampaign), ("boss", BattleMode.Normal, -1f, inCampaign), ("teams", BattleMode.Hero, 6f, farther),
            ("giant", BattleMode.Hard, 6f, farther), ("tower", BattleMode.ClimbTower, 6f, farther), ("sky", BattleMode.SkyPVE, 6f, farther),
            ("duel", BattleMode.SkyPVP, 6f, farther), ("hunt", BattleMode.Hunt, 6f, farther),
        ];
        using var hardest = new Hardest(stage, ui);
        foreach (var (name, mode, from, number) in fights.Where(fight => names.Length == 0 || names.Contains(fight.Name)))
            foreach (var (place, picture) in hardest.Film(mode, from, 2f, 4, number).Index())
                using (picture)
                    SavePicture($"{name}-{place + 1}", picture);
    }

    /// <summary>Draws pictures in rows on one sheet, at this fraction of their size, and disposes each as soon as it is drawn.</summary>
    void SaveTogether(string name, IEnumerable<SKBitmap> pictures, int count, int columns, int part)
    {
        if (count == 0)
        {
            Log.Warning($"{name}: the battle was over before there was anything to see");
            return;
        }
        var (width, height) = (Hardest.Width / part, Hardest.Height / part);
        using var sheet = new SKBitmap(new SKImageInfo(width * columns, height * ((count + columns - 1) / columns),
            SKColorType.Rgba8888, SKAlphaType.Opaque));
        using var drawing = new SKCanvas(sheet);
        foreach (var (place, picture) in pictures.Index())
        {
            using var small = picture.Shrunk(width, height);
            drawing.DrawBitmap(small, place % columns * width, place / columns * height, SKSamplingOptions.Default);
            picture.Dispose();
        }
        SavePicture(name, sheet);
    }

    /// <summary>Every kind of widget in every state.</summary>
    public void DrawWidgets()
    {
        foreach (var name in new[] { "DemoWidgets", "DemoControls" })
        {
            Begin(1080, 1920);
            var bundle = AssetBundle.Open($"{Device.AssetsPath}/Android/prefabs/ui/{name.ToLowerInvariant()}{AssetBundle.Extension}");
            if (bundle?.Load<SceneObject>(name)?.Copy() is { } sheet)
                Arrange(sheet);
            for (var frame = 0; frame < 8; frame++)
                World.Frame();
            Save(name["Demo".Length..].ToLowerInvariant(), 1080, 1920, () =>
            {
                SpriteBatch.End();
                ui.Draw();
                SpriteBatch.Begin();
            });
        }
    }

    /// <summary>Brings about the states that need a player, and fills the lists.</summary>
    static void Arrange(SceneObject sheet)
    {
        foreach (var button in sheet.GetAllInChildren<Button>())
            if (button.Name == "Pressed")
                button.OnPress(true);
            else if (button.Name == "Hovered")
                button.OnHover(true);
        foreach (var grid in sheet.GetAllInChildren<Engine.Grid>())
        {
            if (grid.SceneObject.GetInParents<ScrollView>() is not { } list || sheet.Transform.Find("Sheet/Hero") is not { } slot)
                continue;
            for (var i = 0; i < 20; i++)
                slot.SceneObject.Copy(grid.Transform).Transform.Find("Border")!.Get<Picture>()!.SpriteName = $"Hero{i % 10}";
            grid.Reposition();
            list.ResetPosition();
            list.ScrollTo(0.4f);
        }
        if (sheet.Transform.Find("Sheet/View")?.Get<TextureWidget>() is { } window)
        {
            var stage = new SceneObject("Stage");
            stage.Transform.Position = new Vector3(0f, 0f, 500f);
            window.View = new SceneObject("Eye", stage.Transform).Add<Camera>();
            (window.View.OrthographicSize, window.View.Background) = (12f, new Vector4(0.44f, 0.62f, 0.5f, 1f));
            window.View.Transform.LocalPosition = new Vector3(0f, 1.4f, -50f);
            for (var i = 0; i < 5; i++)
            {
                var figure = new SceneObject("Figure", stage.Transform).Add<FigureRenderer>();
                figure.Transform.LocalPosition = new Vector3(i * 2.4f - 4.8f, 0f, 0f);
                figure.Transform.Rotation = Space.FromEuler(0f, 180f, 0f);
                figure.Figure = i % 2 == 0 ? "bronze_guard" : "moon_archer";
            }
        }
        if (sheet.GetInChildren<PopupList>() is { } choice)
            choice.OnClick();
        if (sheet.GetInChildren<TextInput>() is { } input)
            input.OnClick();
    }

    static void Begin(int width, int height)
    {
        var kinds = ParticleSystem.Kinds;
        World.Reset();
        ParticleSystem.Kinds = kinds;
        Screen.Resize(width, height);
    }

    /// <summary>Draws named cells in reading order, on as many sheets as needed.</summary>
    void Grid(string file, IEnumerable<string> names, int columns, Vector2 cell, Action<string, Vector2> draw,
        Func<string, string>? title = null)
    {
        const int rows = 12;
        foreach (var (number, page) in names.Chunk(columns * rows).Index())
            Save(number == 0 ? file : $"{file}-{number + 1}", (int)cell.X * columns,
                (int)cell.Y * ((page.Length + columns - 1) / columns), () =>
            {
                for (var i = 0; i < page.Length; i++)
                {
                    var place = new Vector2(i % columns, i / columns) * cell;
                    draw(page[i], place);
                    Write(title?.Invoke(page[i]) ?? page[i], place.X + 8f, place.Y + cell.Y - 10f, 15);
                }
            });
    }

    void Write(string text, float x, float baseline, int size)
    {
        var start = x;
        foreach (var isInk in new[] { true, false })
        {
            x = start;
            foreach (var letter in text.EnumerateRunes())
            {
                if (glyphs.Of("en", size).Get(letter, isInk) is { IsEmpty: false } sprite)
                    SpriteBatch.Draw(sprite, new Vector2(MathF.Round(x), baseline), 1f, 0f, isInk ? ink : Vector4.One);
                x += FontBook.Advance("en", letter) * size;
            }
        }
    }

    void Save(string name, int width, int height, Action draw)
    {
        using var canvas = new Canvas(width, height);
        canvas.Draw(() =>
        {
            Canvas.Clear(paper);
            SpriteBatch.Begin();
            draw();
            SpriteBatch.End();
        });
        using var bitmap = canvas.ToBitmap();
        SavePicture(name, bitmap);
    }

    void SavePicture(string name, SKBitmap bitmap)
    {
        using var file = File.Create($"{folder}/{name}.png");
        bitmap.Encode(file, SKEncodedImageFormat.Png, 90);
        Log.Info($"{folder}/{name}.png");
    }
}
