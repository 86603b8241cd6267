namespace Quillmark;

/// <summary>Forces the beam when it is overdue, so that nothing else the beast does can delay it for long.</summary>
public sealed class UnitSkill9405 : UnitSkill
{
    int volleys;

    /// <summary>Returns the number of the next volley, which decides what lanes burn.</summary>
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
/// Jumps back up the field and burns marked lanes: one at the prey; then three in a row, each where the prey is by then; then all but one.
/// If a volley hits nobody, the beast is stunned and takes more damage.
/// </summary>
public sealed class SkillEffect9405 : SkillEffect
{
    /// <summary>Indexes of the skill's arguments: seconds for which a lane is marked, damage in percent, half the lane's width.</summary>
    const int Warned = 0, Harm = 1, HalfWidth = 2;

    /// <summary>Seconds for which the fire is shown.</summary>
    const float Blaze = 0.5f;

    /// <summary>Teaches the player: the first volley of a battle warns this many times longer, and deals only Lesson's share.</summary>
    const float Patience = 2.2f;
    const double Lesson = 0.4;

    readonly List<(Area Ground, Particle Glow)> lanes = [];
    bool hasBurnt, isFirst;

    /// <summary>The tick in which the marked lanes burn.</summary>
    int due;

    public override bool IsForPlayer => true;

    /// <summary>Returns the nearest place outside all lanes; null if the given place is already outside, or if there is none.</summary>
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

    /// <summary>Whether lanes are marked: before that, the advice would make no sense.</summary>
    public override bool IsTold => lanes.Count > 0;

    string advice = "beamComes";

    /// <summary>The nearest enemy. Walls count, as a commander who moves has his wall with him.</summary>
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

    /// <summary>Marks the whole field except one lane on the side away from the prey.</summary>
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

    /// <summary>Keeps other spells from making the particle paler, since the player has to react to it.</summary>
    static Particle Mark(Particle shown)
    {
        shown.Belong(null, 0, isHostile: true, isPlayers: true);
        return shown;
    }

    /// <summary>Hits the enemies whose position is inside a marked lane; the width of their bodies doesn't count.</summary>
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
                    // The lane has to be left: the hit itself can't be dodged.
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
        // Marks the place in front of the beast, from which guns that only fire ahead hit it, too.
        if (Battle.GetProtagonist(master.enemyCamp).OrNull() is { } commander)
            Plainly(Show("Beast_Before", commander.theUnit.position with { Z = master.position.Z }, seconds: Buff(id).duration));
    }
}
