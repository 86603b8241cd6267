namespace Quillmark;

/// <summary>Tessarin, slot 1: critical and direct attacks hit again and release a fish, which strengthens allies on its way.</summary>
public sealed class UnitSkill103151 : UnitSkill
{
    public const string Fish = "Hero_Tessarin_fish";

    public override void InitOK() => On(Ev.CauseDamageNum, (blow, victim, _) =>
    {
        if (blow.damageSource == DamageSource.Attack && (blow.directHited || blow.criticaled))
        {
            Strike(victim.Unit, Pct(0));
            DoFish(victim.Unit.position);
        }
        return 0;
    });

    public void DoFish(Vector3 from, Particle? fish = null)
    {
        var swimmer = fish ?? Show(Fish, from);
        Tint(swimmer, new Vector4(1f, 0.49803922f, 0.06666667f, 1f));
        Send(swimmer, master, null, speed: 30f, then: swimmer.Delete);
        foreach (var ally in Allies.InMarker(MarkerType.Direction, from, range: 3f, length: Space.Length(from - master.position)))
        {
            Give(ally, Buff(1031511).Layers(1).For(Sec(3)).Worth(Pct(2)));
            if (!master.onWall)
                Give(ally, Buff(1031512).Layers(1).For(Sec(3)).Worth(master.MagicPower * Pct(1)));
        }
    }

    public static void Tint(Particle fish, Vector4 color)
    {
        foreach (var part in fish.gameObject.GetAllInChildren<Renderer>(includeInactive: true))
            part.Color = color;
    }
}

/// <summary>Critical and direct hits of Tessarin's casts deal double damage.</summary>
public abstract class TessarinCast : SkillEffect
{
    readonly HashSet<DamagePackage> hits = [];

    protected void WatchHits() => On(Ev.CauseDamagePct, (hit, _) => hits.Remove(hit) && (hit.directHited || hit.criticaled) ? 1 : 0);

    protected override DamagePackage HitOf(double factor, double plus)
    {
        var hit = base.HitOf(factor, plus);
        hits.Add(hit);
        return hit;
    }
}

/// <summary>Slot 2: fish swim out and hit the enemies in their way, then back, which strengthens allies.</summary>
public sealed class SkillEffect103152 : TessarinCast
{
    const float Speed = 30f;

    readonly HashSet<BattleUnit> struck = [];

    protected override Steps Act()
    {
        WatchHits();
        Play(1, "Hero_Tessarin_Skill01", release: 1.2f);
        yield return At(0.1f);

        Commit();
        var school = new List<(Particle Fish, TransformPRS Place)>();
        while (school.Count < Int(0))
            school.Add(Free());
        for (var turn = After(1.5f); age < turn;)
        {
            yield return NextTick;
            foreach (var (fish, place) in school)
            {
                Swim(place);
                fish.gameObject.Transform.Position = place.position;
            }
        }
        foreach (var (fish, place) in school)
            if (Sibling<UnitSkill103151>() is { } shoal)
                shoal.DoFish(place.position, fish);
            else
                fish.Delete();
    }

    (Particle, TransformPRS) Free()
    {
        var heading = Space.AngleAxis(Battle.RandomRange(-45, 45), Vector3.UnitY);
        var place = new TransformPRS { position = master.position, rotation = Space.Multiply(heading, master.transform.rotation) };
        var fish = Show(UnitSkill103151.Fish, place.position, place.rotation, Endless);
        UnitSkill103151.Tint(fish, new Vector4(1f, 0f, 0f, 1f));
        return (fish, place);
    }

    void Swim(TransformPRS place)
    {
        place.position += place.forward * Speed * BattleConst.deltaTime2;
        foreach (var enemy in Enemies.InCircle(place.position, 5f))
            if (struck.Add(enemy))
                Strike(enemy, Pct(2), plus: master.ATK * Pct(1));
    }
}

/// <summary>Slot 3: every half second, hits all enemies on two lines from a random one, and a fish swims back from there.</summary>
public sealed class SkillEffect103153 : TessarinCast
{
    public override bool CanUse() => Enemies.Any();

    protected override Steps Act()
    {
        WatchHits();
        Play(2);
        ShowCast("Hero_Tessarin_Skill02", seconds: Sec(2));
        var (mark, place) = (At(0.1f), default(Vector3?));
        for (int end = At(Sec(2)), cut = 0; age < end;)
        {
            yield return Math.Min(end, place != null ? Math.Min(mark, cut) : mark);
            if (age >= mark)
            {
                mark = After(0.5f);
                if (Enemies.Random() is { } enemy)
                {
                    Show("Hero_Tessarin_Skill02_1", enemy.position);
                    (place, cut) = (enemy.position, Then(0.4f));
                    Sibling<UnitSkill103151>()?.DoFish(enemy.position);
                }
            }
            if (place is { } spot && age >= cut)
            {
                Cut(spot, spot - Onward * 200f);
                Cut(spot, spot - Vector3.UnitZ * 40f);
                place = null;
            }
        }
    }

    void Cut(Vector3 from, Vector3 toward)
    {
        foreach (var enemy in Enemies.WithWalls.InMarker(MarkerType.Direction, toward, range: 2f, length: 1000f, from))
            Strike(enemy, Pct(1));
    }
}
