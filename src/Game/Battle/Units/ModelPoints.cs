namespace Quillmark;

/// <summary>A model's sockets for particles, and the look of its figures.</summary>
public sealed class ModelPoints : Component
{
    readonly Dictionary<string, Transform> sockets = [];
    readonly List<Particle> particles = [];
    List<FigureRenderer> renderers = [];
    Vector4 color = Vector4.One, outlineColor = new(0f, 0f, 0f, 1f);
    float brightness = 1f, outline = -1f;

    protected override void OnCreated() => renderers = SceneObject.GetAllInChildren<FigureRenderer>();

    /// <summary>As which it is seen; none where nobody looks.</summary>
    public FigureRenderer? Figure => renderers.Count > 0 ? renderers[0] : null;

    /// <summary>A new unit has the model.</summary>
    public void Init()
    {
        particles.Clear();
        Mend();
        DressUp(null);
    }

    /// <summary>The model itself where it has no such socket.</summary>
    public Transform GetSocket(string socketName)
    {
        if (!sockets.TryGetValue(socketName, out var socket))
            sockets[socketName] = socket = Util.SearchChild(Transform, socketName)?.Transform ?? Transform;
        return socket;
    }

    public Transform GetSocket(SocketName socketName) => socketName switch
    {
        SocketName.Top => tFx_Top,
        SocketName.Mid => tFx_Mid,
        SocketName.Feet => tFx_Feet,
        SocketName.Chest => tFx_Chest,
        SocketName.Head => tFx_Head,
        SocketName.Weapon => tFx_Weapon,
        SocketName.Hand => tFx_RHand,
        _ => Transform,
    };

    public Transform tFx_Top => GetSocket("Fx-Top");
    public Transform tFx_Mid => GetSocket("Fx-Mid");
    public Transform tFx_Feet => GetSocket("Fx-Feet");
    public Transform tFx_Chest => GetSocket("Fx-Chest");
    public Transform tFx_Head => GetSocket("Fx-Head");
    public Transform tFx_Weapon => GetSocket("Fx-Weapon");
    public Transform tFx_LHand => GetSocket("Fx-LHand");
    public Transform tFx_RHand => GetSocket("Fx-RHand");

    public void AddParticle(Particle particle)
    {
        // Most have ended by themselves long before the model goes.
        particles.RemoveAll(static known => known.deleteTrigger);
        particles.Add(particle);
    }

    /// <summary>For scripts, which know the object that is shown.</summary>
    public void AddParticle(SceneObject thing)
    {
        if (BattleManager.Instance.particleDic.TryGetValue(thing, out var particle))
            AddParticle(particle);
    }

    public void ClearAllParticles()
    {
        foreach (var particle in particles)
            particle.Delete();
        particles.Clear();
    }

    /// <summary>A blow lights up the whole figure for a moment.</summary>
    public void Flash() => All(1f, static (figure, value) => figure.Flash = value);

    /// <summary>Until then it is seen to fire when the commander strikes a great blow.</summary>
    public void FireAlong(float seconds) => All(seconds, static (figure, value) => figure.FiresAlong = value);

    /// <summary>Seconds after which the window has seen a blow. A shot of the player's then takes the place of what others do.</summary>
    const float Noted = 0.16f;

    /// <summary>
    /// Somebody's magic strikes it. One sees one at a time; of what goes on by itself, like a cloud of poison, only what is great.
    /// </summary>
    public void Suffer(DamagePackage hit, bool isGreat)
    {
        const float noticed = 0.4f;
        // A shot of his has flown already.
        var isThrown = hit.source.currentState == UnitState.Conjure && hit.parentT == hit.source.transform;
        if ((isThrown || isGreat) && hit.source.modelPoints?.Figure is { } by && Figure is { Blow: null or { Age: > noticed } or { IsShot: true, Age: > Noted } } figure)
            figure.Blow = new Blow(by, hit.source.camp != BattleManager.Instance.myCamp, hit.property, isThrown);
    }

    /// <summary>A commander's shot strikes it. Of a hail of them one sees a few.</summary>
    public void BeShot(DamagePackage hit)
    {
        const float noticed = 0.7f;
        if (BattleManager.Instance.GetProtagonist(hit.source.camp).OrNull()?.theUnit == hit.source
            && hit.source.modelPoints?.Figure is { } by && Figure is { Blow: null or { Age: > noticed } or { IsShot: false, Age: > Noted } } figure)
            figure.Blow = new Blow(by, hit.source.camp != BattleManager.Instance.myCamp, hit.property, IsThrown: false, IsShot: true);
    }

    /// <summary>The element of what he casts now; 0 while he casts nothing.</summary>
    public int Casting
    {
        set => All(value, static (figure, value) => figure.Casting = value);
    }

    public int Element
    {
        set => All(value, static (figure, value) => figure.Element = value);
    }

    /// <summary>A commander's burst begins, or ends.</summary>
    public bool Rages
    {
        set => All(value, static (figure, value) => figure.Fury = (value, 0f));
    }

    /// <summary>Where a socket is on the picture, which draws fighters apart and some larger: what the HUD hangs on it follows.</summary>
    public Vector3 Seen(SocketName name)
    {
        var socket = GetSocket(name).Position;
        return renderers.Count == 0 ? socket : socket + (socket - Transform.Position) * (renderers[0].Stature * renderers[0].Nearness - 1f) + renderers[0].Aside;
    }

    /// <summary>Whether the window shows it.</summary>
    public bool IsShown => renderers.Count == 0 || renderers[0].Presence > 0.5f;

