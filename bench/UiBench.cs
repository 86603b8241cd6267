namespace Quillmark.Bench;

using BenchmarkDotNet.Attributes;

/// <summary>One logic frame of a full screen: 500 widgets in five panels, a third of them anchored, and a list.</summary>
[MemoryDiagnoser]
public class UiBench
{
    readonly List<Label> labels = [];
    readonly List<Picture> pictures = [];
    int turn;

    [GlobalSetup]
    public void SetUp()
    {
        World.Reset();
        var root = new SceneObject("GUI") { Layer = TemplateReader.LayerOf("UI") };
        root.Add<UIRoot>();
        for (var i = 0; i < 500; i++)
        {
            if (i % 100 == 0)
                new SceneObject("panel" + i, root.Transform).Add<Panel>().Depth = i;
            var parent = root.Transform.Children[^1];
            var widget = new SceneObject("w" + i, parent);
            if (i % 2 == 0)
            {
                var label = widget.Add<Label>();
                label.Text = "17,280 / 24,000";
                labels.Add(label);
            }
            else
            {
                var picture = widget.Add<Picture>();
                picture.SpriteName = "btn.green";
                TouchArea.Ensure(widget);
                pictures.Add(picture);
            }
            if (i % 3 == 0)
                widget.Get<Widget>()!.Anchors = "l0+10 t1-10";
        }
        var list = root.Transform.Children[^1].SceneObject;
        (list.Get<Panel>()!.Clipping, list.Get<Panel>()!.ClipSize) = (Clipping.Soft, new Vector2(900f, 900f));
        list.Add<ScrollView>().ResetPosition();
        for (var i = 0; i < 200; i++)
            World.Frame();
    }

    /// <summary>Nothing changes.</summary>
    [Benchmark]
    public void StillFrame() => World.Frame();

    /// <summary>Every value is set again, to what it already is.</summary>
    [Benchmark]
    public void SameValues()
    {
        foreach (var label in labels)
            (label.Text, label.Color) = ("17,280 / 24,000", Vector4.One);
        foreach (var picture in pictures)
            (picture.SpriteName, picture.FillAmount, picture.Width) = ("btn.green", 1f, 100);
        World.Frame();
    }

    /// <summary>As in a battle: fifteen new numbers, a bar that moves, and a picture that fades.</summary>
    [Benchmark]
    public void BusyFrame()
    {
        turn++;
        for (var i = 0; i < 15; i++)
            labels[i].Text = (17280 + turn * 7 + i).ToString();
        pictures[0].Width = 100 + turn % 50;
        pictures[1].Alpha = turn % 20 / 20f;
        World.Frame();
        foreach (var label in labels)
            _ = label.FinalAlpha + label.TextSize.X;
    }
}
