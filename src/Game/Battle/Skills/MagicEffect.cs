namespace Quillmark;

/// <summary>
/// What a commander's card, its passive part or a piece of equipment does. Cards have a place and a shape, triggers a target.
/// </summary>
public abstract class MagicEffect : SMEffect
{
    /// <summary>Particles are drawn for an area of this size.</summary>
    const float UsualRadius = 4f;

    /// <summary>What a script shows until its effect ends.</summary>
    public List<SceneObject>? particles;
    public Card? magic;
    public PassiveCard? passiveMagic;
    public EquipTriggerData? trigger;
    public Vector3 thePos;

    /// <summary>Whom a trigger's shot has hit.</summary>
    public BattleUnit? theTarget;
    public int theCamp;
    public double magicPower, value1, value2, value3;
    public float effectRadius;
    public MarkerType markerType;
    public Protagonist master;

    protected override BattleUnit Self => master.theUnit;

    /// <summary>Only the player has cards, but in a duel the rival's gun has magic, too.</summary>
    protected override int Side => trigger != null ? Self.camp : theCamp;
    protected override bool IsByHand => magic != null;
    protected override int Element => magic?.property ?? base.Element;

    protected BattleUnit Wall => master.wall;

    public void Init(int camp, Vector3 pos, Card magic)
    {
        this.magic = magic;
        Take(camp, pos, magic);
    }

    public void Init(int camp, Vector3 pos, PassiveCard magic)
    {
        passiveMagic = magic;
        Take(camp, pos, magic);
    }

    public void Init(int camp, BattleUnit? target, EquipTriggerData data, Protagonist protagonist)
    {
        (theCamp, theTarget, trigger, master) = (camp, target, data, protagonist);
        (id, damageTag, effectRadius) = (data.id, data.damageTag, data.markerradius);
        (value1, value2, value3) = (data.value1, data.value2, data.value3);
        magicPower = Self.MagicPower;
    }

    /// <summary>The card in the commander's hand, of which the effect has a copy.</summary>
    protected Card? InHand => magic != null && magic.slotIndex < master.magicCards.Count ? master.magicCards[magic.slotIndex] : null;

    /// <summary>In the hand, or behind the card there.</summary>
    protected int Place => magic?.slotIndex ?? passiveMagic?.slotIndex ?? -1;

    /// <summary>Where the player pointed, seen from a place.</summary>
    protected Vector3 Aim(Vector3 from) => (thePos - from) with { Y = 0f };

    /// <summary>Whether the player has laid a card there.</summary>
    public bool Covers(BattleUnit unit) => IsByHand && markerType != MarkerType.None
        && Battle.IsInMarker(unit, thePos, effectRadius, markerType, Wall.position, 100f);

    /// <summary>Those under the card's marker.</summary>
    protected Targets Marked(Targets targets, float length = 100f) =>
        targets.InMarker(markerType, thePos, effectRadius, length, Battle.wall?.transform.position);

    /// <summary>
    /// At the tap, as large as the card's area, which it shows on the ground: a strike as long as its look says, what lasts until it ends.
    /// Most endless ones know from value 3 when that will be.
    /// </summary>
    protected Particle ShowArea(string particle, float lasts = 0f)
    {
        var shown = Show(particle, thePos, seconds: lasts == 0f ? UsualTime : lasts);
        if (markerType == MarkerType.Circle)
            shown.gameObject.Transform.LocalScale = new Vector3(Math.Max(1f, effectRadius / UsualRadius));
        return shown.Over(Marked(Enemies).Area, lasts < 0f && value3 > 1 ? (float)value3 : lasts);
    }

    /// <summary>Over the whole ground that a rule reaches, wherever the tap was; times as above.</summary>
    protected Particle ShowOver(Targets targets, string particle, float lasts = 0f) => ShowOver(targets.Area, particle, lasts);

    protected Particle ShowOver(Area area, string particle, float lasts = 0f) =>
        Show(particle, area.Place, Space.LookRotation(area.Ahead), lasts == 0f ? UsualTime : lasts).Over(area, lasts);

    /// <summary>At the foot of the wall, all along it.</summary>
    protected Particle ShowAtWall(string particle, float lasts = 0f) =>
        ShowOver(Area.Band(Wall.position with { Y = 0f }, Wall.transform.forward, 13.4f, 5f), particle, lasts);

    /// <summary>A hit with so many times the magic's own power.</summary>
    protected double Hit(BattleUnit unit, double factor, DamageType? type = null, SingleBuff? with = null) =>
        HitFor(unit, factor * magicPower, type, with);

    protected double HitFor(BattleUnit unit, double amount, DamageType? type = null, SingleBuff? with = null) =>
        Strike(unit, 0, plus: amount, type, with);

