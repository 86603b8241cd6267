namespace Quillmark;

/// <summary>Nut, slot 1: stars over the field shoot at each unit that she attacks. Strengthens the plants on her side.</summary>
public sealed class UnitSkill101211 : UnitSkill
{
    const int Most = 7;

    /// <summary>All stars on the field, the oldest first.</summary>
    public readonly List<Particle> starList = [];

    public override void InitOK()
    {
        BuffKind(UnitTag.Plant, 1012111, Pct(2), Pct(3));
        AtStart(0.1f, FirstSummon);
        On(Ev.Attack, (_, target) =>
        {
            foreach (var star in starList)
                Throw("Hero_Nut_beidong03_zidan", star.gameObject.Transform.Position, target, HitOf(0, master.ATK * Pct(0)), speed: 30f);
        });
    }

    /// <summary>Creates three stars around the middle of the field.</summary>
    public void FirstSummon()
    {
        for (var i = 0; i < 3; i++)
            Summon(RandomVector());
    }

    public Vector3 RandomVector() =>
        Battle.centerPosition + new Vector3(Battle.RandomRange(-5f, 10f), 0f, Battle.RandomRange(-10f, 10f));

    /// <summary>Creates a star, which hits the enemies under it.</summary>
    public void Summon(Vector3 position)
    {
        Show("Hero_Nut_beidong02_zhaohuan", position, seconds: 3f).Over(Enemies.InCircle(position, 5f).Area);
        AddStar(Show("Hero_Nut_beidong01", position, seconds: Endless));
        foreach (var enemy in Enemies.InCircle(position, 5f))
            Strike(enemy, Pct(1));
    }

    /// <summary>Adds a star, and removes the oldest beyond seven.</summary>
    public void AddStar(Particle star)
    {
        starList.Add(star);
        if (starList.Count > Most)
            RemoveStar(starList[0]);
    }

    public void RemoveStar(Particle star)
    {
        star.Delete();
        starList.Remove(star);
    }
}

/// <summary>Slot 2: creates a star, then all stars hit the enemies under them.</summary>
public sealed class SkillEffect101212 : SkillEffect
{
    public override bool CanUse() => Enemies.OffWall.Any();

    protected override Steps Act()
    {
        Play(1);
        yield return At(0.1f);

        var stars = Sibling<UnitSkill101211>();
        var place = (Enemies.OffWall.Random() ?? master).position;
        stars?.Summon(place + new Vector3(Battle.RandomRange(-2f, 2f), 0f, Battle.RandomRange(-2f, 2f)));
        yield return At(0.8f);

        foreach (var star in stars?.starList.ToArray() ?? [])
        {
            var middle = star.gameObject.Transform.Position;
            var struck = Enemies.InCircle(middle, 5f);
            Show("Hero_Nut_Skill01", middle, seconds: 3f).Over(struck.Area);
            foreach (var enemy in struck)
                Strike(enemy, Pct(0));
        }
    }
}

/// <summary>Slot 3, passive part: each star that Nut wears blocks a hit and returns one. After the last, new ones appear.</summary>
public sealed class UnitSkill101213 : UnitSkill
{
    Particle? crown;
    int layerCount;

    public override void InitOK()
    {
        On(Ev.SufferDamageNum, (hit, _, amount) =>
        {
            if (layerCount <= 0)
                return 0;
            layerCount--;
            CheckLayer();
            Strike(hit.source, Pct(1));
            return amount;
        });
        // The old particle was deleted with her death.
        On(Ev.Reborn, () => AddLayer(0));
    }

    public void AddLayer(int count)
    {
        layerCount += count;
        if (layerCount > 0 && crown is null or { deleteTrigger: true })
            crown = Show("Hero_Nut_Skill02_FX-Chest", master, SocketName.Chest, Endless);
    }

    /// <summary>Without any star left, removes the crown and creates new stars over the field.</summary>
    public void CheckLayer()
    {
        if (layerCount > 0)
            return;
        crown?.Delete();
        Sibling<UnitSkill101211>()?.FirstSummon();
    }
}

/// <summary>Slot 3: all stars fly to Nut and hit the enemies in their way; then she wears them.</summary>
public sealed class SkillEffect101213 : SkillEffect
{
    const float FlightTime = 0.5f;

    public override bool CanUse() => Enemies.OffWall.WithComing.Any();

    protected override Steps Act()
    {
        Play(2);
        yield return At(0.1f);

        var stars = Sibling<UnitSkill101211>();
        var flights = new List<(Particle Star, Vector3 Goal, float Step)>();
        foreach (var star in stars?.starList.ToArray() ?? [])
        {
            var from = star.gameObject.Transform.Position;
            var goal = master.position + new Vector3(Battle.RandomRange(-1f, 1f), 0f, Battle.RandomRange(-1f, 1f));
            var way = Space.Length(goal - from);
            flights.Add((star, goal, way / FlightTime * BattleConst.deltaTime2));
            foreach (var enemy in Enemies.WithWalls.InMarker(MarkerType.Direction, from, range: 3f, length: way))
                Strike(enemy, Pct(0));
        }
        for (var end = Then(FlightTime); ;)
        {
            foreach (var (star, goal, step) in flights)
                if (!star.deleteTrigger)
                    star.gameObject.Transform.Position = Space.MoveTowards(star.gameObject.Transform.Position, goal, step);
            if (age >= end)
                break;
            yield return NextTick;
        }
        yield return At(2f);

        if (stars == null)
            yield break;
        Sibling<UnitSkill101213>()?.AddLayer(stars.starList.Count);
        while (stars.starList.Count > 0)
            stars.RemoveStar(stars.starList[^1]);
    }
}
