namespace Quillmark.Desktop;

/// <summary>What the demonstration shows above its fighters and in its cards: health, damage, waiting times.</summary>
sealed class DemoHud : Component
{
    const int MostNumbers = 12;
    const float CardWait = 7f;

    static readonly Vector4 white = new(1f, 0.97f, 0.88f, 1f);
    static readonly Vector4 gold = new(1f, 0.82f, 0.30f, 1f);

    readonly List<(Label Label, FigureRenderer Target, int Amount, float Since)> numbers = [];
    readonly float[] cardWaits = [0f, 3f, 0f, 5f, 1f];
    Transform field = null!;

    /// <summary>What the player's own wall has left, and the mana for cards.</summary>
    public float Health { get; set; } = 0.86f;
    public float Mana { get; set; } = 0.5f;

    protected override void OnCreated()
    {
        var panel = new SceneObject("Field", Transform) { Layer = SceneObject.Layer };
        panel.Add<Panel>().Depth = 0;
        field = panel.Transform;
    }

    public (Picture Frame, Picture Fill) AddBar(bool isHero)
    {
        var frame = Add<Picture>("Bar");
        (frame.SpriteName, frame.Style, frame.Width, frame.Height, frame.Depth) = ("unit.bar", PictureStyle.Sliced, 72, 14, 1);
        var fill = Add<Picture>("Fill");
        (fill.SpriteName, fill.Style, fill.FillDirection, fill.Width, fill.Height, fill.Depth) =
            (isHero ? "unit.hero" : "unit.monster", PictureStyle.Filled, FillDirection.Horizontal, 66, 8, 2);
        return (frame, fill);
    }

    /// <summary>Heroes always show theirs, monsters only when they are hurt.</summary>
    public static void ShowBar((Picture Frame, Picture Fill) bar, Vector3 place, float share, bool isShown)
    {
        bar.Frame.SceneObject.Active = bar.Fill.SceneObject.Active = isShown;
        if (!isShown)
            return;
        bar.Frame.Transform.Position = bar.Fill.Transform.Position = UIRoot.FromWorld(place);
        bar.Fill.FillAmount = share;
    }

    /// <summary>One number per target: blows within a moment add up.</summary>
    public void ShowDamage(FigureRenderer target, int amount, bool isCritical)
    {
        var known = numbers.FindIndex(n => n.Target == target && Clock.Now - n.Since < 0.35);
        if (known >= 0)
        {
            numbers[known] = numbers[known] with { Amount = numbers[known].Amount + amount };
            numbers[known].Label.Text = Text(numbers[known].Amount);
            return;
        }
        if (numbers.Count >= MostNumbers)
            return;
        var label = Add<Label>("Number");
        (label.Text, label.FontSize, label.Width, label.Height, label.Color, label.Depth) =
            (Text(amount), isCritical ? 54f : 39f, 240, 60, isCritical ? gold : white, 5);
        label.Transform.Position = UIRoot.FromWorld(target.Transform.Position + new Vector3(0f, 3.4f, 0f));
        numbers.Add((label, target, amount, (float)Clock.Now));
        var from = label.Transform.LocalPosition;
        Tween.Run(0.75f, t =>
        {
            // Pops up, settles, rises and goes.
            var size = t < 0.12f ? 0.5f + t / 0.12f * 0.85f : t < 0.22f ? 1.35f - (t - 0.12f) * 3.5f : 1f;
            label.Transform.LocalScale = new Vector3(size);
            label.Transform.LocalPosition = from + new Vector3(0f, 51f * t, 0f);
            label.Alpha = t < 0.7f ? 1f : (1f - t) / 0.3f;
        }).OnComplete(() =>
        {
            numbers.RemoveAll(n => n.Label == label);
            label.SceneObject.Destroy();
        });

        string Text(int number) => isCritical ? number + "!" : number.ToString();
    }

    /// <summary>The number of a card that is ready and paid for, or -1.</summary>
    public int PlayCard()
    {
        var card = Array.FindIndex(cardWaits, static wait => wait <= 0f);
        if (card < 0 || Mana < 0.3f)
            return -1;
        cardWaits[card] = CardWait;
        Mana -= 0.3f;
        if (Transform.Find($"Hud/Bottom/Card{card + 1}") is { } place)
        {
            var flash = new SceneObject("Flash", place) { Layer = SceneObject.Layer };
            var system = flash.Add<ParticleSystem>();
            (system.Effect, system.SortingOrder) = ("sparkle", Panel.All.Count);
            Tween.Call(1.5f, flash.Destroy);
        }
        return card;
    }

    public void ShowBoss(float share)
    {
        if (Transform.Find("Hud/Top/Boss") is not { } bar)
            return;
        bar.SceneObject.Get<Slider>()!.Value = share;
        if (Transform.Find("Hud/Top/BossText") is { } text)
            text.SceneObject.Get<Label>()!.Text = $"{share * 100f:0}%";
    }

    protected override void OnFrame()
    {
        Mana = MathF.Min(1f, Mana + 0.09f * Clock.Delta);
        SetSlider("Health", Health);
        SetSlider("Mana", Mana);
        if (Transform.Find("Hud/Bottom/HealthText") is { } text)
            text.SceneObject.Get<Label>()!.Text =
                string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{(int)(Health * 24000f):N0} / 24,000");
        for (var i = 0; i < cardWaits.Length; i++)
        {
            cardWaits[i] = MathF.Max(0f, cardWaits[i] - Clock.Delta);
            if (Transform.Find($"Hud/Bottom/Card{i + 1}/Wait") is { } wait)
                wait.SceneObject.Get<Picture>()!.FillAmount = cardWaits[i] / CardWait;
        }
    }

    void SetSlider(string name, float share)
    {
        if (Transform.Find("Hud/Bottom/" + name)?.SceneObject.Get<Slider>() is { } slider)
            slider.Value = share;
    }

    T Add<T>(string name) where T : Widget, new() => new SceneObject(name, field) { Layer = SceneObject.Layer }.Add<T>();
}
