namespace Quillmark;

/// <summary>
/// A bundle of effects on one unit for a time: the scripts define it, skills adjust it, the unit's <see cref="BuffManager"/> keeps it. Each
/// effect becomes a handler on the unit's events, so that stats and hits need to know nothing of buffs.
/// </summary>
public sealed class SingleBuff
{
    public const string E_Remove = "Remove";

    /// <summary>A duration without end, and the id of no buff.</summary>
    public const int Endless = -1, None = -1;

    BattleEvent? bus;

    public int buffID;
    public string buffName;
    public List<SingleBuffEffect> effects = [];

    /// <summary>Pairs of effect indices (follower, leader): the follower is switched off and on with the leader.</summary>
    public List<(int, int)> effectLinks = [];
    public BuffTag tag;

    /// <summary>Number of layers, which multiplies the values.</summary>
    public int layer = 1;
    public int maxLayer = -1;

    /// <summary>Id of the buff that replaces this one when its layers are full.</summary>
    public int transferBuffID;
    public float duration;
    public bool canBeDispel;

    /// <summary>Whether the buff never expires and never gains layers.</summary>
    public bool isConstant;

    /// <summary>Chance that a negative buff takes hold, before the wills are compared.</summary>
    public double attachRate = 1;
    public List<ParticleNodeData> pnDatas = [];

    /// <summary>The unit to which the buff's effects are credited.</summary>
    public BattleUnit? source;

    /// <summary>Slot of the card that gave the buff, or -1.</summary>
    public int sourceMagicIndex = -1;

    /// <summary>The player's card that gave the buff. Its picture is shown over the target.</summary>
    public Card? card;
    public BattleUnit? target;
    public float accTime;

    /// <summary>Particles that are shown on the target while the buff lasts.</summary>
    public readonly List<Particle> particles = [];

    /// <summary>Raises <see cref="Ev.Remove"/> when the buff ends.</summary>
    public BattleEvent events => bus ??= new BattleEvent();

    // Creates a buff from the scripts' definition; a missing one is reported once and is null. Scripts don't see the overloads where a
    // whole number would be the layers: from them it means seconds.

    public static SingleBuff? Get(int id, BattleUnit? source)
    {
        var buff = BattleScripts.GetSingleBuff(id, source);
        if (buff == null)
            Scripts.Report($"There is no buff {id}");
        return buff;
    }

    public static SingleBuff? Get(int id, BattleUnit? source, float duration) => Get(id, source, null, duration, null);
    public static SingleBuff? Get(int id, BattleUnit? source, double[] effectValues) => Get(id, source, null, null, effectValues);
    public static SingleBuff? Get(int id, BattleUnit? source, float duration, double[] effectValues) =>
        Get(id, source, null, duration, effectValues);
    [ScriptHidden]
    public static SingleBuff? Get(int id, BattleUnit? source, int layer) => Get(id, source, layer, null, null);
    public static SingleBuff? Get(int id, BattleUnit? source, int layer, float duration) => Get(id, source, (int?)layer, duration, null);
    [ScriptHidden]
    public static SingleBuff? Get(int id, BattleUnit? source, int layer, double[] effectValues) =>
        Get(id, source, layer, null, effectValues);
    public static SingleBuff? Get(int id, BattleUnit? source, int layer, float duration, double[] effectValues) =>
        Get(id, source, (int?)layer, duration, effectValues);

    public static SingleBuff? Get(int id, Card source) => Get(id, source, null, null, null);
    public static SingleBuff? Get(int id, Card source, float duration) => Get(id, source, null, duration, null);
    public static SingleBuff? Get(int id, Card source, double[] effectValues) => Get(id, source, null, null, effectValues);
    public static SingleBuff? Get(int id, Card source, float duration, double[] effectValues) =>
        Get(id, source, null, duration, effectValues);
    [ScriptHidden]
    public static SingleBuff? Get(int id, Card source, int layer) => Get(id, source, layer, null, null);
    public static SingleBuff? Get(int id, Card source, int layer, float duration) => Get(id, source, (int?)layer, duration, null);
    [ScriptHidden]
    public static SingleBuff? Get(int id, Card source, int layer, double[] effectValues) => Get(id, source, layer, null, effectValues);
    public static SingleBuff? Get(int id, Card source, int layer, float duration, double[] effectValues) =>
        Get(id, source, (int?)layer, duration, effectValues);

