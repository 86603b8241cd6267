namespace Quillmark.Engine.Tests;

/// <summary>Lists, layouts, text inputs and draggable objects under a finger.</summary>
public sealed class UiControlTests : UiStage
{
    [Theory]
    [InlineData(Direction.Vertical, 0, 100, 0, 190)]
    [InlineData(Direction.Horizontal, 100, 0, -190, 0)]
    public void A_finger_on_an_item_scrolls_the_list_and_a_throw_runs_on_until_the_end(Direction direction, float x, float y, float byX,
        float byY)
    {
        var (window, view) = MakeList(300, 300, direction);
        var items = new SceneObject("items", window.Transform).Add<Grid>();
        (items.CellWidth, items.CellHeight, items.Direction) = (100f, 100f, direction);
        var clicks = 0;
        for (var i = 0; i < 9; i++)
            Make<Widget>("item", items.Transform).SceneObject.Add<Button>().OnClicked.Add(() => clicks++);
        items.Reposition();
        view.ResetPosition();
        var start = window.Transform.LocalPosition;
        Drag(x, y, x + byX, y + byY);
        var way = window.Transform.LocalPosition - start;
        Assert.Equal(0, clicks);
        Assert.InRange(Math.Abs(way.X + way.Y), 150f, 400f);
        // The window stands still on the screen.
        Assert.Equal(0f, Space.Length(window.Transform.LocalPosition + new Vector3(window.ClipOffset, 0f)), 2);
        Drag(x, y, x + 3f * byX, y + 3f * byY);
        Frames(120);
        way = window.Transform.LocalPosition - start;
        Assert.Equal(600f, Math.Abs(way.X + way.Y), 0);
    }

    [Fact]
    public void A_list_shorter_than_its_window_stays_at_its_start_and_has_no_thumb()
    {
        var (window, view) = MakeList(300, 500);
        var bar = Make<Widget>("bar", height: 500, width: 20).SceneObject.Add<ScrollBar>();
        bar.Thumb = Make<Picture>("thumb", bar.Transform);
        view.ScrollBar = bar;
        Make<Widget>("item", window.Transform, height: 200);
        view.ResetPosition();
        Assert.Equal((250f - 100f, false), (window.Transform.LocalPosition.Y, bar.Thumb.Enabled));
        view.MoveRelative(new Vector2(0f, 90f));
        Frames(60);
        Assert.Equal(150f, window.Transform.LocalPosition.Y, 0);
        Make<Widget>("more", window.Transform, y: -600f, height: 1000);
        view.ResetPosition();
        view.ScrollTo(0.5f);
        Assert.Equal((0.5f, true, 500f / 1200f), (bar.Value, bar.Thumb.Enabled, bar.VisibleShare));
    }

    [Fact]
    public void A_table_stacks_what_is_active_by_its_size_and_leaves_out_what_scrolls_in_a_window()
    {
        var table = new SceneObject("table", root.Transform).Add<Table>();
        table.Padding = new Vector2(0f, 5f);
        Widget first = Make<Widget>("a", table.Transform, height: 100, width: 300), hidden = Make<Widget>("b", table.Transform),
            last = Make<Widget>("c", table.Transform, height: 60);
        hidden.SceneObject.Active = false;
        var (list, _) = MakeList(100, 80);
        list.Transform.SetParent(first.Transform);
        Make<Widget>("long", list.Transform, height: 3000);
        table.Reposition();
        Assert.Equal((-55f, -145f), (first.Transform.LocalPosition.Y, last.Transform.LocalPosition.Y));
        first.Transform.SetAsLastSibling();
        table.Reposition();
        Assert.Equal((-125f, -35f), (first.Transform.LocalPosition.Y, last.Transform.LocalPosition.Y));

        table.Columns = 0;
        (table.Pivot, table.CellPivot) = (new Vector2(0.5f, 0.5f), new Vector2(0.5f, 0.5f));
        table.Reposition();
        Assert.Equal((new Vector3(50f, 0f, 0f), new Vector3(-150f, 0f, 0f)), (first.Transform.LocalPosition, last.Transform.LocalPosition));
    }

