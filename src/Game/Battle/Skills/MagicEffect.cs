namespace Quillmark;

/// <summary>
/// The effect of a commander's card, of its passive part, or of equipment (a trigger). Cards have a place and a shape, triggers a target.
/// </summary>
public abstract class MagicEffect : SMEffect
{
    /// <summary>The area radius for which particles are made. For other areas they are scaled.</summary>
    const float UsualRadius = 4f;

    /// <summary>Objects that a script shows until its effect ends.</summary>
    public List<SceneObject>? particles;
    public Card? magic;
    public PassiveCard? passiveMagic;
    public EquipTriggerData? trigger;
    public Vector3 thePos;

    /// <summary>The unit that the trigger's shot has hit, if any.</summary>
    public BattleUnit? theTarget;
    public int theCamp;
    public double magicPower, value1, value2, value3;
    public float effectRadius;
    public MarkerType markerType;
    public Protagonist master;

    protected override BattleUnit Self => master.theUnit;

    /// <summary>Cards are always the player's; in a duel the rival's gun has triggers, too.</summary>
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

    /// <summary>The card in the commander's hand; <see cref="magic"/> is a copy of it.</summary>
    protected Card? InHand => magic != null && magic.slotIndex < master.magicCards.Count ? master.magicCards[magic.slotIndex] : null;

    /// <summary>The slot in the commander's hand; -1 for triggers.</summary>
    protected int Place => magic?.slotIndex ?? passiveMagic?.slotIndex ?? -1;

    /// <summary>Returns the way from a place to the tapped point.</summary>
    protected Vector3 Aim(Vector3 from) => (thePos - from) with { Y = 0f };

    /// <summary>Whether the card's marker covers the unit.</summary>
    public bool Covers(BattleUnit unit) => IsByHand && markerType != MarkerType.None
        && Battle.IsInMarker(unit, thePos, effectRadius, markerType, Wall.position, 100f);

    /// <summary>Limits the targets to those under the card's marker.</summary>
    protected Targets Marked(Targets targets, float length = 100f) =>
        targets.InMarker(markerType, thePos, effectRadius, length, Battle.wall?.transform.position);

    /// <summary>
    /// Shows a particle over the card's area at the tapped point. By default it lasts as long as its look says; an endless one is shown for
    /// value 3 seconds, if the card has that.
    /// </summary>
    protected Particle ShowArea(string particle, float lasts = 0f)
    {
        var shown = Show(particle, thePos, seconds: lasts == 0f ? UsualTime : lasts);
        if (markerType == MarkerType.Circle)
            shown.gameObject.Transform.LocalScale = new Vector3(Math.Max(1f, effectRadius / UsualRadius));
        return shown.Over(Marked(Enemies).Area, lasts < 0f && value3 > 1 ? (float)value3 : lasts);
    }

    /// <summary>Shows a particle over the targets' whole area, wherever the player tapped.</summary>
    protected Particle ShowOver(Targets targets, string particle, float lasts = 0f) => ShowOver(targets.Area, particle, lasts);

    protected Particle ShowOver(Area area, string particle, float lasts = 0f) =>
        Show(particle, area.Place, Space.LookRotation(area.Ahead), lasts == 0f ? UsualTime : lasts).Over(area, lasts);

    /// <summary>Shows a particle at the foot of the wall, all along it.</summary>
    protected Particle ShowAtWall(string particle, float lasts = 0f) =>
        ShowOver(Area.Band(Wall.position with { Y = 0f }, Wall.transform.forward, 13.4f, 5f), particle, lasts);

