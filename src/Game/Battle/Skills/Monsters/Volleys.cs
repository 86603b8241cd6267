namespace Quillmark;

/// <summary>Its beams are what the fight in the abyss is about: when one is due it comes, whatever else the beast was at.</summary>
public sealed class UnitSkill9405 : UnitSkill
{
    int volleys;

    /// <summary>Each time it burns other lanes.</summary>
    public int NextVolley() => volleys++;

    public override void InitOK() => On(Ev.TimeUpdate, () =>
    {
        const float patience = 2f;
        if (skillEffect is not { } beam || accTimeForCD < CD + patience || master.prepareing || master.IsFear
            || master.currentState is UnitState.Stun or UnitState.Dead || master.conjureSkillEffect is { conjured: true } || !beam.CanUse())
            return;
        ResetTimer();
        master.ConjureSkillMandatory(beam);
    });
}

/// <summary>
/// It leaps back up the field, so that one sees its lanes: one where its prey stands; then three, each where it stands by now; then all of the field but
/// one. Whom none of them burns has the beast off its balance.
/// </summary>
public sealed class SkillEffect9405 : SkillEffect
{
    /// <summary>The row's numbers: seconds that a lane glows, what its beam does, and half its width.</summary>
    const int Warned = 0, Harm = 1, HalfWidth = 2;

    /// <summary>Seconds that one sees it burn.</summary>
    const float Blaze = 0.5f;

    /// <summary>The first beam of a battle is there to be understood: it glows so many times as long, and does this share of the harm.</summary>
    const float Patience = 2.2f;
    const double Lesson = 0.4;

    readonly List<(Area Ground, Particle Glow)> lanes = [];
    bool hasBurnt, isFirst;

    /// <summary>The tick in which they burn.</summary>
    int due;

    public override bool IsForPlayer => true;

    /// <summary>Where nobody else would burn, as near as can be; null for whoever stands well.</summary>
    public Vector3? RefugeFrom(Vector3 place)
    {
        const float step = 0.5f, spare = 0.7f;
        var (low, high) = (Battle.minPosition.Z, Battle.maxPosition.Z);
        for (var off = 0f; off < high - low; off += step)
            foreach (var z in (float[])[place.Z + off, place.Z - off])
                if (z >= low && z <= high && !lanes.Exists(lane => MathF.Abs(z - lane.Ground.Place.Z) < lane.Ground.Size + spare))
                    return off == 0f ? null : place with { Z = z };
        return null;
    }

    public override string? Advice => advice;

    /// <summary>First one has to see what is red.</summary>
    public override bool IsTold => lanes.Count > 0;

    string advice = "beamComes";

    /// <summary>Whoever walks before it carries his wall with him.</summary>
    BattleUnit? Prey => Enemies.WithWalls.Nearest(master);

    public override bool CanUse() => Prey != null;

    protected override Steps Act()
    {
        const float again = 0.55f;
        const int inARow = 3;
        Play(1);
        ShowCast("BOSS_Cannon_Skill02", seconds: Endless);
        var volley = Sibling<UnitSkill9405>()?.NextVolley() ?? 0;
        isFirst = volley == 0;
        advice = (volley % 3) switch { 0 => "beamComes", 1 => "beamFollows", _ => "beamSpares" };
        for (var leap = TakeRoom(); leap.MoveNext();)
            yield return leap.Current;
        due = At(Sec(Warned) * (isFirst ? Patience : 1f));
        if (volley % 3 == 2)
            GlowAround(Prey);
        else
            GlowAt(Prey);
        yield return due;
        for (var more = volley % 3 == 1 ? inARow : 1; ;)
        {
            Burn();
            if (--more == 0)
                break;
            due = Then(Sec(Warned) * again);
            GlowAt(Prey);
            yield return due;
        }
        Commit();
        if (!hasBurnt)
            Stumble();
        yield return Then(1f);
    }

    Steps TakeRoom()
    {
        const float leap = 0.32f, away = 17f;
        var from = master.position;
        var goal = Prey is { } prey ? Battle.CheckPosInTheMap(prey.position - Onward * away) : from;
        for (var flown = 0f; flown < leap;)
        {
            yield return NextTick;
            flown += BattleConst.deltaTime2;
            master.transform.position = Space.Lerp(from, goal, MathF.Min(1f, flown / leap));
            FaceAhead();
            master.transform.forward = master.TargetForward;
        }
    }

    void GlowAt(BattleUnit? prey)
    {
        if (prey != null)
            Glow(prey.position.Z, Sec(HalfWidth));
    }

    /// <summary>The lane that it leaves free is on the other side of the field.</summary>
    void GlowAround(BattleUnit? prey)
    {
        const float aside = 4.5f, beyond = 0.8f;
        var free = prey?.position.Z > 0f ? -aside : aside;
        var (low, high) = (Battle.minPosition.Z - beyond, Battle.maxPosition.Z + beyond);
        var (left, right) = (free - Sec(HalfWidth), free + Sec(HalfWidth));
        Glow((low + left) / 2f, (left - low) / 2f);
        Glow((right + high) / 2f, (high - right) / 2f);
    }

    void Glow(float z, float halfWidth)
    {
        const float end = 20f;
        var from = master.position with { Y = 0f, Z = z };
        var ground = Area.Band(from, Onward, halfWidth, MathF.Abs(end * Onward.X - from.X));
        var glow = Mark(Show("Beast_Lane", from, seconds: Endless).Over(ground, (due - age) * BattleConst.deltaTime2));
        actionParticles.Add(glow);
        lanes.Add((ground, glow));
    }

    /// <summary>The player has to answer it: no spell makes it paler.</summary>
    static Particle Mark(Particle shown)
    {
        shown.Belong(null, 0, isHostile: true, isPlayers: true);
        return shown;
    }

    /// <summary>Only who stands in a lane that is seen: one with a foot's width to spare has stepped out.</summary>
    void Burn()
    {
        foreach (var (ground, glow) in lanes)
        {
            glow.Uncover();
            glow.Delete();
            Mark(Show("Beast_Fire", ground.Place).Over(ground, Blaze));
            foreach (var enemy in Enemies.WithWalls)
                if (ground.Contains((enemy.followUnit ?? enemy).position))
                {
                    hasBurnt = true;
                    // It can only be left, not dodged.
                    var hit = HitOf(Pct(Harm) * (isFirst ? Lesson : 1), 0);
                    hit.ignoreDodge = true;
                    BattleCore.HandlePackage(enemy, hit);
                }
        }
        lanes.Clear();
        Animate("Skill1A");
    }

    void Stumble()
    {
        Release();
        Expose(master, id);
        BattleUIManager.Instance?.ShowSkillNameLabel(name, master);
        // There all guns meet it, also those that fire only ahead.
        if (Battle.GetProtagonist(master.enemyCamp).OrNull() is { } commander)
            Plainly(Show("Beast_Before", commander.theUnit.position with { Z = master.position.Z }, seconds: Buff(id).duration));
    }
}
