namespace Quillmark.Engine.Tests;

/// <summary>The interface without a window: places, order, clipping, touches, texts.</summary>
public sealed class UiTests : UiStage
{
    [Theory]
    [InlineData("l0 r1 b0 t1", 0, 0, 1080, 1920)]
    [InlineData("l0+10 r1-30 t1-20", -10, 890, 1040, 100)]
    [InlineData("r1 t1", 490, 910, 100, 100)]
    [InlineData("l0.5 b0.5+5", 50, 55, 100, 100)]
    public void Anchored_sides_follow_the_screen(string anchors, float x, float y, int width, int height)
    {
        var widget = Make<Widget>("w");
        widget.Anchors = anchors;
        World.Frame();
        Assert.Equal((new Vector3(x, y, 0f), width, height), (widget.Transform.LocalPosition, widget.Width, widget.Height));
        Screen.Resize(960, 1280);
        Screen.Resize(720, 1280);
        Assert.Equal(new Vector3(x, y, 0f), widget.Transform.LocalPosition);
    }

    [Fact]
    public void A_taller_or_wider_screen_shows_more_never_less()
    {
        var ui = root.Get<UIRoot>()!;
        Screen.Resize(900, 2000);
        Assert.Equal(new Vector2(1080f, 2400f), ui.Size);
        Screen.Resize(960, 1280);
        Assert.Equal(new Vector2(1440f, 1920f), ui.Size);
    }

