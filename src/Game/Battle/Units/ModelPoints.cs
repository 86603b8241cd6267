namespace Quillmark;

/// <summary>A model's sockets for particles, and the look of its figures.</summary>
public sealed class ModelPoints : Component
{
    readonly Dictionary<string, Transform> sockets = [];
    readonly List<Particle> particles = [];
    Vector4 color = Vector4.One, outlineColor = new(0f, 0f, 0f, 1f);
    Vector4? light;
    float brightness = 1f, outline = -1f;

    /// <summary>Its shadow: what the template has set, or else a child of the usual name.</summary>
    public SceneObject? shadow;

    protected override void OnCreated()
    {
        Figure = SceneObject.GetInChildren<FigureRenderer>();
        shadow ??= Util.SearchChild(Transform, "Pr_Shadow_01");
    }

    /// <summary>As which it is seen; none where nobody looks.</summary>
    public FigureRenderer? Figure { get; private set; }

    /// <summary>As whom it takes part in a fight.</summary>
    public Actor Actor => field ??= SceneObject.GetOrAdd<Actor>();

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
    public void Flash()
    {
        if (Figure is { } figure)
            figure.Flash = 1f;
    }

    /// <summary>Somebody's magic strikes it. Of what goes on by itself, like a cloud of poison, one sees only what is great.</summary>
    public void Suffer(DamagePackage hit, bool isGreat)
    {
        // A shot of his has flown already.
        var isThrown = hit.source.currentState == UnitState.Conjure && hit.parentT == hit.source.transform;
        if (isThrown || isGreat)
            Show(hit, isThrown);
    }

    /// <summary>A commander's shot strikes it.</summary>
    public void BeShot(DamagePackage hit)
    {
        if (BattleManager.Instance.GetProtagonist(hit.source.camp).OrNull()?.theUnit == hit.source)
            Show(hit, isThrown: false);
    }

    /// <summary>Of a hail of blows one sees a few.</summary>
    void Show(DamagePackage hit, bool isThrown)
    {
        const float pause = 0.4f;
        if (hit.source.modelPoints is { } by && Actor.Blow is null or { Age: > pause })
            Actor.Blow = new Blow(by.Actor, hit.property, isThrown);
    }

    /// <summary>Where a socket is on the picture, however tall that draws him: what the HUD hangs on it follows.</summary>
    public Vector3 Seen(SocketName name)
    {
        var (foot, top) = (Transform.Position, tFx_Top.Position.Y - Transform.Position.Y);
        return foot + (GetSocket(name).Position - foot) * (top > 0f ? Actor.Tall / top : Actor.Stature) + Actor.Aside;
    }

    /// <summary>Above what most wear on their heads.</summary>
    public Vector3 OverHat => Vector3.Lerp(Seen(SocketName.Root), Seen(SocketName.Top), 1.5f);

    /// <summary>Below all that it stands on.</summary>
    public Vector3 UnderFeet => Vector3.Lerp(Seen(SocketName.Root), Seen(SocketName.Top), -0.16f);

    /// <summary>As what it takes part, for the player or against him; null for neither.</summary>
    public void StandAs(Part part, bool? isOurs = null, bool isToTap = false) =>
        (Actor.Part, Actor.Side, Actor.IsToTap) = (part, isOurs switch { true => Side.Own, false => Side.Foe, null => Side.None }, isToTap);

    /// <summary>As somebody of content/Figures; null for as himself.</summary>
    public void DressUp(string? figure)
    {
        if (Figure is { } own)
            own.Costume = figure;
    }

    /// <summary>Falls to pieces, if there is a window to see it.</summary>
    public void Break() => SetBroken(true);

    public void Mend() => SetBroken(false);

    void SetBroken(bool isBroken)
    {
        if (Figure is { } figure)
            figure.IsBroken = isBroken;
    }

    /// <summary>What it goes back to. An outline of -1 leaves the figure's own.</summary>
    public void SetDefaultProperty(Vector4 color, Vector4 outlineColor, float brightness, float outline) =>
        (this.color, this.outlineColor, light, this.brightness, this.outline) = (color, outlineColor, null, brightness, outline);

    /// <summary>Another colour from now on, and light around it; without any it has its own line, by which one knows an elite.</summary>
    public void Tint(Vector4 color, Vector4? light, float outline)
    {
        (this.color, this.light, this.outline) = (color, light, outline);
        SetPropertyBlock();
    }

    public void SetPropertyBlock()
    {
        SetPropertyBlock(color, brightness, outline);
        Figure?.Properties.Set(ShaderManager.OutlineColorID, light ?? outlineColor);
    }

    public void SetPropertyBlock(Vector4 color, float brightness, float outline)
    {
        if (Figure?.Properties is not { } properties)
            return;
        properties.Set(ShaderManager.ColorID, color);
        properties.Set(ShaderManager.BrightnessID, brightness);
        if (outline != -1f)
            properties.Set(ShaderManager.OutlineID, outline);
    }

    public void SetPropertyBlockColorAlpha(float alpha) => SetAlpha(ShaderManager.ColorID, Vector4.One, alpha);
    public void SetPropertyBlockOutlineColorAlpha(float alpha) => SetAlpha(ShaderManager.OutlineColorID, outlineColor, alpha);

    public void SetPropertyBlockBrightness(float brightness) => Figure?.Properties.Set(ShaderManager.BrightnessID, brightness);

    /// <summary>A dying body turns pale and bright: 0 to 1.</summary>
    public void SetFade(float progress)
    {
        SetPropertyBlockColorAlpha(1f - 0.4f * progress);
        SetPropertyBlockOutlineColorAlpha(1f - 0.4f * progress);
        SetPropertyBlockBrightness(1f + progress);
    }

    void SetAlpha(int property, Vector4 unset, float alpha) =>
        Figure?.Properties.Set(property, (Figure.Properties.Get(property) ?? unset) with { W = alpha });
}
