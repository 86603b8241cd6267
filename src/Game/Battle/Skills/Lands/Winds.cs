namespace Quillmark;

/// <summary>
/// A narrow ridge, and nothing on both sides. Each of the player's shots is a gust that blows all around it away from there, best of all off the
/// edge. The wind carries everybody to one side, and gusts farther; a shot at the weathercock turns it. A boss full of breath flies like a balloon.
/// </summary>
public sealed class UnitSkill4017 : LandThing
{
    /// <summary>The row's numbers: how far a gust reaches and blows; what a fall takes of a boss's life, and his breath of the wall's.</summary>
    const int Reaches = 2, Blows = 3, OfBoss = 4, OfWall = 5;

    /// <summary>Where the ridge ends, and how near to it one still stands.</summary>
    const float Edge = 6.8f, Foothold = 0.3f;

    /// <summary>So far to the side they let the wind carry them.</summary>
    const float Sheltered = 3.5f;

    /// <summary>Units a second: with the wind, and a boss in a gust.</summary>
    const float Drift = 1.1f, Slide = 3f;

    /// <summary>How far a gust blows before the wind and against it.</summary>
    const float Before = 1.4f, Against = 0.7f;

    /// <summary>How near somebody is to be taken along by who falls.</summary>
    const float Clings = 2f;

    /// <summary>Seconds of a fall, and of a boss's deep breath.</summary>
    const float Falls = 1f, Inhales = 2.5f;

    const float Depth = -60f;

    readonly List<BattleUnit> falling = [];
    readonly List<float> since = [];
    Interval breath = new(7f);
    Countdown full, gone, turned;
    float wind, slide;

    protected override float Start => 0.1f;

    /// <summary>On the inner side of whoever stands so that most around him fall.</summary>
    public override Vector3? Aim
    {
        get
        {
            var (best, most) = (default(Vector3?), 0f);
            var lee = 0;
            foreach (var enemy in Enemies.OffWall)
            {
                lee += enemy.position.Z * wind < -2f ? -1 : 1;
                var point = enemy.position with { Z = enemy.position.Z - MathF.Sign(enemy.position.Z) * 1.5f };
                var worth = enemy.position.X * 0.02f;
                foreach (var other in Enemies.OffWall.InCircle(point, Sec(Reaches)))
                    worth += other.isBoss ? full.IsRunning ? 6f : 2f : MathF.Abs(WayOf(other, point).Z + other.position.Z) > Edge ? 2f : 0.2f;
                if (best == null || worth > most)
                    (best, most) = (point, worth);
            }
            return lee < -3 && !turned.IsRunning && Thing != null ? Place : best;
        }
    }

    protected override void Begin()
    {
        base.Begin();
        wind = Battle.RandomRange(-1f, 1f) < 0f ? -1f : 1f;
        WhenAimed(TakeShot);
    }

    public override (float Depth, float Size) LookOf(BattleUnit unit) =>
        (0f, unit.isBoss && full.IsRunning ? 1.35f : falling.Contains(unit) || unit.isBoss && gone.IsRunning ? 0.3f : 1f);

    protected override Vector3? Choose() => new(-16.5f, 0f, 0f);

    protected override void Stand()
    {
        turned.Ends();
        Thing!.transform.rotation = Space.LookRotation(Vector3.UnitZ * wind);
        foreach (var unit in Everyone.WithComing.OffWall)
            if (!unit.isBoss && !falling.Contains(unit))
                Blow(unit);
        for (var i = falling.Count - 1; i >= 0; i--)
            if ((since[i] += BattleConst.deltaTime2) > Falls)
            {
                Praise(falling[i]);
                Kill(falling[i], evenSteady: true);
                falling.RemoveAt(i);
                since.RemoveAt(i);
            }
        if (Boss is { } boss)
            Face(boss);
    }

    /// <summary>Nobody walks off the edge; enemies are blown off it.</summary>
    void Blow(BattleUnit unit)
    {
        ref var place = ref unit.transform.position;
        if (unit.camp != master.camp && place.Z * wind < Sheltered)
            place.Z += wind * Drift * BattleConst.deltaTime2;
        if (MathF.Abs(place.Z) < Edge - Foothold)
            return;
        if (unit.camp != master.camp && unit.eForceExistTime > 0f && MathF.Abs(place.Z) > Edge)
            Tumble(unit);
        else if (unit.eForceExistTime <= 0f || unit.camp == master.camp)
            place.Z = MathF.Sign(place.Z) * (Edge - Foothold);
    }

    void Tumble(BattleUnit unit)
    {
        Show("Ridge_Cry", unit);
        Push(unit, Vector3.UnitZ * unit.position.Z, 5f, Falls * 2f);
        (unit.groundY, unit.hitFlySpeed) = (Depth, 5f);
        falling.Add(unit);
        since.Add(0f);
        if (Enemies.OffWall.Except(unit).InCircle(unit.position, Clings).Nearest(unit) is { isBoss: false } friend && !falling.Contains(friend))
            Push(friend, Vector3.UnitZ * unit.position.Z, 3f, 0.4f);
    }

    void TakeShot(Vector3 point)
    {
        if (Thing == null)
            return;
        if (point.X - Place.X is > -7f and < 1.2f && MathF.Abs(point.Z - Place.Z) < 2f)
        {
            wind = -wind;
            turned.Set(4f);
            Show("Ridge_Turn", Thing);
            return;
        }
        Show("Ridge_Gust", point);
        foreach (var enemy in Enemies.OffWall.InCircle(point, Sec(Reaches)))
            if (enemy.isBoss)
                slide = MathF.Sign(enemy.position.Z - point.Z) * (full.IsRunning ? 4f : 1f);
            else if (!falling.Contains(enemy))
                Push(enemy, WayOf(enemy, point), Space.Length(WayOf(enemy, point)), 0.4f);
    }

    /// <summary>Where a gust blows somebody.</summary>
    Vector3 WayOf(BattleUnit unit, Vector3 point)
    {
        var way = Space.Normalize((unit.position - point) with { Y = 0f });
        var force = Sec(Blows) / (0.6f + unit.bodyRadius) * (way.Z * wind > 0f ? Before : Against);
        return way * force;
    }

    /// <summary>He clings to the rock, and creeps back to its middle; once he is over the edge he comes back from above.</summary>
    void Face(BattleUnit boss)
    {
        ref var place = ref boss.transform.position;
        if (gone.IsRunning)
        {
            place.Y -= 14f * BattleConst.deltaTime2;
            if (!gone.Ends())
                return;
            place = new Vector3(-8f, boss.groundY, 0f);
            Show("Ridge_Return", place);
            return;
        }
        slide *= 0.93f;
        place.Z += slide * Slide * BattleConst.deltaTime2 * 1.4f;
        if (MathF.Abs(place.Z) > Edge)
        {
            Show("Ridge_Cry", boss);
            Strike(boss, 0, boss.MaxHP * Pct(OfBoss), DamageType.Real);
            slide = 0f;
            full.Set(0f);
            gone.Set(Falls);
            return;
        }
        if (breath.Strikes())
        {
            full.Set(Inhales);
            Show("Ridge_Breath", boss, seconds: Inhales);
        }
        if (!full.Ends())
            return;
        Show("Land_Gust", boss.position, Space.LookRotation(-Onward));
        foreach (var hero in Allies.OffWall)
            Push(hero, -Onward, 7f, 0.6f);
        Breach(Pct(OfWall));
    }
}
