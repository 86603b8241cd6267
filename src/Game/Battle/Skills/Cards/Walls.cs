namespace Quillmark;

// Cards that guard: the wall itself, or a line that nobody crosses unharmed.

/// <summary>A shield for the wall.</summary>
public sealed class MagicEffect1 : MagicEffect
{
    public override void StartUp()
    {
        Give(Wall, Buff(1).For((float)value3).Worth(magicPower * value1));
        Show("tiebi_1", Wall, SocketName.Feet);
        RemoveSelf();
    }
}

/// <summary>A wall of water pushes all out, lets no shot in, and strikes whoever crosses its rim.</summary>
public sealed class MagicEffect233 : MagicEffect
{
    protected override Steps Act()
    {
        using var water = ShowArea("TreasureSkill_233_botaoshouhu", Endless);
        foreach (var enemy in Marked(Enemies))
        {
            Hit(enemy, value1);
            var way = (enemy.position - thePos) with { Y = 0f };
            Push(enemy, way, effectRadius + enemy.bodyRadius - Space.Length(way), 0.5f);
        }
        yield return At(0.5f);

        var (atRim, before) = (new List<BattleUnit>(), new List<BattleUnit>());
        for (var end = Then((float)value3); ;)
        {
            StopShots(shot => Space.Length(shot.transform.position - thePos) <= effectRadius);
            (atRim, before) = (before, atRim);
            atRim.Clear();
            foreach (var enemy in Enemies.OffWall)
                if (Space.Length(enemy.position - thePos) is var distance && distance >= effectRadius - 1f && distance <= effectRadius + 1f)
                    atRim.Add(enemy);
            foreach (var enemy in before)
                if (!enemy.IsDead && !atRim.Contains(enemy))
                    Hit(enemy, value1);
            if (age >= end)
                break;
            yield return NextTick;
        }
    }
}

/// <summary>A mirror: the wall suffers nothing, and who strikes it feels it himself.</summary>
public sealed class MagicEffect305 : MagicEffect
{
    protected override Steps Act()
    {
        using var mirror = Show("TreasureSkill_305_fanzhe", Wall, SocketName.Feet, Endless);
        var most = magicPower * value1;
        On(Wall.events, Ev.BeforeSufferDamage, (hit, guard) =>
        {
            guard.immueDamageType = DamageType.All;
            if (!hit.isAnswer)
                Answer(hit.source, Math.Min(most, hit.damageNum));
        });
        yield return At((float)value3);
    }
}

/// <summary>A line of fire across the field: it eats shots and stuns everybody once.</summary>
public sealed class MagicEffect307 : MagicEffect
{
    protected override Steps Act()
    {
        var line = thePos with { Z = Battle.t_Center.Position.Z };
        using var fire = Show("TreasureSkill_307_huajie", line, Space.AngleAxis(-90f, Vector3.UnitY), Endless);
        var burnt = new HashSet<BattleUnit>();
        for (var burning = 0f; burning < value3;)
        {
            yield return NextTick;
            StopShots(shot => Math.Abs(shot.transform.position.X - line.X) <= 2f);
            foreach (var enemy in Enemies)
                if (Math.Abs(enemy.position.X - line.X) <= 1f && burnt.Add(enemy))
                {
                    Hit(enemy, value1);
                    Give(enemy, Buff(2001).For((float)value2));
                }
            burning += BattleConst.deltaTime2;
        }
    }
}

/// <summary>The wall is whole and shielded, and the commander stronger; spare mana makes both last.</summary>
public sealed class MagicEffect308 : MagicEffect
{
    const int Strength = 21308;

    public override void StartUp()
    {
        Show("TreasureSkill_308_shenhua", Wall.position);
        var layers = BuyLayers(Strength) + 1;
        Heal(Wall, Wall.MaxHP);
        Give(Wall, Buff(1).Layers(layers).For((float)value3).Worth(magicPower * value1));
        Give(Self, Buff(Strength).Layers(layers).For((float)value3).Worth(value2 / 100, value2 / 100, value2 / 100));
        RemoveSelf();
    }
}