    /// <summary>Above what most wear on their heads.</summary>
    public Vector3 OverHat => Vector3.Lerp(Seen(SocketName.Root), Seen(SocketName.Top), 1.3f);

    /// <summary>Below all that it stands on.</summary>
    public Vector3 UnderFeet => Vector3.Lerp(Seen(SocketName.Root), Seen(SocketName.Top), -0.16f);

    /// <summary>So many times as large as it is, for the eye only.</summary>
    public float Stature
    {
        get => renderers.Count == 0 ? 1f : renderers[0].Stature;
        set => All(value, static (figure, value) => figure.Stature = value);
    }

    /// <summary>The share of it that is under water.</summary>
    public float Depth
    {
        set => All(value, static (figure, value) => figure.Depth = value);
    }

    /// <summary>How flat it is pressed; below 0 it stretches.</summary>
    public float Press
    {
        set => All(value, static (figure, value) => figure.Press = value);
    }

    /// <summary>How far below it its shadow lies.</summary>
    public float Lift
    {
        set => All(value, static (figure, value) => figure.Lift = value);
    }

    /// <summary>Degrees by which it leans to the right.</summary>
    public float Spin
    {
        set => All(value, static (figure, value) => figure.Spin = value);
    }

    /// <summary>The one of his side whom one looks at.</summary>
    public bool Leads
    {
        get => renderers.Count > 0 && renderers[0].Leads;
        set => All(value, static (figure, value) => figure.Leads = value);
    }

    /// <summary>He wears other cloth than the player's hero of the same name.</summary>
    public bool IsTwin => renderers.Count > 0 && renderers[0].Costume is { } costume && costume.EndsWith(FigureRenderer.Twin, StringComparison.Ordinal);

    /// <summary>The player has been told to stop him.</summary>
    public bool IsSought
    {
        get => renderers.Count > 0 && renderers[0].IsSought;
        set => All(value, static (figure, value) => figure.IsSought = value);
    }

    /// <summary>Beside whom it flies, and which of his escorts it is, from 0 on.</summary>
    public (FigureRenderer Leader, int Number)? Escorts
    {
        set => All(value, static (figure, value) => figure.Escorts = value);
    }

    /// <summary>Where he was placed in a team of nine.</summary>
    public int Post
    {
        set => All(value, static (figure, value) => figure.Post = value);
    }

    /// <summary>With whom he fights: he looks at him, wherever the picture shows the two.</summary>
    public FigureRenderer? Foe
    {
        set => All(value, static (figure, value) => figure.Foe = value);
    }

    /// <summary>For some seconds it sticks between his teeth.</summary>
    public void Gag(string kit, float seconds) => All((kit, seconds), static (figure, value) => figure.Mouthful = value);

    /// <summary>What it is among those who fight, the line around it, and whether it only looks like somebody.</summary>
    public void StandOn(string side, Vector4 rim = default, bool isCopy = false)
    {
        foreach (var renderer in renderers)
            (renderer.Base, renderer.Rim, renderer.IsCopy) = (side, rim, isCopy);
    }

    /// <summary>As somebody of content/Figures; null for as himself.</summary>
    public void DressUp(string? figure) => All(figure, static (figure, value) => figure.Costume = value);

    /// <summary>Falls to pieces, if there is a window to see it.</summary>
    public void Break() => All(true, static (figure, value) => figure.IsBroken = value);

    public void Mend() => All(false, static (figure, value) => figure.IsBroken = value);

    /// <summary>What it goes back to. An outline of -1 leaves the figure's own.</summary>
    public void SetDefaultProperty(Vector4 color, Vector4 outlineColor, float brightness, float outline) =>
        (this.color, this.outlineColor, this.brightness, this.outline) = (color, outlineColor, brightness, outline);

    public void SetPropertyBlock()
    {
        SetPropertyBlock(color, brightness, outline);
        foreach (var renderer in renderers)
            renderer.Properties.Set(ShaderManager.OutlineColorID, outlineColor);
    }

    public void SetPropertyBlock(Vector4 color, float brightness, float outline)
    {
        foreach (var renderer in renderers)
        {
            renderer.Properties.Set(ShaderManager.ColorID, color);
            renderer.Properties.Set(ShaderManager.BrightnessID, brightness);
            if (outline != -1f)
                renderer.Properties.Set(ShaderManager.OutlineID, outline);
        }
    }

    public void SetPropertyBlockColorAlpha(float alpha) => SetAlpha(ShaderManager.ColorID, Vector4.One, alpha);
    public void SetPropertyBlockOutlineColorAlpha(float alpha) => SetAlpha(ShaderManager.OutlineColorID, outlineColor, alpha);

    public void SetPropertyBlockBrightness(float brightness)
    {
        foreach (var renderer in renderers)
            renderer.Properties.Set(ShaderManager.BrightnessID, brightness);
    }

    /// <summary>A dying body turns pale and bright: 0 to 1.</summary>
    public void SetFade(float progress)
    {
        SetPropertyBlockColorAlpha(1f - 0.4f * progress);
        SetPropertyBlockOutlineColorAlpha(1f - 0.4f * progress);
        SetPropertyBlockBrightness(1f + progress);
    }

    void SetAlpha(int property, Vector4 unset, float alpha)
    {
        foreach (var renderer in renderers)
            renderer.Properties.Set(property, (renderer.Properties.Get(property) ?? unset) with { W = alpha });
    }

    /// <summary>A model may consist of several figures.</summary>
    void All<T>(T value, Action<FigureRenderer, T> set)
    {
        foreach (var renderer in renderers)
            set(renderer, value);
    }
}