    [Fact]
    public void Anchors_follow_a_text_through_a_chain_in_the_same_frame()
    {
        // Switched on in the wrong order on purpose: the last of the chain first.
        Widget outer = Make<Widget>("outer"), border = Make<Widget>("border");
        var text = Make<Label>("text");
        text.Overflow = TextOverflow.ResizeFreely;
        outer.AnchorTarget = border;
        border.AnchorTarget = text;
        outer.Anchors = "l0-10 r1+10 b0 t1";
        border.Anchors = "l0-20 r1+20 b0-5 t1+5";
        text.Text = "a text that is longer than before";
        World.Frame();
        Assert.Equal((text.Width + 40, text.Width + 60, text.Height + 10), (border.Width, outer.Width, outer.Height));
        border.UpdatesAnchors = false;
        text.Text = "short";
        World.Frame();
        Assert.NotEqual(text.Width + 40, border.Width);
        border.UpdateAnchors();
        Assert.Equal(text.Width + 40, border.Width);
    }

    [Fact]
    public void A_copied_or_loaded_control_tells_nobody_about_the_value_it_was_given()
    {
        var calls = 0;
        var toggle = Make<Widget>("t").SceneObject.Add<Toggle>();
        (toggle.Mark, toggle.Group) = (Make<Picture>("mark", toggle.Transform), 1);
        toggle.OnChanged.Add(() => calls++);
        toggle.Set(false);
        Assert.False(toggle.Mark.SceneObject.Active);
        Tap(0f, 0f);
        Assert.Equal((1, true, true), (calls, toggle.Value, toggle.Mark.SceneObject.Active));
        var copy = toggle.SceneObject.Copy(root.Transform).Get<Toggle>()!;
        Assert.Equal((1, true), (calls, copy.Value));
        copy.Set(false);
        copy.Value = true;
        Assert.False(toggle.Value);
        toggle.Set(true);
        Assert.True(copy.Value);
    }

    [Theory]
    [InlineData(0.25f, 0.25f)]
    [InlineData(7f, 1f)]
    [InlineData(float.NaN, 0f)]
    [InlineData(float.PositiveInfinity, 1f)]
    public void A_bar_clamps_its_value_and_shows_NaN_as_empty(float value, float shown)
    {
        var bar = Make<Picture>("bar", width: 300, height: 50).SceneObject.Add<Slider>();
        (bar.Foreground, bar.Inset) = (Make<Picture>("fill", bar.Transform), 7);
        bar.Value = 0.5f;
        bar.Value = value;
        Assert.Equal((shown, 286, 36), (bar.Foreground.FillAmount, bar.Foreground.Width, bar.Foreground.Height));
    }

    [Fact]
    public void What_the_player_writes_stands_at_the_caret_and_within_the_rules()
    {
        var input = Make<Widget>("name", width: 300).SceneObject.Add<TextInput>();
        (input.Kind, input.MaxLength) = (InputKind.Name, 6);
        void Type(string text)
        {
            foreach (var character in text)
                Input.ReportText(character);
            World.Frame();
        }
        void Press(Key key)
        {
            Input.ReportKey(key, true);
            World.Frame();
            Input.ReportKey(key, false);
            World.Frame();
        }
        Type("lost");
        Tap(0f, 0f);
        Type("a b!c");
        Press(Key.Left);
        // These are the key events with which Windows reports a letter that is typed with AltGr.
        Input.ReportKey(Key.Control, true);
        Input.ReportKey(Key.X, true);
        Type("ź");
        Input.ReportKey(Key.X, false);
        Input.ReportKey(Key.Control, false);
        Assert.Equal("abźc", input.Value);
        Press(Key.Backspace);
        Press(Key.Delete);
        Assert.Equal("ab", input.Value);
        Input.Clipboard.Text = "12345\n😀";
        Input.ReportKey(Key.Control, true);
        Press(Key.V);
        Assert.Equal("ab1234", input.Value);
        Input.ReportKey(Key.Control, false);
        Press(Key.Backspace);
        var box = Make<Widget>("box", width: 2000, height: 2000, depth: 50).SceneObject;
        TouchArea.Ensure(box);
        Type("x");
        Assert.Equal("ab123", input.Value);
        box.Active = false;
        Type("4");
        Tap(0f, 500f);
        Type("x");
        Assert.Equal("ab1234", input.Value);
        Tap(0f, 0f);
        Press(Key.Backspace);
        Input.ReportText('5');
        Tap(0f, 500f);
        Assert.Equal("ab1235", input.Value);
    }