    /// <summary>Gives the wall a shield, and shows a particle there until the shield ends, is broken or is washed off.</summary>
    protected void ShieldWall(SingleBuff shield, string particle)
    {
        // If the wall has such a shield already, perhaps from another card, that one is renewed at its own strength and keeps its
        // particles. One so weak that it would swallow the new one has to go.
        if (Wall.GetBuffById(shield.buffID) is { } weak && weak.ShieldOf(weak.layer + shield.layer) < shield.ShieldOf(shield.layer))
            Wall.RemoveBuff(weak);
        Give(Wall, shield);
        if (Wall.GetBuffById(shield.buffID) is { } held && !held.particles.Exists(shown => shown.name.Contains(particle)))
            held.particles.Add(ShowAtWall(particle, Endless));
    }

    /// <summary>Hits a unit with a multiple of <see cref="magicPower"/>.</summary>
    protected double Hit(BattleUnit unit, double factor, DamageType? type = null, SingleBuff? with = null) =>
        HitFor(unit, factor * magicPower, type, with);

    protected double HitFor(BattleUnit unit, double amount, DamageType? type = null, SingleBuff? with = null) =>
        Strike(unit, 0, plus: amount, type, with);

    protected override void Heal(BattleUnit to, double amount) => BattleCore.HandlePackage(to, new RecoverPackage(Self, amount, magic));

    /// <summary>Launches a projectile from the commander through the tapped point, across the whole field.</summary>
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

    /// <summary>Pushes a unit toward the tapped point and around it. Called every third tick; the distance is per second.</summary>
    protected void Drag(BattleUnit unit, float distance) =>
        Push(unit, Space.Rotate(Space.AngleAxis(-45f, Vector3.UnitY), (thePos - unit.position) with { Y = 0f }), distance * 0.1f, 0.12f);

    /// <summary>Returns all running effects of a type, oldest first.</summary>
    protected static List<T> InBattle<T>() where T : MagicEffect =>
        [.. Battle.smEffectList.OfType<T>().Where(static effect => !effect.removeTrigger)];

    /// <summary>Pays the card's cost again as often as the mana allows, and returns how often.</summary>
    protected int PayAgain(int most = int.MaxValue)
    {
        if (magic is not { Cost: > 0 } card)
            return 0;
        var times = Math.Min(most, (int)(master.mana / card.Cost));
        master.RecoverMana(false, -card.Cost * times, card);
        return times;
    }

    /// <summary>Refunds a share of the card's cost. Effects without a card have cost nothing.</summary>
    protected void Refund(double share)
    {
        if (magic != null)
            master.RecoverMana(false, share * magic.Cost, magic);
    }

    /// <summary>Seals the card until so many other cards have been used. Effects without a card aren't limited.</summary>
    protected void SealCard(int count)
    {
        if (magic != null)
            master.SealMagicCard(magic.slotIndex, count);
    }

    /// <summary>Raises the card's cost for the rest of the battle.</summary>
    protected void MakeDearer(double percent)
    {
        if (InHand is { } card)
            card.cost *= 1 + percent / 100;
    }

    /// <summary>An event handler for buffs: a unit that would die keeps one hit point.</summary>
    protected static void Survive(DamagePackage hit, DefensePackage guard, double amount)
    {
        if (guard.Unit.deathTrigger)
            (guard.Unit.deathTrigger, guard.Unit.HP) = (false, 1);
    }

    /// <summary>Changes the effect of the next card, whenever it is used.</summary>
    protected void OnNextCard(Action<MagicEffect> change)
    {
        IBattleEventSystem? hook = null;
        hook = Battle.events.On(Ev.UseMagic, next =>
        {
            Battle.events.Off(Ev.UseMagic, hook);
            change(next);
        });
    }

    /// <summary>Spends mana above 100 on more layers of a buff for the commander, and returns how many.</summary>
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

    /// <summary>Creates a buff that is also shown on the card.</summary>
    protected override SingleBuff Buff(int buffId)
    {
        var buff = base.Buff(buffId);
        buff.sourceMagicIndex = magic?.slotIndex ?? -1;
        buff.card = IsPlayers ? magic : null;
        return buff;
    }

    /// <summary>Creates a buff that isn't shown on a card.</summary>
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
