namespace Quillmark;

/// <summary>Shu, slots 1 and 4: his hits add layers to an enemy. With all of them on, the next hit spends them and is far harder.</summary>
public abstract class ShuMark(int layers) : UnitSkill
{
    const int Mark = 1010311;

    public override void InitOK()
    {
        On(Ev.AfterCauseDamage, (_, victim, dealt) =>
        {
            if (dealt > 0)
                Give(victim.Unit, Buff(Mark).Layers(layers).For(Sec(0)));
        });
        On(Ev.CauseDamageNum, (_, victim, _) => Spend(victim.Unit));
    }

    double Spend(BattleUnit marked)
    {
        if (marked.GetBuffById(Mark) is not { } mark || mark.layer != mark.maxLayer)
            return 0;
        marked.RemoveBuff(mark);
        return Math.Min(marked.MaxHP * Pct(1), master.MagicPower * Pct(2));
    }
}
public sealed class UnitSkill101031() : ShuMark(layers: 1);
public sealed class UnitSkill101034() : ShuMark(layers: 2);

/// <summary>Slots 2 and 5, passive part: cyclones that circle around Shu. Each hits the first enemy who comes near it.</summary>
public abstract class ShuRing : UnitSkill
{
    const float Radius = 3f, Reach = 3f, DegreesPerSecond = 180f;

    Particle?[] cyclones = [];
    float turned;

    protected virtual float Size => 1f;

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () =>
        {
            turned += BattleConst.deltaTime2;
            Turn();
        });
        On(Ev.Dead, ClearCyclone);
        On(Ev.DirectRemove, ClearCyclone);
    }

    public void CreateCyclone()
    {
        ClearCyclone();
        cyclones = new Particle?[Int(0)];
        for (var i = 0; i < cyclones.Length; i++)
        {
            cyclones[i] = Show("Hugh_feng", master.positionMid, seconds: Endless);
            cyclones[i]!.gameObject.Transform.LocalScale *= Size;
        }
        Turn();
    }

    void Turn()
    {
        for (var i = 0; i < cyclones.Length; i++)
            if (cyclones[i] is { } cyclone)
            {
                var way = Space.AngleAxis(360f / cyclones.Length * i + DegreesPerSecond * turned, Vector3.UnitY);
                cyclone.gameObject.Transform.Position = master.positionMid + Space.Rotate(way, Vector3.UnitZ) * Radius;
            }
        for (var i = 0; i < cyclones.Length; i++)
            if (cyclones[i] is { } cyclone && Touched(cyclone.gameObject.Transform.Position) is { } enemy)
            {
                Strike(enemy, Pct(1), with: Buff(1000633).For(Sec(2)));
                cyclone.Delete();
                cyclones[i] = null;
            }
    }

    BattleUnit? Touched(Vector3 place) =>
        Battle.GetTheNearestUnit(place, master.enemyCamp, out var distance, true, false) is { } enemy && distance <= Reach * Size ? enemy
            : null;

    void ClearCyclone()
    {
        foreach (var cyclone in cyclones)
            cyclone?.Delete();
        cyclones = [];
    }
}
public sealed class UnitSkill101032 : ShuRing;
public sealed class UnitSkill101035 : ShuRing
{
    protected override float Size => Sec(3);
}

/// <summary>Slots 2 and 5: creates a new ring of cyclones.</summary>
public abstract class ShuCall<TRing> : SkillEffect where TRing : ShuRing
{
    protected override Steps Act()
    {
        Play(1, "Hugh_Skill01_1");
        yield return At(1f);
        Commit();
        Sibling<TRing>()?.CreateCyclone();
    }
}
public sealed class SkillEffect101032 : ShuCall<UnitSkill101032>;
public sealed class SkillEffect101035 : ShuCall<UnitSkill101035>;

/// <summary>Slots 3 and 6: Shu becomes a ghost, while a storm keeps hitting the enemies at the place of the nearest one.</summary>
public abstract class ShuStorm : SkillEffect
{
    const float PulseTime = 0.33f;

    public override bool CanUse() => Enemies.InCircle(master.position, 20f).Any();

    protected override Steps Act()
    {
        Play(2);
        // Ends his ghost state, however the cast ends.
        AtEnd(() => master.ghostTime = 0f);
        using (Show("Hugh_Skill02_1", master, seconds: Endless))
        {
            yield return At(1f);
            master.EnterGhostState(Sec(0));
            var place = (Enemies.Nearest(master) ?? master).position;
            using var storm = Show("Hugh_Skill02", place, seconds: Endless).Over(Enemies.InCircle(place, 10f).Area, Endless);
            var pulses = (int)(Sec(0) / PulseTime);
            var moment = Then(PulseTime);
            do
            {
                yield return moment;
                foreach (var enemy in Enemies.InCircle(place, 10f))
                    Strike(enemy, Pct(1));
                moment = After(PulseTime);
            }
            while (--pulses > 0);
        }
        Commit();
        Animate("Skill2Over");
        yield return Then(0.66f);
    }
}
public sealed class SkillEffect101033 : ShuStorm;
public sealed class SkillEffect101036 : ShuStorm;
