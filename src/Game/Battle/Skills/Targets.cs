namespace Quillmark;

/// <summary>
/// A query for units: a camp, and optionally an area around or ahead of one unit, the origin. It is evaluated anew each time. A loop over
/// it allocates nothing, and may kill, summon or move units.
/// </summary>
public readonly struct Targets
{
    const double Never = double.NegativeInfinity;

    readonly int camp;
    readonly BattleUnit around;

    public Targets(int camp, BattleUnit around) => (this.camp, this.around, Shape) = (camp, around, MarkerType.None);

    MarkerType Shape { get; init; }
    Vector3 Aim { get; init; }
    Vector3 From { get; init; }
    float Range { get; init; }
    float Length { get; init; }
    bool HasWalls { get; init; }
    bool HasComing { get; init; }
    bool HasNoneOnWall { get; init; }
    bool IsFromEdge { get; init; }
    BattleUnit? Spared { get; init; }

    public Targets WithWalls => this with { HasWalls = true };

    /// <summary>Without units that stand on a wall.</summary>
    public Targets OffWall => this with { HasNoneOnWall = true };

    public Targets Except(BattleUnit? unit) => this with { Spared = unit };

    /// <summary>Also units that are still marching in.</summary>
    public Targets WithComing => this with { HasComing = true };

    /// <summary>Units within range of the origin, edge to edge, without the origin itself.</summary>
    public Targets Within(float range) => this with { IsFromEdge = true, Range = range };

    public Targets InCircle(Vector3 center, float radius) => InMarker(MarkerType.Circle, center, radius, 100f);

    /// <summary>Units in a sector ahead of the origin; the angle is the whole one.</summary>
    public Targets InSector(float radius, float angle) => InMarker(MarkerType.Sector, Ahead, radius, angle);

    /// <summary>Units in a strip ahead of the origin.</summary>
    public Targets InStrip(float halfWidth, float length) => InMarker(MarkerType.Direction, Ahead, halfWidth, length);

    /// <summary>Units in a strip across the field.</summary>
    public Targets InColumn(float x, float halfWidth) => InMarker(MarkerType.Horizontal, new Vector3(x, 0f, 0f), halfWidth, 0f);

    /// <summary>Units in a card's marker, aimed from the origin unless told otherwise.</summary>
    public Targets InMarker(MarkerType shape, Vector3 aim, float range, float length, Vector3? from = null) =>
        this with { Shape = shape, Aim = aim, From = from ?? around.position, Range = range, Length = length };

    /// <summary>This query without its area.</summary>
    public Targets Anywhere => this with { Shape = MarkerType.None, IsFromEdge = false };

    public bool IsAsked => around != null;

    /// <summary>Whether the query is limited to an area.</summary>
    public bool HasShape => around != null && (IsFromEdge || Shape != MarkerType.None);

    /// <summary>The ground that the query covers, as far as the field goes.</summary>
    public Area Area
    {
        get
        {
            // Without a wall the field ends below the view.
            const float Top = -27f, Side = 13.4f, Below = 27f;
            var wall = Battle.wall?.transform.position.X ?? Below;
            if (IsFromEdge && !(around == Battle.wall && Battle.WallIsLine))
                return Area.Circle(around.position with { Y = 0f }, Range + around.bodyRadius);
            var (from, aim) = (From with { Y = 0f }, Aim with { Y = 0f });
            switch (Shape)
            {
                case MarkerType.Circle:
                    return Area.Circle(aim, Range);
                case MarkerType.Sector:
                    return Area.Sector(from, aim - from, Range, Length);
                case MarkerType.Direction:
                    var way = Space.Normalize(aim - from);
                    var room = way.X < 0f ? (from.X - Top) / -way.X : way.X > 0f ? (20f - from.X) / way.X : 100f;
                    return Area.Band(from, way, Range, Math.Min(Length, room));
                case MarkerType.WallForward:
                // Near a wall, all along it.
                case MarkerType.None when IsFromEdge:
                    return Area.Band(new Vector3(wall, 0f, 0f), -Vector3.UnitX, Side, Range);
                case MarkerType.Horizontal:
                    return Area.Band(new Vector3(aim.X, 0f, -Side), Vector3.UnitZ, Range, Side * 2f);
                case MarkerType.Vertical:
                    return Area.Band(new Vector3(wall, 0f, aim.Z), -Vector3.UnitX, Range, wall - Top);
                default:
                    return Area.Band(new Vector3(wall, 0f, 0f), -Vector3.UnitX, Side, wall - Top);
            }
        }
    }

    public bool Any() => First() != null;

    public bool Any(Func<BattleUnit, bool> where)
    {
        foreach (var unit in Battle.unitList)
            if (Has(unit) && where(unit))
                return true;
        return false;
    }

    /// <summary>Whether the unit is in the battle and matches the query.</summary>
    public bool Contains(BattleUnit unit) => Battle.unitList.Contains(unit) && Has(unit);

    public int Count()
    {
        var count = 0;
        foreach (var unit in Battle.unitList)
            if (Has(unit))
                count++;
        return count;
    }

    public BattleUnit? First()
    {
        foreach (var unit in Battle.unitList)
            if (Has(unit))
                return unit;
        return null;
    }

    // The unit with the highest or lowest value; the first one of equals.

    public BattleUnit? Nearest(BattleUnit to) =>
        Most(to, static (unit, to) => unit == to ? Never : -BattleCore.GetDistanceContainsRadius(unit, to));

    public BattleUnit? Nearest(Vector3 to) => Most(to, static (unit, to) => -BattleCore.GetDistanceContainsRadius(unit, to));

    public BattleUnit? Farthest(BattleUnit from) =>
        Most(from, static (unit, from) => unit == from ? Never : BattleCore.GetDistanceContainsRadius(unit, from));

    /// <summary>Returns the unit with the fewest hit points, or with the smallest share of them left.</summary>
    public BattleUnit? Weakest(bool byShare = false) => Most(byShare, static (unit, byShare) => -(byShare ? unit.HPPct : unit.HP));

    /// <summary>Returns the unit with the most hit points.</summary>
    public BattleUnit? Strongest() => Most(static unit => unit.HP);

    public BattleUnit? Most(Func<BattleUnit, double> of) => Most(of, static (unit, of) => of(unit));

    /// <summary>Returns a random unit. Takes one random number if any unit matches, else none.</summary>
    public BattleUnit? Random()
    {
        var count = Count();
        if (count == 0)
            return null;
        var pick = Battle.RandomRange(0, count);
        foreach (var unit in Battle.unitList)
            if (Has(unit) && pick-- == 0)
                return unit;
        return null;
    }

    public List<BattleUnit> ToList()
    {
        var list = new List<BattleUnit>();
        foreach (var unit in this)
            list.Add(unit);
        return list;
    }

    public Enumerator GetEnumerator() => new(this);

    BattleUnit? Most<T>(T given, Func<BattleUnit, T, double> of)
    {
        var (found, most) = (default(BattleUnit), Never);
        foreach (var unit in Battle.unitList)
            if (Has(unit) && of(unit, given) is var much && much > most)
                (found, most) = (unit, much);
        return found;
    }

    static BattleManager Battle => BattleManager.Instance;

    Vector3 Ahead => around.position + around.transform.forward;

    bool Has(BattleUnit unit)
    {
        var battle = Battle;
        if (camp != -1 && unit.camp != camp || unit.prepareing && !HasComing || !HasWalls && (unit == battle.wall || unit == battle.wallE)
            || HasNoneOnWall && unit.onWall || unit == Spared)
            return false;
        if (IsFromEdge)
            return unit != around && BattleCore.GetDistanceContainsRadius(unit, around) <= Range;
        return Shape == MarkerType.None || battle.IsInMarker(unit, Aim, Range, Shape, From, Length);
    }

    /// <summary>Enumerates a copy that lies on a stack shared by all loops, so that nested loops allocate nothing.</summary>
    public ref struct Enumerator
    {
        static BattleUnit?[] stack = new BattleUnit?[256];
        static int top;

        readonly int start, end;
        int at;

        static Enumerator() => World.OnReset(static () => (stack, top) = (new BattleUnit?[256], 0));

        internal Enumerator(Targets targets)
        {
            start = top;
            foreach (var unit in Battle.unitList)
            {
                if (!targets.Has(unit))
                    continue;
                if (top == stack.Length)
                    Array.Resize(ref stack, top * 2);
                stack[top++] = unit;
            }
            end = top;
            at = start - 1;
        }

        public readonly BattleUnit Current => stack[at]!;

        public bool MoveNext() => ++at < end;

        public readonly void Dispose()
        {
            Array.Clear(stack, start, end - start);
            top = start;
        }
    }
}
