namespace Quillmark;

/// <summary>
/// Thor, slot 1: gets a charge of thunder every few attacks. The next critical or direct hit spends it: a critical hit also strikes the
/// enemies around its target, a direct hit stuns those ahead.
/// </summary>
public sealed class UnitSkill100101 : UnitSkill
{
    const int Most = 5;

    Particle? glow;
    int attacks, thunderNum;

    public override void InitOK()
    {
        On(Ev.AfterCauseDamage, (hit, victim, _) =>
        {
            if (hit.damageSource == DamageSource.Attack)
                OnceThunder(hit, victim);
        });
        On(Ev.Attack, (package, _) =>
        {
            if (package is not DamagePackage || ++attacks < Int(4))
                return;
            attacks = 0;
            AddThunerNum();
        });
        On(Ev.Reborn, Glow);
    }

    public void AddThunerNum()
    {
        thunderNum = Math.Min(Most, thunderNum + 1);
        Glow();
    }

    void Glow()
    {
        if (thunderNum > 0 && glow is null or { deleteTrigger: true })
            glow = Show("Hero_ThunderGod_beidong_Fx_chest", master, seconds: Endless);
    }

    /// <summary>Spends a charge on a critical or direct hit. Returns whether there was a charge.</summary>
    public bool OnceThunder(DamagePackage hit, DefensePackage victim)
    {
        if (thunderNum <= 0)
            return false;
        if (!hit.criticaled && !hit.directHited)
            return true;
        if (hit.criticaled)
            Show("Hero_ThunderGod_baoji", master.position, master.transform.rotation);
        if (hit.directHited)
            Show("Hero_ThunderGod_zhiji", master.position, master.transform.rotation);
        if (hit.criticaled)
            foreach (var enemy in Enemies.InCircle(victim.Unit.position, 10f))
                Strike(enemy, Pct(1), plus: master.ATK * Pct(0));
        if (hit.directHited)
            foreach (var enemy in Enemies.OffWall.InSector(10f, angle: 50f))
            {
                Give(enemy, Stun(1f));
                Strike(enemy, Pct(3), plus: master.ATK * Pct(2));
            }
        if (--thunderNum <= 0)
            glow?.Delete();
        return true;
    }
}

/// <summary>Slot 2: a hammer that flies out and back. If one of its hits brings thunder, three hammers follow.</summary>
public sealed class SkillEffect100102 : SkillEffect
{
    const float FlightTime = 2f, WayBack = 1f, Speed = 30f;

    readonly List<(Particle Thing, HashSet<BattleUnit> Struck)> hammers = [];
    DamagePackage? blow;
    bool hasThundered;

    protected override Steps Act()
    {
        Play(1, release: 1.2f);
        AtEnd(Catch);
        On(Ev.AfterCauseDamage, (hit, victim, _) =>
        {
            if (hit == blow && (hit.directHited || hit.criticaled))
                hasThundered |= Sibling<UnitSkill100101>()?.OnceThunder(hit, victim) == true;
        });
        yield return At(0.1f);

        Commit();
        for (float[] fan = [0f]; ; fan = [-30f, 0f, 30f])
        {
            foreach (var turned in fan)
                Throw(turned);
            var isBack = false;
            for (var left = FlightTime; left > 0f;)
            {
                yield return NextTick;
                left -= BattleConst.deltaTime2;
                if (left < WayBack && !isBack)
                {
                    isBack = true;
                    foreach (var (_, struck) in hammers)
                        struck.Clear();
                }
                Fly(left);
            }
            if (!hasThundered || fan.Length > 1)
                yield break;
            Catch();
            Play(1, release: 1.2f);
        }
    }

    void Throw(float turned)
    {
        var facing = Space.FromEuler(master.transform.eulerAngles + new Vector3(0f, turned, 0f));
        hammers.Add((Show("Hero_ThunderGod_Skill01", master.position, facing, Endless), []));
    }

    void Catch()
    {
        foreach (var (hammer, _) in hammers)
            hammer.Delete();
        hammers.Clear();
    }

    void Fly(float left)
    {
        var attack = master.ATK * Pct(0);
        foreach (var (hammer, struck) in hammers)
        {
            var place = hammer.gameObject.Transform;
            if (left >= WayBack)
                place.Position += place.Forward * Speed * BattleConst.deltaTime2;
            else
            {
                var share = left <= BattleConst.deltaTime2 ? 1f : BattleConst.deltaTime2 / left;
                place.Rotation = Space.LookRotation(place.Position - master.position);
                place.Position = Space.Lerp(place.Position, master.position, share);
            }
            foreach (var enemy in Enemies.InCircle(place.Position, 5f))
            {
                if (!struck.Add(enemy))
                    continue;
                actionParticles.Add(Show("Hero_ThunderGod_Skill01_1", enemy));
                BattleCore.HandlePackage(enemy, blow = HitOf(Pct(1), attack));
            }
        }
    }
}

/// <summary>Slot 3: fills all charges of thunder and strengthens Thor for a while.</summary>
public sealed class SkillEffect100103 : SkillEffect
{
    protected override Steps Act()
    {
        Play(2);
        ShowCast("Hero_ThunderGod_Skill02_Fx_chest", seconds: Endless);
        for (var gust = 0; gust < 3; gust++)
        {
            yield return NextTick;
            Give(master, Buff(1001031).For(Sec(0)).Worth(master.ATK * Pct(1), master.MagicPower * Pct(1)));
            Release();
        }
        if (Sibling<UnitSkill100101>() is { } thunder)
            for (var charge = 0; charge < 5; charge++)
                thunder.AddThunerNum();
        yield return At(Sec(0));
    }
}