    [Fact]
    public void A_list_of_choices_opens_takes_one_and_closes()
    {
        var choices = Make<Widget>("choices", width: 300, height: 60).SceneObject.Add<PopupList>();
        choices.Items = ["one", "two", "three"];
        var changes = 0;
        choices.OnChanged.Add(() => changes++);
        Tap(0f, 0f);
        Assert.True(choices.IsOpen);
        Tap(0f, -30f - 16f - 54f * 1.5f);
        Assert.Equal(("two", false, 1), (choices.Value, choices.IsOpen, changes));
        Tap(0f, 0f);
        Tap(400f, 700f);
        Assert.Equal(("two", false, 1), (choices.Value, choices.IsOpen, changes));
    }

    sealed class Coin : DragItem
    {
        public static readonly List<string> Heard = [];

        protected override void OnClone(SceneObject source) => Heard.Add("from " + source.Name);

        protected override void OnDragDropRelease(SceneObject? surface)
        {
            Heard.Add("on " + (surface?.Name ?? "nothing"));
            base.OnDragDropRelease(surface);
        }
    }

    [Theory]
    [InlineData(false, "on slot")]
    [InlineData(true, "from coin;on slot")]
    public void A_dragged_item_finds_the_surface_below_the_finger_and_goes_home(bool copies, string heard)
    {
        Coin.Heard.Clear();
        TouchArea.Ensure(Make<Widget>("slot", x: 300f).SceneObject);
        var (window, _) = MakeList(150, 150);
        var coin = Make<Picture>("coin", window.Transform).SceneObject.Add<Coin>();
        TouchArea.Ensure(coin.SceneObject);
        coin.DragsCopy = copies;
        Drag(0f, 0f, 300f, 0f);
        Assert.Equal(heard, string.Join(';', Coin.Heard));
        Frames(20);
        Assert.Equal((window.Transform, Vector3.Zero), (coin.Transform.Parent, coin.Transform.LocalPosition));
        Assert.Equal(1, window.Transform.ChildCount);
        // A drag along the list scrolls the list instead.
        Drag(0f, 0f, 10f, 300f);
        Assert.Equal(copies ? 2 : 1, Coin.Heard.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_dragged_while_its_screen_closes_goes_with_it(bool copies)
    {
        var screen = new SceneObject("screen", root.Transform);
        var coin = Make<Picture>("coin", screen.Transform).SceneObject.Add<DragItem>();
        TouchArea.Ensure(coin.SceneObject);
        coin.DragsCopy = copies;
        Finger(0f, 0f, true);
        Finger(100f, 0f, true);
        screen.Destroy();
        Frames(1);
        Finger(100f, 0f, false);
        Assert.Null(World.Find("coin"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Two_fingers_carry_one_item(bool copies)
    {
        var coin = Make<Picture>("coin").SceneObject.Add<DragItem>();
        TouchArea.Ensure(coin.SceneObject);
        coin.DragsCopy = copies;
        foreach (var (x, phase) in new[] { (360f, TouchPhase.Began), (460f, TouchPhase.Moved), (460f, TouchPhase.Ended) })
            for (var finger = 1; finger <= 2; finger++)
            {
                Input.ReportFinger(finger, new Vector2(x, 640f), phase);
                Frames(1);
            }
        Assert.Null(World.Find("Dragged"));
        Assert.Equal(root.Transform, coin.Transform.Parent);
    }

    [Fact]
    public void Over_the_interface_means_where_the_finger_is_now_or_where_it_went_down()
    {
        var card = Make<Widget>("card").SceneObject;
        TouchArea.Ensure(card);
        Finger(0f, 0f, true);
        Assert.Equal((true, true), (Touch.isOverUI01, Touch.IsOverUI(Input.Touches[0])));
        Finger(0f, 500f, true);
        Assert.Equal((false, true), (Touch.isOverUI01, Touch.IsOverUI(Input.Touches[0])));
        Finger(0f, 500f, false);
        Touch.FallThrough = new SceneObject("field", root.Transform);
        Tap(0f, 500f);
        Assert.Equal((false, false), (Touch.isOverUI01, Touch.IsOverUI(Input.Touches[0])));

        // Two fingers at once; each knows its own object.
        Input.ReportFinger(1, new Vector2(360f, 640f), TouchPhase.Began);
        World.Frame();
        Assert.True(Touch.isOverUI01);
        Input.ReportFinger(1, new Vector2(360f, 640f), TouchPhase.Ended);
        World.Frame();
        Assert.False(Touch.isOverUI01);
    }

    [Theory]
    [InlineData(TouchPhase.Ended, false, 1)]
    [InlineData(TouchPhase.Cancelled, false, 0)]
    [InlineData(TouchPhase.Cancelled, true, 0)]
    public void A_finger_that_the_system_takes_away_releases_without_a_click(TouchPhase end, bool isDownAnew, int clicks)
    {
        var thing = Make<Widget>("button").SceneObject;
        TouchArea.Ensure(thing);
        var (clicked, released) = (0, 0);
        TouchListener.Of(thing).Click = _ => clicked++;
        TouchListener.Of(thing).Press = (_, down) => released += down ? 0 : 1;
        Input.ReportFinger(1, new Vector2(360f, 640f), TouchPhase.Began);
        World.Frame();
        Input.ReportFinger(1, new Vector2(360f, 640f), end);
        if (isDownAnew)
            Input.ReportFinger(1, new Vector2(10f, 10f), TouchPhase.Began);
        World.Frame();
        Assert.Equal((clicks, 1), (clicked, released));
    }

    [Fact]
    public void A_press_is_timed_by_the_player_and_not_by_the_speed_of_the_game()
    {
        var thing = Make<Widget>("button").SceneObject;
        TouchArea.Ensure(thing);
        UITouch? touch = null;
        TouchListener.Of(thing).Press = (_, _) => touch = Touch.CurrentTouch;
        Clock.Scale = 3f;
        Finger(0f, 0f, true);
        Frames(10);
        Assert.Equal(0.2f, touch!.HeldFor, 3);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, -1)]
    public void An_effect_stands_one_step_before_or_behind_its_widget(bool before, int step)
    {
        var widget = Make<Picture>("w");
        widget.SpriteName = "panel";
        var effect = new SceneObject("effect", root.Transform);
        var renderer = effect.Add<PictureRenderer>();
        var sorting = effect.Add<UISortBehavior>();
        (sorting.widgetInFrontOfMe, sorting.AddQueue) = (widget, before);
        sorting.initPanel(root.Get<Panel>());
        effect.Active = false;
        effect.Active = true;
        World.Frame();
        Assert.Equal(widget.DrawCall!.RenderQueue + step, renderer.RenderQueue);
        Assert.Single(root.Get<Panel>()!.container);

        var above = new SceneObject("above", root.Transform);
        var group = new SceneObject("in it", above.Transform).Add<PictureRenderer>();
        var order = above.Add<UISortOrderOffset>();
        (order.panel, order.offset) = (root.Get<Panel>(), 10);
        for (var i = 0; i < 2; i++)
            new SceneObject("lower", root.Transform).Add<Panel>().Depth = -1;
        Frames(2);
        Assert.Equal(13, group.SortingOrder);
    }

    [Fact]
    public void A_fade_out_and_back_reports_once_per_full_way()
    {
        var label = Make<Label>("l");
        var tween = AlphaTween.Begin(label.SceneObject, 0.8f, 0f);
        tween.Style = TweenStyle.PingPong;
        var reports = 0;
        tween.OnFinished.Add(() => reports++);
        Frames(42);
        Assert.Equal((0, 1), (reports, tween.pingpongTime));
        Frames(40);
        Assert.Equal((1, 0), (reports, tween.pingpongTime));
        Assert.InRange(label.Alpha, 0.9f, 1f);
        tween.pingpongTime = -1;
        tween.ResetToBeginning();
        Frames(82);
        Assert.Equal(1, reports);
        Frames(40);
        Assert.Equal(2, reports);
    }

    [Fact]
    public void Fading_reaches_everything_below_and_nothing_else()
    {
        var window = new SceneObject("window", root.Transform).Add<Panel>();
        Widget outer = Make<Widget>("outer", window.Transform), inner = Make<Widget>("inner", outer.Transform);
        Assert.Equal(1f, inner.FinalAlpha);
        (window.Alpha, outer.Alpha, inner.Alpha) = (0.5f, 0.5f, 0.5f);
        Assert.Equal((0.5f, 0.25f, 0.125f), (window.FinalAlpha, outer.FinalAlpha, inner.FinalAlpha));
        inner.Transform.SetParent(root.Transform);
        Assert.Equal(0.5f, inner.FinalAlpha);
        root.Get<Panel>()!.Alpha = 0f;
        Assert.Equal((0f, 0f), (window.FinalAlpha, inner.FinalAlpha));
    }

    sealed class House : Component, IScenePressable
    {
        public readonly List<string> Heard = [];

        public void OnPointerDown() => Heard.Add("down");
        public void OnPointerUp() => Heard.Add("up");
        public void OnPointerExit() => Heard.Add("exit");
    }

    [Fact]
    public void A_scene_object_hears_the_pointer_on_its_collider()
    {
        var view = new SceneObject("Camera") { Tag = Camera.MainTag }.Add<Camera>();
        view.OrthographicSize = 10f;
        view.Transform.Position = new Vector3(0f, 0f, -20f);
        var house = new SceneObject("house").Add<House>();
        house.SceneObject.Add<Collider>().Size = new Vector3(4f, 4f, 4f);
        World.Frame();
        Tap(0f, 0f);
        Assert.Equal(["down", "up"], house.Heard);
        house.Heard.Clear();
        Drag(0f, 0f, 500f, 0f);
        Assert.Equal(["down", "exit"], house.Heard);
    }

    [Fact]
    public void A_wired_name_finds_its_method_on_the_nearest_object_above()
    {
        var screen = new SceneObject("screen", root.Transform).Add<Screen1>();
        var button = Make<Picture>("b", screen.Transform).SceneObject.Add<Button>();
        button.OnClicked.Method = nameof(Screen1.OnGoClick);
        Tap(0f, 0f);
        Assert.Equal(1, screen.Clicks);
        Finger(0f, 0f, true);
        Frames(10);
        Assert.True(button.Transform.LocalScale.X < 1f);
        // A button that is hidden while it is pressed has its own size when it is shown again.
        button.SceneObject.Active = false;
        Assert.Equal(Vector3.One, button.Transform.LocalScale);
        button.SceneObject.Active = true;
        Finger(900f, 0f, false);
        button.IsAvailable = false;
        Tap(0f, 0f);
        Assert.Equal((1, true), (screen.Clicks, button.Get<Picture>()!.IsGray));
        button.IsAvailable = true;
        button.OnClicked.Method = "Screen1.OnGoClick";
        Tap(0f, 0f);
        Assert.Equal(2, screen.Clicks);
    }

    sealed class Screen1 : Component
    {
        public int Clicks;

        public void OnGoClick() => Clicks++;
    }

    sealed class Card : Component, IPressable, IClickable
    {
        public readonly List<string> Heard = [];

        public void OnPress(bool pressed) => Heard.Add(pressed ? "press" : Touch.isOverUI01 ? "back" : "played");
        public void OnClick() => Heard.Add("click");
    }

    [Fact]
    public void A_key_touches_its_object_and_aims_with_the_pointer_unless_something_covers_it()
    {
        var widget = Make<Picture>("card", x: -300f);
        TouchArea.Ensure(widget.SceneObject);
        var card = widget.SceneObject.Add<Card>();
        var shortcut = widget.SceneObject.Add<Shortcut>();
        (shortcut.Key, shortcut.Aims) = (Key.Digit1, true);
        void Press(bool down)
        {
            Input.ReportKey(Key.Digit1, down);
            World.Frame();
        }
        Finger(0f, 0f, false);
        Press(true);
        Press(false);
        Assert.Equal(["press", "back", "click"], card.Heard);
        card.Heard.Clear();
        Input.ReportKey(Key.Digit1, true);
        Press(false);
        World.Frame();
        Assert.Equal(["press", "back", "click"], card.Heard);
        card.Heard.Clear();
        Press(true);
        Finger(200f, 300f, false);
        Press(false);
        Assert.Equal(["press", "played"], card.Heard);
        card.Heard.Clear();
        // Without aiming, the key presses the button wherever the pointer is, as long as the button has the given sprite.
        (shortcut.Aims, shortcut.Sprite, widget.SpriteName) = (false, "green", "green");
        Press(true);
        Finger(-200f, -300f, false);
        Press(false);
        Assert.Equal("click", card.Heard.Last());
        card.Heard.Clear();
        widget.SpriteName = "grey";
        Press(true);
        Press(false);
        Assert.Empty(card.Heard);
        widget.SpriteName = "green";
        Press(true);
        TouchArea.Ensure(Make<Widget>("mask", width: 2000, height: 2000, depth: 50).SceneObject);
        Press(false);
        Assert.DoesNotContain("click", card.Heard);
        card.Heard.Clear();
        Press(true);
        Assert.Empty(card.Heard);
    }
}
