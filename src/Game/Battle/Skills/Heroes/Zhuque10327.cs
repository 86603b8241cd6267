namespace Quillmark;

/// <summary>Zhuque, slots 1 and 4: her attacks hit all enemies around the target instead, who then take more damage.</summary>
public abstract class ZhuqueFlames : UnitSkill
{
    public override void InitOK() => On(Ev.CauseDamageNum, (blow, victim, amount) =>
    {
        if (blow.damageSource != DamageSource.Attack)
            return 0;
        foreach (var enemy in Enemies.InCircle(victim.Unit.position, 5f))
        {
            Give(enemy, Buff(1032711).For(Sec(2)).Worth(Pct(1)));
            Strike(enemy, Pct(0));
        }
        return -amount;
    });
}
public sealed class UnitSkill103271 : ZhuqueFlames;

/// <summary>Revives Zhuque once.</summary>
public sealed class UnitSkill103274 : ZhuqueFlames
{
    bool hasRisen;

    public override void InitOK()
    {
        base.InitOK();
        On(Ev.Dead, () =>
        {
            if (!hasRisen)
                In(3f, Rise);
        });
    }

    void Rise()
    {
        hasRisen = true;
        Battle.RebornTheUnit(master, master, true, 1);
        Give(master, Buff(1032741).Worth(Pct(1), Pct(1), Pct(1)));
    }
}

/// <summary>Slots 2 and 5, passive part: circles of fire that hit the enemies in them and make them take more damage.</summary>
public abstract class ZhuqueCircles : UnitSkill
{
    const double Pause = 0.2;

    sealed class Circle(Vector3 place, double left, Particle fire)
    {
        public readonly Vector3 place = place;
        public readonly Particle fire = fire;
        public double left = left, pause = Pause;
    }

    readonly List<Circle> circles = [];

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () =>
        {
            foreach (var circle in circles)
            {
                circle.pause -= BattleConst.deltaTime2;
                circle.left -= BattleConst.deltaTime2;
                if (circle.pause > 0)
                    continue;
                circle.pause = Pause;
                Burn(circle.place);
            }
            if (circles.RemoveAll(static circle => circle.left <= 0) > 0)
                OnExpired();
        });
        AtEnd(() => circles.ForEach(static circle => circle.fire.Delete()));
    }

    public void AddFireCircle(Vector3 place) =>
        circles.Add(new Circle(place, Sec(3), Show("Hero_KV_Rosefinch_Skill01_1", place, seconds: Sec(3))
            .Over(Enemies.InCircle(place, 7f).Area, Sec(3))));

    protected virtual void OnExpired() { }

    void Burn(Vector3 place)
    {
        foreach (var enemy in Enemies.InCircle(place, 7f))
        {
            Give(enemy, Buff(1032721).Layers(1).Worth(Pct(2)));
            Strike(enemy, Pct(1));
        }
    }
}
public sealed class UnitSkill103272 : ZhuqueCircles;

/// <summary>Resets the cooldown of the meteor when a circle ends.</summary>
public sealed class UnitSkill103275 : ZhuqueCircles
{
    protected override void OnExpired() => master.ReduceSkillCD(id, true, 1f);
}

/// <summary>Slots 2 and 5: a meteor on a random enemy, which leaves a circle of fire.</summary>
public abstract class ZhuqueMeteor<TCircles> : SkillEffect where TCircles : ZhuqueCircles
{
    public override bool CanUse() => Enemies.Any();

    protected override Steps Act()
    {
        if (Enemies.Random() is not { } target)
            yield break;
        var place = target.position;
        Play(1);
        ShowCast("Hero_KV_Rosefinch_Skill01", place);
        Over(Enemies.InCircle(place, 7f));
        yield return At(1.5f);
        foreach (var enemy in Enemies.InCircle(place, 7f))
            Strike(enemy, Pct(0));
        Sibling<TCircles>()?.AddFireCircle(place);
    }
}
public sealed class SkillEffect103272 : ZhuqueMeteor<UnitSkill103272>;
public sealed class SkillEffect103275 : ZhuqueMeteor<UnitSkill103275>;

/// <summary>Slots 3 and 6: after a charge time, breathes fire in a line through the enemy with the most hit points.</summary>
public abstract class ZhuqueBreath : SkillEffect
{
    protected override Targets Struck => Enemies.WithWalls.InStrip(halfWidth: 4f, length: 50f);

    public override bool CanUse() => Enemies.OffWall.Any();

    protected override Steps Act()
    {
        if (Enemies.OffWall.Strongest() is not { } target)
            yield break;
        Kindle();
        Play(2);
        ShowCast("Hero_KV_Rosefinch_Skill02_Fx-Chest", SocketName.Chest, Sec(0));
        yield return At(Sec(0));

        master.transform.LookAt(target.position);
        Animate("Skill2_2");
        var fire = Show("Hero_KV_Rosefinch_Skill02", master, seconds: Sec(2)).Over(Struck.Area, Sec(2));
        actionParticles.Add(fire);
        for (int end = Then(Sec(2)), pulse = Then(0.1f); ;)
        {
            if (age >= pulse)
            {
                pulse = After(0.2f);
                foreach (var enemy in Struck)
                {
                    Show("Hero_KV_Rosefinch_Skill02_1", master, seconds: 1f);
                    Burn(enemy);
                }
            }
            master.transform.LookAt(target.position);
            fire.Move(Struck.Area);
            if (age >= end)
                yield break;
            yield return NextTick;
        }
    }

    protected virtual void Kindle() { }
    protected virtual void Burn(BattleUnit enemy) => Strike(enemy, Pct(1));
}
public sealed class SkillEffect103273 : ZhuqueBreath;

/// <summary>The damage grows with each hit.</summary>
public sealed class SkillEffect103276 : ZhuqueBreath
{
    double heat;

    protected override void Kindle() => heat = master.MagicPower * Pct(1);

    protected override void Burn(BattleUnit enemy)
    {
        Strike(enemy, 0, plus: heat);
        heat = Math.Min(heat * (1 + Pct(3)), 2 * heat);
    }
}