    // Setters that can be chained: Buff(37).Layers(2).For(4).Worth(0.3)

    public SingleBuff Layers(int count)
    {
        SetLayer(count);
        return this;
    }

    /// <summary>Credits the buff to another unit.</summary>
    public SingleBuff From(BattleUnit unit)
    {
        source = unit;
        return this;
    }

    public SingleBuff For(float seconds)
    {
        duration = seconds;
        return this;
    }

    /// <summary>Sets the values of the effects, in their order.</summary>
    public SingleBuff Worth(params ReadOnlySpan<double> values)
    {
        for (var i = 0; i < values.Length; i++)
            SetEffectValue(i, values[i]);
        return this;
    }

    /// <summary>Adds a handler that answers while the buff lasts.</summary>
    public SingleBuff With<T>(Event<T> e, T handler) where T : Delegate
    {
        AddEffect(e.Name, e.Wrap(handler));
        return this;
    }

    /// <summary>Sets the number of layers, at most maxLayer; -1 for the maximum.</summary>
    public void SetLayer(int layer)
    {
        if (layer == -1 || maxLayer != -1 && layer > maxLayer)
            layer = maxLayer;
        this.layer = layer == -1 ? 1 : layer;
        foreach (var effect in effects)
            effect.FillShield(true);
    }

    public void SetEffectValue(int effectIndex, double value)
    {
        if (effectIndex < 0 || effectIndex >= effects.Count)
            return;
        effects[effectIndex].value1 = value;
        effects[effectIndex].FillShield(true);
    }

    /// <summary>
    /// Adds the layers of another buff of the same kind. Returns true when this one is full and another buff replaces it. Shields are
    /// refilled without the source's bonus on healing, which counts only for new shields.
    /// </summary>
    public bool OverlaySingleBuff(SingleBuff buff)
    {
        layer += buff.layer;
        var isFull = maxLayer != -1 && layer >= maxLayer;
        if (isFull)
            layer = maxLayer;
        accTime = 0f;
        duration = Math.Max(duration, buff.duration);
        foreach (var effect in effects)
        {
            effect.LoseEffect = false;
            effect.FillShield(false);
        }
        return isFull && transferBuffID != None;
    }

    public void SetGetterShieldMultiper(double multiper)
    {
        foreach (var effect in effects)
            if (effect is { IsShield: true, LoseEffect: false })
                effect.remainShield *= multiper;
    }

    /// <summary>Makes the shields lose an amount per second, or a share of their current value.</summary>
    public void SetReduceShield(bool pct, double value)
    {
        foreach (var effect in effects)
            if (effect.IsShield)
                effect.reduceShield = pct ? effect.remainShield * value : value;
    }

    /// <summary>Adds an effect with a handler of its own.</summary>
    public void AddEffect(string eventName, IBattleEventSystem eventSystem) =>
        effects.Add(new SingleBuffEffect(this, eventName, 0, 0, 0) { battleEvent = eventSystem });

    public void Attach(BattleUnit unit)
    {
        target = unit;
        foreach (var effect in effects)
            effect.Attach();
        if (unit.modelPoints is not { } model)
            return;
        foreach (var data in pnDatas)
            if (BattleCore.ShowParticle(data.particleName, model, data.attachNode, 0f) is { } particle)
                particles.Add(particle);
        if (card == null || unit == BattleManager.Instance.wall)
            return;
        var sign = BattleCore.ShowParticle("Buff_card", model, SocketName.Root, 0f);
        sign.Belong(to: null, card.property, isHostile: false, isPlayers: true);
        sign.Sign = $"card:{card.id}";
        particles.Add(sign);
    }

