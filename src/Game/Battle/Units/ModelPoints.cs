namespace Quillmark;

/// <summary>A model's sockets for particles, and the appearance of its figure.</summary>
public sealed class ModelPoints : Component
{
    readonly Dictionary<string, Transform> sockets = [];
    readonly List<Particle> particles = [];
    Vector4 color = Vector4.One, outlineColor = new(0f, 0f, 0f, 1f);
    Vector4? light;
    float brightness = 1f, outline = -1f;

    /// <summary>The shadow: set by the template, or else the child with the usual name.</summary>
    public SceneObject? shadow;

    protected override void OnCreated()
    {
        Figure = SceneObject.GetInChildren<FigureRenderer>();
        shadow ??= Util.SearchChild(Transform, "Pr_Shadow_01");
    }

    /// <summary>The figure that is drawn; null when the battle isn't shown.</summary>
    public FigureRenderer? Figure { get; private set; }

    /// <summary>The role in which the unit is drawn in a fight.</summary>
    public Actor Actor => field ??= SceneObject.GetOrAdd<Actor>();

    /// <summary>Resets the model for a new unit.</summary>
    public void Init()
    {
        particles.Clear();
        Mend();
        DressUp(null);
    }

    /// <summary>Returns a socket, or the model's own transform when there is no such socket.</summary>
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
        // Most particles end long before the model goes.
        particles.RemoveAll(static known => known.deleteTrigger);
        particles.Add(particle);
    }

    /// <summary>Adds a particle by its scene object; for scripts.</summary>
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

    /// <summary>Lights up the whole figure for a moment.</summary>
    public void Flash()
    {
        if (Figure is { } figure)
            figure.Flash = 1f;
    }

    /// <summary>
    /// Shows a hit by magic. A hit that isn't part of the attacker's current cast, such as a poison cloud's, is shown only if it is great.
    /// </summary>
    public void Suffer(DamagePackage hit, bool isGreat)
    {
        // A projectile has already been shown flying: only a direct hit is drawn as thrown.
        var isThrown = hit.source.currentState == UnitState.Conjure && hit.parentT == hit.source.transform;
        if (isThrown || isGreat)
            Show(hit, isThrown);
    }

    /// <summary>Shows a hit by a commander's shot.</summary>
    public void BeShot(DamagePackage hit)
    {
        if (BattleManager.Instance.GetProtagonist(hit.source.camp).OrNull()?.theUnit == hit.source)
            Show(hit, isThrown: false);
    }

    /// <summary>Shows a hit, unless another one was shown just before.</summary>
    void Show(DamagePackage hit, bool isThrown)
    {
        const float pause = 0.4f;
        if (hit.source.modelPoints is { } by && Actor.Blow is null or { Age: > pause })
            Actor.Blow = new Blow(by.Actor, hit.property, isThrown);
    }

    /// <summary>Returns where a socket is on the drawn figure, whatever size that has. The HUD places its labels there.</summary>
    public Vector3 Seen(SocketName name)
    {
        var (foot, top) = (Transform.Position, tFx_Top.Position.Y - Transform.Position.Y);
        return foot + (GetSocket(name).Position - foot) * (top > 0f ? Actor.Tall / top : Actor.Stature) + Actor.Aside;
    }

    /// <summary>A point above the figure's hat.</summary>
    public Vector3 OverHat => Along(1.5f);

    /// <summary>A point below the figure's feet and what it stands on.</summary>
    public Vector3 UnderFeet => Along(-0.16f);

    /// <summary>Returns a point on the way from the feet to the head, wherever the figure flies.</summary>
    Vector3 Along(float share) => Vector3.Lerp(Seen(SocketName.Root), Seen(SocketName.Top), share) + Vector3.UnitY * Actor.Air;

    /// <summary>Sets the role: its part, its side (true for the player's, null for none), and whether the player shall tap it.</summary>
    public void StandAs(Part part, bool? isOurs = null, bool isToTap = false) =>
        (Actor.Part, Actor.Side, Actor.IsToTap) = (part, isOurs switch { true => Side.Own, false => Side.Foe, null => Side.None }, isToTap);

    /// <summary>Draws the unit as another figure of content/Figures; null for its own.</summary>
    public void DressUp(string? figure)
    {
        if (Figure is { } own)
            own.Costume = figure;
    }

    /// <summary>Breaks the figure to pieces, if it is shown.</summary>
    public void Break() => SetBroken(true);

    public void Mend() => SetBroken(false);

    void SetBroken(bool isBroken)
    {
        if (Figure is { } figure)
            figure.IsBroken = isBroken;
    }

    /// <summary>Sets the colours to which the figure returns. An outline of -1 leaves the figure's own.</summary>
    public void SetDefaultProperty(Vector4 color, Vector4 outlineColor, float brightness, float outline) =>
        (this.color, this.outlineColor, light, this.brightness, this.outline) = (color, outlineColor, null, brightness, outline);

    /// <summary>Sets a new colour and a light around the figure. Without a light it has its normal outline, which marks elites.</summary>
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

    /// <summary>Makes a dying body pale and bright. Progress goes from 0 to 1.</summary>
    public void SetFade(float progress)
    {
        SetPropertyBlockColorAlpha(1f - 0.4f * progress);
        SetPropertyBlockOutlineColorAlpha(1f - 0.4f * progress);
        SetPropertyBlockBrightness(1f + progress);
    }

    void SetAlpha(int property, Vector4 unset, float alpha) =>
        Figure?.Properties.Set(property, (Figure.Properties.Get(property) ?? unset) with { W = alpha });
}
