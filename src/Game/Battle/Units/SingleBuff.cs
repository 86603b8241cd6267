namespace Quillmark;

/// <summary>
/// A bundle of effects on one unit for a time: the scripts define it, skills adjust it, the unit's <see cref="BuffManager"/> keeps it. Each
/// effect becomes a handler on the unit's bus, so that stats and hits know of buffs without knowing buffs.
/// </summary>
public sealed class SingleBuff
{
    public const string E_Remove = "Remove";

    /// <summary>A duration without end, and no buff to follow.</summary>
    public const int Endless = -1, None = -1;

    BattleEvent? bus;

    public int buffID;
    public string buffName;
    public List<SingleBuffEffect> effects = [];

    /// <summary>(follower, leader): the first is switched off and on with the second.</summary>
    public List<(int, int)> effectLinks = [];
    public BuffTag tag;

    /// <summary>Multiplies the values.</summary>
    public int layer = 1;
    public int maxLayer = -1;

    /// <summary>Takes its place when the layers are full.</summary>
    public int transferBuffID;
    public float duration;
    public bool canBeDispel;

    /// <summary>Never ages, never grows, never leaves by itself.</summary>
    public bool isConstant;

    /// <summary>How likely a negative buff takes hold, before wills are compared.</summary>
    public double attachRate = 1;
    public List<ParticleNodeData> pnDatas = [];

    /// <summary>Who gets the credit.</summary>
    public BattleUnit? source;

    /// <summary>Place of the card that gave it, or -1.</summary>
    public int sourceMagicIndex = -1;

    /// <summary>The player's card, whose picture is seen over whoever has it, as beside the time that is left.</summary>
    public Card? card;
    public BattleUnit? target;
    public float accTime;

    /// <summary>What is shown on the target as long as the buff lasts.</summary>
    public readonly List<Particle> particles = [];

    /// <summary>Hears of the buff's end.</summary>
    public BattleEvent events => bus ??= new BattleEvent();

    // New ones, from the scripts' definitions. A missing one is reported once and is null. Scripts can't tell a whole number of seconds from layers: they mean
    // seconds.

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

    // In one breath: Buff(37).Layers(2).For(4).Worth(0.3)

    public SingleBuff Layers(int count)
    {
        SetLayer(count);
        return this;
    }

    /// <summary>As if somebody else had given it.</summary>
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

    /// <summary>Values of its effects, in their order.</summary>
    public SingleBuff Worth(params ReadOnlySpan<double> values)
    {
        for (var i = 0; i < values.Length; i++)
            SetEffectValue(i, values[i]);
        return this;
    }

    /// <summary>An answer of the skill's own, for as long as the buff lasts.</summary>
    public SingleBuff With<T>(Event<T> e, T handler) where T : Delegate
    {
        AddEffect(e.Name, e.Wrap(handler));
        return this;
    }

    /// <summary>Never more than it can have; -1 for as many.</summary>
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
    /// Adds another of its kind. True when it is full and another buff follows. Its shields are filled plainly: the giver's bonus on healing counts
    /// for a new shield, not for one that is only kept up.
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

    /// <summary>Its shields melt by so much per second, or by a share of themselves.</summary>
    public void SetReduceShield(bool pct, double value)
    {
        foreach (var effect in effects)
            if (effect.IsShield)
                effect.reduceShield = pct ? effect.remainShield * value : value;
    }

    /// <summary>An effect with a handler of the skill's own.</summary>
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

    /// <summary>What its shields still hold.</summary>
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

/// <summary>One thing that a buff does; its name is the event that it answers.</summary>
public sealed partial class SingleBuffEffect(SingleBuff buff, string effect, double value1, double value2, double value3)
{
    public const string Shield = "Shield", DOTNum = "DOTNum", DOTPct = "DOTPct", ROTNum = "ROTNum", ROTPct = "ROTPct";

    public SingleBuff buff = buff;
    public string effect = effect;

    /// <summary>Per layer. For damage over time the second is its type.</summary>
    public double value1 = value1, value2 = value2, value3 = value3;
    public float accTimeForXOT;

    /// <summary>What a shield still holds, and what it loses per second.</summary>
    public double remainShield, reduceShield;
    public IBattleEventSystem? battleEvent;

    bool loseEffect;

    /// <summary>Switched off; those linked to it follow.</summary>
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

    /// <summary>Acts once a second.</summary>
    internal bool IsOverTime => effect is Shield or DOTNum or DOTPct or ROTNum or ROTPct;

    /// <summary>No event answers to these: the first four act by themselves, a mark is only there, a num is read by the skill that wrote it.</summary>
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