    public void DestroySelf()
    {
        if (target == null)
            return;
        bus?.Raise(Ev.Remove, this);
        foreach (var effect in effects)
            effect.Detach();
        target = null;
        foreach (var particle in particles)
            particle.Delete();
        particles.Clear();
    }

    /// <summary>Returns how much damage the shields absorb when they are new and have so many layers.</summary>
    internal double ShieldOf(int layers) => effects.Sum(effect => effect.IsShield ? effect.value1 * layers : 0);

    /// <summary>Returns how much damage the shields still absorb.</summary>
    internal double ShieldLeft()
    {
        var sum = 0.0;
        foreach (var effect in effects)
            if (effect is { IsShield: true, LoseEffect: false })
                sum += effect.remainShield;
        return sum;
    }

    static SingleBuff? Get(int id, BattleUnit? source, int? layer, float? duration, double[]? effectValues)
    {
        if (Get(id, source) is not { } buff)
            return null;
        if (layer is { } layers)
            buff.SetLayer(layers);
        buff.duration = duration ?? buff.duration;
        for (var i = 0; i < effectValues?.Length; i++)
            buff.SetEffectValue(i, effectValues[i]);
        return buff;
    }

    static SingleBuff? Get(int id, Card source, int? layer, float? duration, double[]? effectValues)
    {
        if (Get(id, source.master?.theUnit, layer, duration, effectValues) is not { } buff)
            return null;
        buff.sourceMagicIndex = source.slotIndex;
        return buff;
    }
}

/// <summary>One effect of a buff, named after the event that it answers.</summary>
public sealed partial class SingleBuffEffect(SingleBuff buff, string effect, double value1, double value2, double value3)
{
    public const string Shield = "Shield", DOTNum = "DOTNum", DOTPct = "DOTPct", ROTNum = "ROTNum", ROTPct = "ROTPct";

    public SingleBuff buff = buff;
    public string effect = effect;

    /// <summary>Values per layer. For damage over time value2 is the damage type.</summary>
    public double value1 = value1, value2 = value2, value3 = value3;
    public float accTimeForXOT;

    /// <summary>What a shield still holds, and what it loses per second.</summary>
    public double remainShield, reduceShield;
    public IBattleEventSystem? battleEvent;

    bool loseEffect;

    /// <summary>Whether the effect is switched off. Effects linked to it follow.</summary>
    public bool LoseEffect
    {
        get => loseEffect;
        set
        {
            if (loseEffect == value)
                return;
            loseEffect = value;
            foreach (var (follower, leader) in buff.effectLinks)
                if (follower < buff.effects.Count && leader < buff.effects.Count && buff.effects[leader] == this)
                    buff.effects[follower].LoseEffect = value;
        }
    }

    public bool IsShield => effect == Shield;

    /// <summary>Whether the effect acts once a second.</summary>
    internal bool IsOverTime => effect is Shield or DOTNum or DOTPct or ROTNum or ROTPct;

    /// <summary>
    /// Whether the effect needs no event: the first four act by themselves, a mark does nothing, and a num is read by the skill that set
    /// it.
    /// </summary>
    internal static bool IsRead(string effect) => effect is DOTNum or DOTPct or ROTNum or ROTPct or "mark" or "num";

    public double GetValue() => loseEffect ? 0 : IsShield ? remainShield : value1 * buff.layer;

    public void Attach()
    {
        battleEvent ??= Ev.HandlerOf(this);
        buff.target!.events.Add(effect, battleEvent);
    }

    public void Detach() => buff.target!.events.Remove(effect, battleEvent);

    internal void FillShield(bool bySource)
    {
        if (IsShield)
            remainShield = value1 * buff.layer * (bySource ? 1 + (buff.source?.CureMultiper ?? 0) : 1);
    }
}

/// <summary>A particle that a buff shows, and where.</summary>
public sealed class ParticleNodeData(string particleName, SocketName attachNode)
{
    public string particleName = particleName;
    public SocketName attachNode = attachNode;
}
