namespace Quillmark;

/// <summary>
/// The sea sends waves as wide as the field. A wave carries the enemies along, washes the heroes back, and breaks at the wall. One shot
/// breaks a part of it, which harms the enemies on it and throws them back.
/// </summary>
public sealed class UnitSkill4004 : Land
{
    /// <summary>The number of parts in a wave and the width of each; where a wave comes from, where it breaks, and its speed.</summary>
    const int Parts = 3;
    const float Width = 8.7f, Sea = -23f, Shore = 13.5f, Pace = 6.5f;

    /// <summary>How near a unit must be to ride on a part, or to fall with it.</summary>
    const float Ride = 2f, Fall = 5f;

    /// <summary>The share of the wave's speed by which heroes are washed back.</summary>
    const float Washed = 0.45f;

    readonly List<Part> wave = [];
    Countdown next;

    /// <summary>Where the water ends.</summary>
    float beach;

    /// <summary>The part on which most enemies ride, or that is about to break at the wall.</summary>
    public override Vector3? Aim
    {
        get
        {
            const float visible = -15f, nearWall = 3f;
            int Worth(Part part) => Riders(Enemies, part, Fall).Count() + (part.Place.X > nearWall ? 2 : 0);
            return wave.Where(part => part.Place.X > visible && Worth(part) > 0).MaxBy(Worth)?.Place;
        }
    }

    protected override void Begin()
    {
        const float first = 4f, usual = -13f, atLowTide = -18.5f;
        next.Set(first);
        beach = Battle.Rules is { IsCampaign: true } rules
            && BattleScripts.Row(rules.StageTable, rules.Stage()?.smallStageID)?.Text("course") == "lowtide" ? atLowTide : usual;
        On(Ev.TimeUpdate, Roll);
        WhenTapped(point =>
        {
            if (wave.Find(part => Math.Abs(point.Z - part.Place.Z) <= Width / 2f && Math.Abs(point.X - part.Place.X) < Fall) is { } part)
                WhenThere(() =>
                {
                    if (wave.Contains(part))
                        Break(part);
                });
        });
    }

    public override LandLook LookOf(BattleUnit unit)
    {
        // Bosses have their faces low down, so they wade less deep.
        const float wading = 0.3f, ofBoss = 0.08f;
        return new() { Submerged = Math.Clamp((beach - SeenAt(unit).X) * 0.1f, 0f, unit.isBoss ? ofBoss : wading) };
    }

    void Roll()
    {
        if (next.Ends())
            Come();
        for (var i = wave.Count - 1; i >= 0; i--)
            Carry(wave[i]);
    }

    void Come()
    {
        next.Set(Sec(0));
        for (var part = 0; part < Parts; part++)
        {
            var place = new Vector3(Sea, 0f, (part - Parts / 2) * Width);
            wave.Add(new Part(Show("Land_Wave", place, seconds: Endless)) { Place = place });
        }
    }

    void Carry(Part part)
    {
        var way = -Onward * Pace * BattleConst.deltaTime2;
        part.Place += way;
        part.Look.gameObject.Transform.Position = part.Place;
        foreach (var rider in Riders(Enemies, part, Ride))
            rider.transform.position += way;
        // Nobody is washed past his post: who heals and shoots from afar would stay there, among those on the wall.
        foreach (var hero in Riders(Allies, part, Ride))
            if (hero.transform.position.X < hero.backPos.X)
                hero.transform.position += way * Washed;
        if (part.Place.X < Shore)
            return;
        Show("Land_Surge", part.Place);
        Breach(Pct(1));
        Remove(part);
    }

    void Break(Part part)
    {
        Show("Land_Breaker", part.Place, Space.LookRotation(Onward));
        foreach (var rider in Riders(Enemies, part, Fall))
        {
            WoundInFull(rider, Pct(rider.isBoss ? 3 : 2));
            Push(rider, Onward, 12f, 1f);
        }
        Remove(part);
    }

    void Remove(Part part)
    {
        wave.Remove(part);
        part.Look.Delete();
    }

    static Targets Riders(Targets side, Part part, float near) =>
        side.OffWall.InMarker(MarkerType.Direction, part.Place - Vector3.UnitX, Width / 2f, near * 2f, part.Place + Vector3.UnitX * near);

    sealed class Part(Particle look)
    {
        public Particle Look => look;
        public Vector3 Place;
    }
}