    protected override void Heal(BattleUnit to, double amount) => BattleCore.HandlePackage(to, new RecoverPackage(Self, amount, magic));

    /// <summary>Something that flies from the commander along the tap, over the whole field.</summary>
    protected Projectile Launch(string particle, float speed)
    {
        var from = Self.position with { Y = 3f };
        var flight = BattleCore.CreateProjectile(AppConst.ParticlePrefabPath + particle, from,
            Space.LookRotation((thePos - from) with { Y = 0f }), Vector3.One);
        if (!GameData.onlyLogic)
            foreach (var system in flight.gameObject.GetAllInChildren<ParticleSystem>())
                (system.Element, system.IsPlayers) = (Element, IsPlayers);
        flight.Init(BattleCore.GetTargetPosByTwoPoint(from, thePos), speed, false, null);
        return flight;
    }

    /// <summary>Toward the tap and around it, by so much a second; asked for every third tick.</summary>
    protected void Drag(BattleUnit unit, float distance) =>
        Push(unit, Space.Rotate(Space.AngleAxis(-45f, Vector3.UnitY), (thePos - unit.position) with { Y = 0f }), distance * 0.1f, 0.12f);

    /// <summary>All of a kind that still work, oldest first.</summary>
    protected static List<T> InBattle<T>() where T : MagicEffect =>
        [.. Battle.smEffectList.OfType<T>().Where(static effect => !effect.removeTrigger)];

    /// <summary>Pays the card's cost as often as the mana allows. Answers how often.</summary>
    protected int PayAgain(int most = int.MaxValue)
    {
        if (magic is not { Cost: > 0 } card)
            return 0;
        var times = Math.Min(most, (int)(master.mana / card.Cost));
        master.RecoverMana(false, -card.Cost * times, card);
        return times;
    }

    /// <summary>A share of the card's cost. What works by itself has cost nothing.</summary>
    protected void Refund(double share)
    {
        if (magic != null)
            master.RecoverMana(false, share * magic.Cost, magic);
    }

    /// <summary>So many uses of other cards have to come first. What works by itself keeps its own time.</summary>
    protected void SealCard(int count)
    {
        if (magic != null)
            master.SealMagicCard(magic.slotIndex, count);
    }

    /// <summary>For the rest of the battle.</summary>
    protected void MakeDearer(double percent)
    {
        if (InHand is { } card)
            card.cost *= 1 + percent / 100;
    }

    /// <summary>For buffs: who should fall keeps one hit point.</summary>
    protected static void Survive(DamagePackage hit, DefensePackage guard, double amount)
    {
        if (guard.Unit.deathTrigger)
            (guard.Unit.deathTrigger, guard.Unit.HP) = (false, 1);
    }

    /// <summary>Strengthens the next card, whenever it comes.</summary>
    protected void OnNextCard(Action<MagicEffect> change)
    {
        IBattleEventSystem? hook = null;
        hook = Battle.events.On(Ev.UseMagic, next =>
        {
            Battle.events.Off(Ev.UseMagic, hook);
            change(next);
        });
    }

    /// <summary>Spends mana above 100 on further layers of a buff that the commander gets. Answers how many.</summary>
    protected int BuyLayers(int buffId)
    {
        if (magic is not { Cost: > 0 } card || Buff(buffId).maxLayer is not (> 0 and var most))
            return 0;
        var room = Math.Max(0, most - (Self.GetBuffById(buffId)?.layer ?? 0) - 1);
        var layers = Math.Min(room, (int)(Math.Max(0, master.mana - 100) / card.Cost));
        if (layers > 0)
            master.RecoverMana(false, -card.Cost * layers, card);
        return layers;
    }

    /// <summary>A card's buff shows on the card.</summary>
    protected override SingleBuff Buff(int buffId)
    {
        var buff = base.Buff(buffId);
        buff.sourceMagicIndex = magic?.slotIndex ?? -1;
        buff.card = IsPlayers ? magic : null;
        return buff;
    }

    /// <summary>One that the commander gives himself: it shows on no card.</summary>
    protected SingleBuff CommanderBuff(int buffId) => base.Buff(buffId);

    protected override DamagePackage HitOf(double factor, double plus) =>
        magic != null ? new DamagePackage(Self, factor, plus, this) : new DamagePackage(Self, factor, plus, damageTag);

    void Take(int camp, Vector3 pos, CardBase card)
    {
        (theCamp, thePos, master) = (camp, pos, card.master!);
        (id, damageTag, effectRadius, markerType) = (card.id, card.damageTag, card.markerRadius, card.markerType);
        (value1, value2, value3) = (card.value1, card.value2, card.value3);
        magicPower = Self.MagicPower + card.magicPower;
    }
}