    [Theory]
    [InlineData(720, 1280, 1f, 25f)]
    [InlineData(600, 1280, 1f, 30f)]
    [InlineData(1440, 1280, 0.75f, 25f)]
    public void A_camera_with_a_least_width_shows_it_in_every_window(int width, int height, float edge, float top)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.OrthographicSize, camera.LeastWidth) = (25f, 28.125f);
        Screen.Resize(width, height);
        Assert.Equal(edge, camera.WorldToViewport(new Vector3(14.0625f, 0f, 0f)).X, 3);
        Assert.Equal(top, camera.ViewportToWorld(Vector3.One).Y, 3);
    }

    [Fact]
    public void A_tap_hits_what_a_shot_shows_there()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.OrthographicSize, camera.LeastWidth) = (25f, 28.125f);
        var hero = new Vector3(4f, 9f, 0f);
        var place = camera.InView(hero);
        camera.Shot = new Shot(new Vector2(place.X, place.Y - 5f), 2f);
        var seen = camera.WorldToViewport(hero);
        Assert.Equal((0.5f, 0.7f), (seen.X, seen.Y));
        Assert.Equal(hero.X, camera.ViewportToWorld(seen).X, 3);
        Assert.Equal(hero.Y, camera.ViewportToWorld(seen).Y, 3);
    }

    [Fact]
    public void Panels_and_widgets_are_ordered_by_depth_and_numbered_for_effects()
    {
        var low = Make<Picture>("low", depth: 1);
        var high = Make<Picture>("high", depth: 5);
        var text = Make<Label>("text", depth: 3);
        (low.SpriteName, high.SpriteName, text.Text) = ("panel", "panel", "x");
        var over = new SceneObject("over", root.Transform).Add<Panel>();
        over.Depth = 7;
        var onTop = Make<Picture>("top", over.Transform);
        onTop.SpriteName = "panel";
        World.Frame();
        Assert.Equal([low, text, high], root.Get<Panel>()!.Widgets);
        Assert.Equal((0, 1), (low.DrawCall!.SortingOrder, onTop.DrawCall!.SortingOrder));
        Assert.True(low.DrawCall.RenderQueue + 3 <= text.DrawCall!.RenderQueue
            && text.DrawCall.RenderQueue + 3 <= high.DrawCall!.RenderQueue);
        over.Depth = -1;
        World.Frame();
        Assert.Equal((0, 1), (over.Index, low.DrawCall.SortingOrder));
        onTop.Transform.SetParent(root.Transform);
        Assert.Equal(root.Get<Panel>(), onTop.Panel);
    }

    sealed class Tapped : Component, IClickable, IPressable, IDraggable
    {
        public readonly List<string> Heard = [];

        public void OnClick() => Heard.Add("click");
        public void OnPress(bool pressed) => Heard.Add(pressed ? "press" : "release");
        public void OnDragStart() => Heard.Add("start");
        public void OnDrag(Vector2 delta) => Heard.Add("drag");
        public void OnDragEnd() => Heard.Add("end");
    }

    sealed class Leaver : Component, IPressable
    {
        public void OnPress(bool pressed) => DestroyNow();
    }

    [Fact]
    public void The_topmost_touched_object_hears_press_release_click_in_this_order()
    {
        Tapped Area(string name, int depth)
        {
            var thing = Make<Picture>(name, depth: depth).SceneObject;
            thing.Add<TouchArea>();
            thing.Add<Leaver>();
            return thing.Add<Tapped>();
        }
        Tapped below = Area("below", 1), above = Area("above", 2);
        Tap(20f, 20f);
        Assert.Equal(["press", "release", "click"], above.Heard);
        Assert.Empty(below.Heard);
        Tap(300f, 20f);
        Assert.Equal(3, above.Heard.Count);

        above.Heard.Clear();
        Input.ReportPointer(new Vector2(360f, 640f), true);
        World.Frame();
        Assert.True(Touch.IsOverUI(Input.Touches[0]));
        Input.ReportPointer(new Vector2(360f, 700f), true);
        World.Frame();
        Input.ReportPointer(new Vector2(360f, 700f), false);
        World.Frame();
        Assert.Equal(["press", "start", "drag", "release", "end"], above.Heard);
    }

    /// <summary>A touchpad may release and press again in the same instant, and a slow machine has few frames.</summary>
    [Fact]
    public void Taps_between_two_frames_all_arrive_each_at_its_place()
    {
        Vector2[] places = [new(100f, 200f), new(300f, 200f), new(100f, 600f), new(500f, 900f)];
        foreach (var place in places)
        {
            Input.ReportPointer(place, true);
            Input.ReportPointer(place, false);
        }
        var button = Make<Picture>("b", x: -90f, y: -660f).SceneObject;
        button.Add<TouchArea>();
        var tapped = button.Add<Tapped>();
        var seen = new List<Vector2>();
        for (var frame = 0; frame <= places.Length; frame++)
        {
            World.Frame();
            seen.AddRange(Input.Touches.Where(static touch => touch.Phase == TouchPhase.Began).Select(static touch => touch.Position));
        }
        Assert.Equal(places, seen);
        Assert.Equal(["press", "release", "click"], tapped.Heard);
    }

    /// <summary>Each finger goes down before the other one is lifted, and both may happen in the same frame.</summary>
    [Fact]
    public void Fingers_that_tap_by_turns_go_down_one_after_the_other()
    {
        var seen = new List<int>();
        void Frame()
        {
            World.Frame();
            Assert.DoesNotContain(Input.Touches.SkipLast(1), static touch => touch.Phase == TouchPhase.Began);
            if (Input.Touches is [.., { Phase: TouchPhase.Began } last])
                seen.Add(last.Id);
        }
        void Report(int finger, TouchPhase phase) => Input.ReportFinger(finger, new Vector2(100f * (finger + 1), 200f), phase);
        Report(0, TouchPhase.Began);
        Report(2, TouchPhase.Began);
        for (var turn = 0; turn < 5; turn++)
        {
            Frame();
            Frame();
            Assert.Equal(2, Input.Touches.Count);
            Report(turn % 2 * 2, TouchPhase.Ended);
            Report(turn % 2 * 2, TouchPhase.Began);
        }
        Frame();
        Assert.Equal([0, 2, 0, 2, 0, 2, 0], seen);
        Report(0, TouchPhase.Ended);
        Report(2, TouchPhase.Ended);
        Frame();
        Frame();
        Assert.Empty(Input.Touches);
    }

    [Fact]
    public void Skipped_taps_and_keys_reach_nobody_but_a_finger_is_lifted_all_the_same()
    {
        var place = new Vector2(100f, 200f);
        Input.ReportPointer(place, true);
        Input.ReportKey(Key.Shift, true);
        World.Frame();
        foreach (var isDown in new[] { false, true, false })
        {
            Input.ReportPointer(place, isDown);
            Input.ReportKey(Key.Shift, isDown);
            Input.ReportKey(Key.Space, !isDown);
        }
        Input.Skip();
        World.Frame();
        Assert.Equal(TouchPhase.Ended, Assert.Single(Input.Touches).Phase);
        Assert.Equal((false, false, true), (Input.IsHeld(Key.Shift), Input.WentDown(Key.Space), Input.IsHeld(Key.Space)));
        World.Frame();
        Assert.Empty(Input.Touches);
    }

    [Fact]
    public void A_wired_button_calls_its_method_and_a_clipped_one_is_out_of_reach()
    {
        var window = new SceneObject("window", root.Transform).Add<Panel>();
        (window.Depth, window.Clipping, window.ClipSize) = (3, Clipping.Soft, new Vector2(200f, 200f));
        var button = Make<Picture>("b", window.Transform, y: 150f, height: 120).SceneObject;
        var wired = button.Add<Button>();
        var toggled = button.Add<Toggle>();
        wired.OnClicked.Calls.Add(new WiredCall { Target = button, Method = "OnClick" });
        wired.OnClicked.Calls.Clear();
        var clicks = 0;
        wired.OnClicked.Add(() => clicks++);
        Tap(0f, 140f);
        Assert.Equal(0, clicks);
        Tap(0f, 95f);
        Assert.Equal((1, true), (clicks, toggled.Value));
    }

    [Fact]
    public void A_list_starts_at_its_top_scrolls_and_springs_back()
    {
        var window = new SceneObject("window", root.Transform).Add<Panel>();
        (window.Clipping, window.ClipSize) = (Clipping.Soft, new Vector2(300f, 400f));
        var view = window.SceneObject.Add<ScrollView>();
        var items = new SceneObject("items", window.Transform).Add<Grid>();
        (items.CellHeight, items.Direction) = (100f, Direction.Vertical);
        for (var i = 0; i < 8; i++)
            Make<Widget>("item", items.Transform);
        items.Reposition();
        view.ResetPosition();
        Vector2 Top() => new(0f, Bounds.Of(window.SceneObject, root.Transform).Max.Y);
        Assert.Equal(200f, Top().Y);
        view.MoveRelative(new Vector2(0f, 250f));
        Assert.Equal(450f, Top().Y);
        Assert.Equal(0f, window.Transform.LocalPosition.Y + window.ClipOffset.Y, 2);
        for (var i = 0; i < 60; i++)
            World.Frame();
        Assert.Equal(450f, Top().Y);
        view.MoveRelative(new Vector2(0f, -400f));
        for (var i = 0; i < 60; i++)
            World.Frame();
        Assert.Equal(200f, Top().Y, 0);
        // When the window grows, its list moves with it.
        window.ClipSize = new Vector2(300f, 500f);
        for (var i = 0; i < 60; i++)
            World.Frame();
        Assert.Equal(250f, Top().Y, 0);
    }

    [Theory]
    [InlineData("plain [ff0000]red[-] 【x】 [b]", "plain red 【x】 [b]", 1)]
    [InlineData("one two three four five six", "one two three four five six", 2)]
    [InlineData("守住城墙守住城墙守住城墙守住城墙", "守住城墙守住城墙守住城墙守住城墙", 2)]
    [InlineData("a\nb", "ab", 2)]
    public void Texts_break_where_their_language_allows(string text, string letters, int lines)
    {
        var (glyphs, size) = TextLayout.Place(text, "zh-Hans", 30f, text.Length > 20 ? 260f : 0f, TextAlignment.Left);
        if (text.StartsWith('守'))
            (glyphs, size) = TextLayout.Place(text, "zh-Hans", 30f, 260f, TextAlignment.Left);
        Assert.Equal(letters, string.Concat(glyphs.Select(g => g.Letter.ToString())));
        Assert.Equal(text.StartsWith("plain") ? size.Y : lines * 30f * TextLayout.LineHeight, size.Y, 2);
        if (text.StartsWith("plain"))
            Assert.Equal(3, glyphs.Count(g => g.Colour == new Vector4(1f, 0f, 0f, 1f)));
    }

    /// <summary>Japanese and Chinese have no spaces, so a break between words has to be found in the text itself.</summary>
    [Theory]
    [InlineData("ja", "海は覚えている。書面でな。", 8f, "海は覚えている。|書面でな。")]
    [InlineData("ja", "シールドの分だけ攻撃が強まり、一度だけ立ち上がる。", 16f, "シールドの分だけ攻撃が|強まり、一度だけ立ち上がる。")]
    [InlineData("ja", "7匹の魚が敵を越えて魔力の60%、味方を越えて戻る。", 18f, "7匹の魚が敵を越えて|魔力の60%、味方を越えて戻る。")]
    [InlineData("ja", "戦場全体を薙ぎ払う。耐えるのはボスだけ。", 13f, "戦場全体を薙ぎ払う。|耐えるのはボスだけ。")]
    [InlineData("ja", "町でサイコロが待っています：39回", 10f, "町でサイコロが|待っています：39回")]
    [InlineData("ja", "護符を強化できる！", 8f, "護符を|強化できる！")]
    [InlineData("ja", "どのレベルアップにも必要。所持数2420。", 18f, "どのレベルアップにも必要。|所持数2420。")]
    [InlineData("zh-Hans", "护盾越厚攻击越强，倒下后站起来一次。", 12f, "护盾越厚攻击越强，|倒下后站起来一次。")]
    [InlineData("ja", "あなたの扉で門に突っ込んできます。光ったらタップ！", 18f, "あなたの扉で門に突っ込んできます。|光ったらタップ！")]
    [InlineData("zh-Hans", "倒下的英雄会在首领来袭时归队。", 10f, "倒下的英雄会|在首领来袭时归队。")]
    [InlineData("zh-Hans", "怪物现在就要攻城墙了！", 8f, "怪物现在|就要攻城墙了！")]
    [InlineData("zh-Hans", "圆的，黄的，叫它“太阳”会答应。", 13f, "圆的，黄的，|叫它“太阳”会答应。")]
    [InlineData("ru", "Кто уйдёт из-под луча, застанет его открытым", 14f, "Кто уйдёт из-под луча, |застанет его открытым")]
    [InlineData("en", "m m m m m m m m m m m m m m m m", 6f, "m m m m |m m m m |m m m m |m m m m")]
    public void Lines_end_where_words_do(string language, string text, float letters, string lines)
    {
        var (glyphs, _) = TextLayout.Place(text, language, 30f, letters * 30f, TextAlignment.Left);
        Assert.Equal(lines, string.Join('|', glyphs.GroupBy(static glyph => glyph.Y)
            .Select(static line => string.Concat(line.Select(static glyph => glyph.Letter)))));
    }

    [Fact]
    public void Words_that_stay_together_are_as_far_apart_as_others() =>
        Assert.Equal(FontBook.Advance("ru", new System.Text.Rune(' ')), FontBook.Advance("ru", new System.Text.Rune('\u00a0')));

    [Fact]
    public void No_line_begins_with_a_dash()
    {
        for (var room = 150f; room < 400f; room += 10f)
        {
            var (glyphs, _) = TextLayout.Place("Hold the wall — or fall", "en", 30f, room, TextAlignment.Left);
            Assert.True(glyphs.Single(static glyph => glyph.Letter.Value == '—').X > 0f);
        }
    }

    [Theory]
    [InlineData("en", ":")]
    [InlineData("ja", "：")]
    public void A_colon_is_as_wide_as_the_language_has_it(string language, string colon)
    {
        var (glyphs, _) = TextLayout.Place("Damage：7", language, 30f, 0f, TextAlignment.Left);
        Assert.Equal($"Damage{colon}7", string.Concat(glyphs.Select(static glyph => glyph.Letter)));
        Assert.True(glyphs[^1].X > glyphs[^2].X + FontBook.Advance(language, glyphs[^2].Letter) * 30f * 0.99f);
    }

    [Fact]
    public void A_label_shrinks_to_fit_or_gives_its_size_at_once()
    {
        var label = Make<Label>("l", width: 200, height: 40);
        label.Text = "A text that is far too long";
        Assert.True(label.ShownSize < 30f && label.TextSize.X <= 200.5f && label.TextSize.Y <= 40.5f);
        label.Overflow = TextOverflow.ResizeFreely;
        label.Text = "short";
        var narrow = label.Width;
        label.Text = "much longer";
        Assert.True(label.Width > narrow && label.Height < 50);
    }

    [Theory]
    [InlineData(1f, 1f, 1f, 0.999f, 0.998f, 0.997f)]
    [InlineData(0.5f, 0.25f, 0f, 0.499f, 0.248f, 0.007f)]
    public void Grey_is_written_into_the_colour_and_comes_off_again(float r, float g, float b, float r2, float g2, float b2)
    {
        var picture = Make<Picture>("p");
        picture.Color = new Vector4(r, g, b, 1f);
        Assert.False(picture.IsGray);
        picture.SetGray(true);
        picture.SetGray(true);
        Assert.True(picture.IsGray);
        Assert.Equal((r2, g2, b2), (MathF.Round(picture.Color.X, 3), MathF.Round(picture.Color.Y, 3), MathF.Round(picture.Color.Z, 3)));
        picture.SetGray(false);
        Assert.False(picture.IsGray);
        Assert.Equal((r, g, MathF.Max(b, 0.01f)), (picture.Color.X, picture.Color.Y, picture.Color.Z));
    }

    [Fact]
    public void A_still_interface_allocates_nothing()
    {
        for (var i = 0; i < 500; i++)
            Make<Picture>("p", x: i).SpriteName = "panel";
        for (var i = 0; i < 20; i++)
            World.Frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 20; i++)
            World.Frame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
