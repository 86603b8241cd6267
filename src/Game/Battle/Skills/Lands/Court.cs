namespace Quillmark;

/// <summary>
/// Three judges sleep above the field. Each shot that the player aims makes a noise at his gun and where it hits; what the gun fires by
/// itself makes one only at the wall. Noise wakes the judges, and silence lets them doze off. When all are awake, their hammer strikes the
/// loudest place. A boss shouts to make the wall the loudest.
/// </summary>
public sealed class UnitSkill4006 : LandThing
{
    /// <summary>
    /// Indexes of the row's numbers: shots that wake the judges, the hammer's radius, and its damage to units, to the wall and to a boss,
    /// in percent of life.
    /// </summary>
    const int Sleep = 2, Width = 3, OfLife = 4, OfWall = 5, OfLord = 8;

    /// <summary>Shots that the judges forget in a second, and seconds between two shouts of a boss.</summary>
    const int Dozing = 6, ShoutEvery = 7;

    /// <summary>The gavel's row in Data/Monsters.</summary>
    const int Gavel = 4061;

    /// <summary>
    /// The share of a noise that is left after a second; the gun's loudness beside a hit's; seconds for which the judges are content after
    /// a verdict.
    /// </summary>
    const float Echo = 0.86f, OfGun = 0.75f, Content = 4f;

    readonly List<Noise> noises = [];
    Noise wall = null!;
    Interval shout;
    BattleUnit? gavel;
    float awake, rest;

    sealed class Noise(Vector3 place)
    {
        public Vector3 Place = place;
        public float Loudness;
        public Countdown Seen;
    }

    /// <summary>The enemy whose place is the best to make loud: where a noise has begun, in a crowd, and away from the heroes.</summary>
    public override Vector3? Aim
    {
        get
        {
            var (best, most) = (default(BattleUnit), 0f);
            foreach (var enemy in Allies)
            {
                var guilt = Allies.InCircle(enemy.position, Sec(Width)).Count() + (enemy.isBoss ? 5f : 0f)
                    - Enemies.OffWall.InCircle(enemy.position, Sec(Width)).Count();
                foreach (var noise in noises)
                    if (noise != wall && Space.Length(noise.Place - enemy.position) < Sec(Width))
                        guilt += noise.Loudness;
                foreach (var other in Allies)
                    guilt -= IsInTheWay(other, enemy) ? 2f : 0f;
                if (best == null || guilt > most)
                    (best, most) = (enemy, guilt);
            }
            return best?.position;
        }
    }

    protected override bool IsTheirs => true;
    protected override float Start => 0.1f;
    protected override bool IsTarget => false;
    protected override Targets Reach => Everyone.OffWall.InCircle(Loudest.Place, Sec(Width));

    Noise Loudest
    {
        get
        {
            var loudest = wall;
            foreach (var noise in noises)
                if (noise.Loudness > loudest.Loudness)
                    loudest = noise;
            return loudest;
        }
    }

    protected override void Begin()
    {
        base.Begin();
        noises.Add(wall = new Noise(master.position with { X = master.position.X - 1f, Y = 0f }));
        shout = new Interval(Sec(ShoutEvery));
        if (Commander is not { } commander)
            return;
        On(commander.aa.events, Ev.Shoot, (_, gun) => Hear(gun.position with { Y = 0f }, wall, OfGun));
        On(commander.theUnit.events, Ev.AfterCauseDamage, (hit, guard, _) =>
        {
            if (IsAimed && (hit.damageTag & DamageTag.Bullet) != 0 && guard.Unit.position with { Y = 0f } is var place)
                Hear(place, NoiseAt(place), 1f);
        });
    }

    protected override Vector3? Choose() => new(-20.5f, 0f, 8.6f);

    protected override void Stand()
    {
        foreach (var noise in noises)
        {
            noise.Loudness *= MathF.Pow(Echo, BattleConst.deltaTime2);
            noise.Seen.Ends();
        }
        noises.RemoveAll(noise => noise != wall && noise.Loudness < 0.1f);
        awake = MathF.Max(0f, awake - Sec(Dozing) * BattleConst.deltaTime2);
        if (Boss is { } boss && shout.Strikes())
        {
            Show("Court_Shout", boss);
            wall.Loudness += 8f;
        }
        var share = MathF.Min(1f, awake / Sec(Sleep));
        Thing!.modelPoints?.DressUp($"court_{(int)(share * 3f)}");
        rest = MathF.Max(0f, rest - BattleConst.deltaTime2);
        Swing(share);
        if (share == 1f)
            Judge();
    }

    /// <summary>Moves the gavel over the loudest place, lower the more the judges are awake. After a verdict it rises again.</summary>
    void Swing(float share)
    {
        const float High = 8f, Low = 3.5f;
        gavel ??= Put(Gavel, Loudest.Place);
        if (rest > 0f)
            gavel.transform.position.Y = High * (1f - rest / Content);
        else
            gavel.transform.position = Vector3.Lerp(gavel.position, Loudest.Place with { Y = High - (High - Low) * share }, 0.2f);
        if (gavel.modelPoints is { } model)
            model.Actor.Stature = Math.Clamp(SizeAt(share), 0.01f, 1f);
    }

    /// <summary>
    /// Returns the gavel's size: it is hidden while the judges sleep. Behind a large leader of the enemies it would be mistaken for
    /// something else, so that only its strike is shown then.
    /// </summary>
    float SizeAt(float share) =>
        Battle.unitList.Exists(static one => one is { isMyCamp: false, IsDead: false, modelPoints.Actor.Leads: true }) ? rest - Content + 1f
        : rest > 0f ? 1f : 3f * share;

    /// <summary>Adds to a noise, and shows that at most every 0.45 seconds.</summary>
    void Hear(Vector3 place, Noise noise, float loudness)
    {
        const float between = 0.45f;
        if (!noise.Seen.IsRunning)
        {
            noise.Seen.Set(between);
            Show("Court_Noise", place);
        }
        noise.Loudness += loudness;
        if (noise == wall && rest == 0f)
            awake++;
    }

    /// <summary>Returns the noise at this place, which follows the units that make it, or a new one.</summary>
    Noise NoiseAt(Vector3 place)
    {
        var noise = noises.Find(noise => noise != wall && Space.Length(noise.Place - place) < Sec(Width));
        if (noise == null)
            noises.Add(noise = new Noise(place));
        noise.Place = Vector3.Lerp(noise.Place, place, 0.5f);
        return noise;
    }

    void Judge()
    {
        Show("Court_Verdict", Loudest.Place).Over(Reach.Area, 0.9f);
        gavel!.transform.position = Loudest.Place;
        if (Loudest == wall)
            Breach(Pct(OfWall));
        else
            foreach (var unit in Reach)
                WoundInFull(unit, Pct(unit.isBoss ? OfLord : OfLife));
        noises.RemoveAll(noise => noise != wall);
        wall.Loudness = awake = 0f;
        rest = Content;
    }
}
