namespace Quillmark;

// Skills that take effect again and again, as long as their owner lives.

/// <summary>Takes effect at a fixed interval, for the first time after one interval.</summary>
public abstract class Pulse(int secondsAt) : UnitSkill
{
    protected Interval pause;

    public override void InitOK()
    {
        pause = new Interval(Sec(secondsAt));
        On(Ev.TimeUpdate, () =>
        {
            if (pause.Strikes())
                DoEffect();
        });
    }

    public abstract void DoEffect();
}

/// <summary>A ring of fire that hits the enemies near the owner.</summary>
public sealed class UnitSkill2028() : Pulse(secondsAt: 0)
{
    public override void DoEffect()
    {
        foreach (var enemy in Enemies.Within(5f))
            Strike(enemy, Pct(1));
        Show("BOSS_TheLordOfFire_huohuan", master, SocketName.Mid).Over(Enemies.Within(5f).Area);
    }
}

/// <summary>Takes a share of all enemies' hit points, past their shields.</summary>
public sealed class UnitSkill2045() : Pulse(secondsAt: 1)
{
    public override void DoEffect()
    {
        foreach (var enemy in Enemies)
            enemy.RemoveHP(enemy.MaxHP * Pct(0), master);
        Show("BOSS_Nightmare_Skill02", master, SocketName.Mid);
    }
}

/// <summary>A pulse whose area is always shown.</summary>
public abstract class Field(string particle) : Pulse(secondsAt: 0)
{
    protected const float Radius = 5f;

    public override void InitOK()
    {
        base.InitOK();
        var field = Show(particle, master, seconds: Endless).Over(Enemies.Within(Radius).Area, Endless);
        On(Ev.TimeUpdate, () => field.Move(Enemies.Within(Radius).Area));
    }
}

public sealed class UnitSkill82() : Field("BOSS_MechanicalBeasts_beidong")
{
    public override void DoEffect()
    {
        foreach (var enemy in Enemies.Within(Radius))
        {
            Strike(enemy, Pct(1));
            Give(enemy, Buff(Int(3)).Layers(Int(2)));
        }
    }
}

/// <summary>Hits the enemies in the area, and makes allies with UnitSkill46 change sooner.</summary>
public sealed class UnitSkill2037() : Field("BOSS_RollerCompactor_guanghuan")
{
    public override void DoEffect()
    {
        foreach (var unit in Everyone.InCircle(master.position, Radius))
            if (unit.camp != master.camp)
            {
                Strike(unit, Pct(1));
                Give(unit, Buff(Int(2)));
            }
            else if (unit.GetUnitSkill<UnitSkill46>() != null)
                Changeling.Hasten(unit, Sec(3));
    }
}

/// <summary>Explodes each time the owner has lost a certain share of his hit points, and when he dies.</summary>
public sealed class UnitSkill2074 : UnitSkill
{
    double lastLife = 1;

    public override void InitOK()
    {
        On(Ev.Dead, DoEffect);
        On(Ev.TimeUpdate, () =>
        {
            if (lastLife < master.HPPct)
                lastLife = master.HPPct;
            else if (lastLife - master.HPPct >= Pct(3))
            {
                DoEffect();
                lastLife = master.HPPct;
            }
        });
    }

    public void DoEffect()
    {
        var near = Enemies.WithWalls.OffWall.Within(10f);
        Show("BOSS_HinoKaguTsuchi_Die", master.position, master.transform.rotation).Over(near.Area, 0.4f)
            .gameObject.Transform.LocalScale = master.transform.localScale;
        foreach (var enemy in near)
        {
            Strike(enemy, Pct(0));
            Give(enemy, Buff(Int(2)).Layers(Int(1)));
        }
    }
}

/// <summary>Curses the enemies near the owner. One who has got rid of the curse isn't cursed again before he comes back.</summary>
public sealed class UnitSkill65 : UnitSkill
{
    readonly Dictionary<BattleUnit, SingleBuff> cursed = [];
    Interval pause = new(0.1f);

    Targets Near => Enemies.Within(5f);

    public override void InitOK()
    {
        var gloom = Show("BOSS_Nightmare_Skill01", master, seconds: Endless).Over(Near.Area, Endless);
        On(Ev.TimeUpdate, () =>
        {
            gloom.Move(Near.Area);
            if (pause.Strikes())
                Spread();
        });
        On(Ev.Dead, Lift);
        AtEnd(Lift);
    }

    void Spread()
    {
        var near = Near;
        foreach (var (unit, curse) in cursed)
            if (!near.Contains(unit))
            {
                unit.RemoveBuff(curse);
                cursed.Remove(unit);
            }
        foreach (var enemy in near)
            if (!cursed.ContainsKey(enemy) && !enemy.IsTheBuffExist(Int(2)))
                Give(enemy, cursed[enemy] = Buff(Int(2)).Worth(Pct(0), Pct(1)));
    }

    void Lift()
    {
        foreach (var (unit, curse) in cursed)
            unit.RemoveBuff(curse);
        cursed.Clear();
    }
}
