namespace Quillmark.Battle.Tests;

public class FieldTests
{
    readonly TestField field = new(BattleMode.WorldPVE);

    BattleManager Battle => this.field.Battle;

    [Theory]
    [InlineData(MarkerType.Circle, 3f, 0f, 2f, 0f, true)]
    [InlineData(MarkerType.Circle, 3f, 0f, 0.4f, 0f, false)]
    [InlineData(MarkerType.Sector, 5f, 2.5f, 8f, 60f, true)]
    [InlineData(MarkerType.Sector, 5f, 3.2f, 8f, 60f, false)]
    [InlineData(MarkerType.Direction, 5f, 2f, 1.6f, 10f, true)]
    [InlineData(MarkerType.Direction, 5f, 2f, 1.4f, 10f, false)]
    [InlineData(MarkerType.Direction, -1f, 0f, 5f, 10f, false)]
    [InlineData(MarkerType.Horizontal, 3f, 9f, 1.6f, 0f, true)]
    [InlineData(MarkerType.Vertical, 9f, 1f, 0.6f, 0f, true)]
    [InlineData(MarkerType.None, 9f, 9f, 0f, 0f, true)]
    public void AMarkersShapeContainsTheUnitsThatItTouches(MarkerType shape, float x, float z, float range, float length, bool isInside)
    {
        // Aimed from the middle of the field along x, at a point five ahead.
        var unit = field.Add(2, x, z);
        var found = Battle.GetInRangesUnitByMarker(2, new Vector3(5f, 0f, 0f), range, shape, Vector3.Zero, length, true, false);
        Assert.Equal(isInside, found.Contains(unit));
    }

    /// <summary>A card comes too soon if it would only reach enemies that can't be hit yet. A card that helps never does.</summary>
    [Theory]
    [InlineData(true, false, null, true)]
    [InlineData(true, true, null, false)]
    [InlineData(false, true, null, false)]
    [InlineData(false, false, null, false)]
    [InlineData(true, false, "heroes", false)]
    public void ACardIsTooEarlyForEnemiesThatCantBeHitYet(bool hasComing, bool hasOther, string? helps, bool isTooSoon)
    {
        if (hasComing)
            field.Add(2, 5f).prepareing = true;
        if (hasOther)
            field.Add(2, 6f);
        field.Add(2, -10f);
        var card = new Card { master = Battle.protagonist!, markerType = MarkerType.Circle, markerRadius = 3f, helps = helps };
        Assert.Equal(isTooSoon, Battle.IsTooSoon(card, new Vector3(5f, 0f, 0f)));
    }

    [Fact]
    public void OfEquallyNearUnitsTheOlderOneIsChosen()
    {
        var source = field.Add(1);
        var (elder, touching) = (field.Add(2, 5f), field.Add(2, 0.5f));
        field.Add(2, -5f);
        Assert.Equal(touching, Battle.GetTheNearestUnit(source, 2, out _, true, false));
        touching.prepareing = true;
        Assert.Equal(elder, Battle.GetTheNearestUnit(source, 2, out var distance, true, false));
        Assert.Equal(4f, distance);
        touching.prepareing = false;
        // The only unit far from this one is the statue in its corner.
        Assert.NotEqual(source, Battle.GetTheFarthestUnit(touching, 1, out distance, true, false));
    }

    [Fact]
    public void DistancesToAWallAreMeasuredToItsLine()
    {
        // The wall stands at x = 30.
        var unit = field.Add(2, 20f, 7f);
        Assert.Equal(10f, BattleCore.GetDistance(unit, Battle.wall!), 0.001f);
        Assert.Equal(new Vector3(30f, Battle.wall!.position.Y, 7f), Battle.GetTheWallPos(unit, 1));
        Assert.Equal(5f, Battle.GetTheWallDistance(new Vector3(45f, 0f, 0f), 1), 0.001f);
        Assert.Equal(100000000f, Battle.GetTheWallDistance(new Vector3(0f, 0f, 11f), 1));
        Assert.Equal(9999f, Battle.GetTheWallDistance(Vector3.Zero, 2));
    }

    [Fact]
    public void PointsBeyondTheMapAreMovedInside()
    {
        Assert.Equal(new Vector3(38f, 0f, 5f), Battle.CheckPosInTheMap(new Vector3(76f, 0f, 10f)));
        Assert.Equal(new Vector3(10f, 0f, 10f), Battle.CheckPosInTheMap(new Vector3(20f, 0f, 20f)));
        Assert.Equal(new Vector2(38f, 10f), Battle.ConvertWorldPositionToMapPoint(new Vector3(0.5f, 0f, -0.5f)));
    }

    [Fact]
    public void OnlyEnemiesHaveToCrossTheLineBeforeTheyFight()
    {
        var stage = new TestField(BattleMode.Normal);
        // The line is at x = -22.
        var (called, enemy) = (stage.Add(1, -30f), stage.Add(2, -30f, 5f));
        called.prepareing = enemy.prepareing = true;
        stage.Ticks(2);
        Assert.Equal((false, true), (called.prepareing, enemy.prepareing));
    }

    [Fact]
    public void PathsLeadAroundUnitsAndThreeAreFoundPerTick()
    {
        var units = Enumerable.Range(0, 5).Select(i => field.Add(1, -20f, i * 2f - 4f)).ToList();
        field.Add(2, -10f, 0f, static data => data.radius = 2f);
        field.Ticks(1);
        foreach (var unit in units)
            Battle.RequestFindPath(unit, new Vector3(5f, 0f, 0f), null);
        Assert.Equal([true, true, true, false, false], units.Select(static unit => unit.path != null));
        field.Ticks(1);
        Assert.All(units, static unit => Assert.NotNull(unit.path));
        var middle = units[2].path!;
        Assert.Equal((43, 10), (middle[^1].x, middle[^1].y));
        Assert.DoesNotContain(middle, static node => node.x == 28 && node.y == 10);
    }

    [Fact]
    public void ABlockedPathEndsAsNearAsPossible()
    {
        var finder = new AStarFindPath();
        finder.Init(10, 1);
        Assert.Equal(9, finder.FindPath(0, 0, 9, 0, [])!.Count);
        Assert.Null(finder.FindPath(3, 0, 3, 0, []));
        Assert.Equal(4, finder.FindPath(0, 0, 9, 0, [new MapRange { x = 5, y = 0, range = 0.5f }])![^1].x);
    }

    [Fact]
    public void APausedBattleRunsNoTicks()
    {
        field.Ticks(3);
        var step = Battle.fixedNum;
        BattleTLCManager.Instance!.interruption = true;
        field.Ticks(5);
        Assert.Equal(step, Battle.fixedNum);
        BattleTLCManager.Instance.interruption = false;
        field.Ticks(1);
        Assert.Equal(step + 2, Battle.fixedNum);
    }
}
