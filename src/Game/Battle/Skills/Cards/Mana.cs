namespace Quillmark;

// Cards for the commander himself: mana, cards, gun, burst.

public sealed class MagicEffect219() : Fury(buff: 21219);

/// <summary>For a while each hit of the gun also deals magic damage and slows.</summary>
public sealed class MagicEffect212 : MagicEffect
{
    protected override Steps Act()
    {
        Show("TreasureSkill_212_binglenshixian", Self, seconds: (float)value3);
        Show("TreasureSkill_212_binglenshixian_1", Self, SocketName.Hand, (float)value3);
        On(Ev.AfterCauseDamage, (shot, guard, _) =>
        {
            if (shot.damageSource == DamageSource.Attack)
                Hit(guard.Unit, value1, with: Buff(1000630).For((float)value2));
        });
        yield return At((float)value3);
    }
}

/// <summary>Restores mana and resets the longest remaining cooldown of all cards.</summary>
public sealed class MagicEffect314 : Instant
{
    protected override void Cast()
    {
        Show("TreasureSkill_314_guiyuan", Self);
        master.RecoverMana(true, value1, magic);
        master.ReduceTheLongestCardCD(true, 1, magic);
    }
}

/// <summary>Adds to the battle's progress and strengthens the next card.</summary>
public sealed class MagicEffect316 : Instant
{
    protected override void Cast()
    {
        Show("TreasureSkill_316_shensu", Self);
        Battle.Progress += Battle.progressNeed * value2 / 100;
        OnNextCard(next => next.magicPower *= 1 + value1 / 100);
    }
}

/// <summary>Starts a burst and strengthens the gun for good. If no burst was on, its hits also burn from then on.</summary>
public sealed class MagicEffect321 : Instant
{
    protected override void Cast()
    {
        Show("Card_321", Self, seconds: (float)value3);
        var wasBursting = master.inBurstMode;
        master.EnterBurstMode2(1);
        var fury = Buff(21321).For(Endless).Worth(magicPower * value1);
        if (!wasBursting)
            fury.With(Ev.AfterCauseDamage, (shot, guard, dealt) =>
            {
                if (dealt > 0 && shot.damageSource == DamageSource.Attack)
                    Give(guard.Unit, CommanderBuff(Burning).For(5f).Worth(dealt / 5));
            });
        Give(Self, fury);
    }
}

/// <summary>Strengthens the next card and then sets the mana back to what it was before.</summary>
public sealed class MagicEffect333 : Instant
{
    protected override void Cast()
    {
        var glow = Show("TreasureSkill_333_nengliangliuzhuan", Self);
        var mana = master.mana;
        OnNextCard(next =>
        {
            next.magicPower *= 1 + value1 / 100;
            master.RecoverMana(false, mana - master.mana, magic);
            glow.Delete();
        });
    }
}

/// <summary>Starts a burst and fires six volleys in a fan.</summary>
public sealed class MagicEffect355 : MagicEffect
{
    static readonly int[] bullets = [111, 211, 213, 214, 215, 216];

    protected override Steps Act()
    {
        Show("Card_355", Self, seconds: (float)value3);
        master.EnterBurstMode((float)value3);
        Give(Self, Buff(21355).For((float)value3).Worth(value1 * magicPower));
        for (var (volley, moment) = (0, NextTick); volley < 6; volley++, moment = After(1f))
        {
            yield return moment;
            for (var i = 0; i < bullets.Length; i++)
                if (BattleCore.GetBulletData(bullets[i], 1) is { } bullet)
                {
                    var turn = (i / 2 + 1) * (i % 2 == 0 ? -7f : 7f);
                    var way = Space.Rotate(Space.AngleAxis(turn, Vector3.UnitY), BattleCore.GetForwardByCamp(theCamp));
                    BattleCore.ShootAtPoint(Self.position + way, Self, bullet);
                }
        }
    }
}

/// <summary>Each use adds a layer; the next other card takes all layers as extra power.</summary>
public sealed class MagicEffect357 : Instant
{
    const int Charge = 3571;

    protected override void Cast()
    {
        Show("TreasureSkill_357_haowan", Self);
        if (Self.GetBuffById(Charge) is null or { layer: 0 })
        {
            IBattleEventSystem? hook = null;
            hook = Battle.events.On(Ev.UseMagic, next =>
            {
                if (next.id == id || Self.GetBuffById(Charge) is not { } charge)
                    return;
                next.magicPower *= Math.Pow(1 + value1 / 100, charge.layer);
                charge.layer = 0;
                Battle.events.Off(Ev.UseMagic, hook);
            });
        }
        Give(Self, Buff(Charge).Layers(1).For(Endless));
    }
}

/// <summary>Resets the cooldown of the card played last. Each use raises this card's own cost.</summary>
public sealed class MagicEffect373 : Instant
{
    protected override void Cast()
    {
        Show("TreasureSkill_373_daohui", Self);
        var (last, when) = (default(Card), 0);
        foreach (var card in master.magicCards)
            if (card is { cantReduceCD: false, useRecord: [.., var (number, _)] } && card.slotIndex != Place && number > when)
                (last, when) = (card, number);
        if (last != null)
            master.ReduceCD(magic, last, true, 1);
        MakeDearer(value2);
    }
}

public sealed class MagicEffect374 : Instant
{
    protected override void Cast()
    {
        Show("Card_374", Self);
        master.RecoverMana(true, value1 / 100, magic);
    }
}

/// <summary>Shortens the cooldowns of all other cards and seals this one for 30 uses of others.</summary>
public sealed class MagicEffect375 : Instant
{
    const int Sealed = 30;

    protected override void Cast()
    {
        Show("Card_375", Self);
        foreach (var card in master.magicCards)
            if (card is { cantReduceCD: false } && card.slotIndex != Place)
                master.ReduceCD(magic, card, true, value2 / 100);
        SealCard(Sealed);
    }
}

/// <summary>Freezes all enemies and shortens the skill cooldowns of the own side.</summary>
public sealed class MagicEffect389 : Instant
{
    protected override void Cast()
    {
        ShowOver(Enemies, "TreasureSkill_389_baoluowanxiang", (float)value2);
        foreach (var enemy in Enemies)
            Give(enemy, Buff(1000638).For((float)value2));
        foreach (var ally in Allies.WithWalls)
            ally.ReduceSkillCD(-1, false, (float)value3);
    }
}

/// <summary>Restores all mana and resets all cards. For each card that can't be reset, allies get a lasting buff instead.</summary>
public sealed class MagicEffect413 : Instant
{
    protected override void Cast()
    {
        Show("TreasureSkill_413_wuzhongshengyou", Self);
        master.RecoverMana(true, 1, magic);
        master.ReduceAllCardsCD(true, 1, magic);
        if (master.magicCards.Count(static card => card is { cantReduceCD: true }) is > 0 and var slow)
            foreach (var ally in Allies.WithWalls.WithComing)
                Give(ally, Buff(21413).For(Endless).Worth(value2 / 100 * slow));
    }
}

/// <summary>Hits the marked area and raises the cannon's damage for a while.</summary>
public sealed class MagicEffect421 : MagicEffect
{
    const int UsualCannon = 11;

    protected override Steps Act()
    {
        ShowArea("TreasureSkill_421_taiyangzhiguang");
        Show("Card_421", Self, seconds: (float)value3);
        var cannon = master.cannon?.id ?? UsualCannon;
        On(Ev.BeforeCauseDamage, (hit, _) =>
        {
            if (hit.smallSID == cannon)
                hit.damageNum *= 1 + value2 / 100;
        });
        foreach (var enemy in Marked(Enemies))
            Hit(enemy, value1);
        yield return At((float)value3);
    }
}

public sealed class MagicEffect426 : Instant
{
    protected override void Cast()
    {
        Show("Card_426", Self, seconds: (float)value3);
        master.RecoverMana(true, value1 / 100, magic);
        Give(Self, Buff(21426).For((float)value3).Worth(value2 / 100, value2 / 100, value2 / 100));
    }
}

/// <summary>Starts a burst whose bullets also deal magic damage.</summary>
public sealed class MagicEffect428 : MagicEffect
{
    protected override Steps Act()
    {
        var silver = Buff(21428).Worth(value1 * magicPower).With(Ev.AfterCauseDamage, (shot, guard, _) =>
        {
            if (!shot.dodged && shot.damageSource == DamageSource.Attack)
                Hit(guard.Unit, value1);
        });
        Give(Self, silver);
        AtEnd(() => Self.RemoveBuff(silver));
        using var glow = Show("Card_428", Self, seconds: Endless);
        if (master.aa.specialBulletData is { bulletParticle: var looks } special)
        {
            special.bulletParticle = "Hero_10514_Tskill2";
            AtEnd(() => special.bulletParticle = looks);
        }
        master.EnterBurstMode2(1);
        do
            yield return NextTick;
        while (master.inBurstMode);
    }
}
