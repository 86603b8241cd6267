namespace Quillmark;

// The snowmen who come down the slope.
public sealed partial class UnitSkill4005
{
    const int Snowman = 1051, Yeti = 1053, Men = 5;
    const float Crest = -25f, Apart = 2.5f, ToOneSide = 4.6f;

    /// <summary>The snowmen's speed at first, and before the boss comes.</summary>
    const float March = 1.5f, Hurry = 2.4f;

    /// <summary>The progress from which on there is a yeti among the snowmen, who doesn't fall when his neighbours do.</summary>
    const double WithYeti = 0.4;

    /// <summary>Seconds from the fall of the last snowman to the next rank, and between the falls of two neighbours.</summary>
    const float Pause = 2.5f, Domino = 0.08f;

    readonly Party rank;

    public UnitSkill4005() => rank = new Party(Pause, LineUp);

    BattleUnit? Middle => rank.Count > 0 ? rank[rank.Count / 2] : null;

    /// <summary>Moves the snowmen straight down the slope, with any heroes who are in their way.</summary>
    void MarchOn()
    {
        if (!rank.Goes())
            return;
        var way = -Up * (March + (Hurry - March) * (float)(Battle.Progress / Battle.progressNeed)) * BattleConst.deltaTime2;
        foreach (var man in rank)
            man.transform.position += way;
        foreach (var hero in new Targets(master.camp, master).OffWall.InColumn(rank[0].position.X, 1.5f))
            hero.transform.position += way;
        if (Vector3.Dot(rank[0].position - master.position, Up) < 2f)
            Knock();
    }

    void LineUp()
    {
        var yeti = Battle.Progress < Battle.progressNeed * WithYeti ? -1 : Battle.RandomRange(1, Men - 1);
        var bank = Chance(0.5) ? -ToOneSide : ToOneSide;
        for (var i = 0; i < Men; i++)
            if (SendUnarmed(i == yeti ? Yeti : Snowman, new Vector3(Crest, 0f, bank + (i - Men / 2) * Apart), Num(Life), Pct(OfWay))
                is { } man)
                rank.Add(man);
    }

    /// <summary>Knocks over a snowman and some of his neighbours: more of them if the ball is fast and large.</summary>
    void Bowl(int hit, float force)
    {
        var (men, reach) = (rank.ToArray(), (int)MathF.Round(1f + 3.5f * force * (0.3f + Weight)));
        var fallen = 1;
        foreach (var side in (int[])[-1, 1])
            for (var i = 1; i <= reach && hit + side * i is var next && next >= 0 && next < men.Length && men[next].armyID != Yeti;
                i++, fallen++)
            {
                struck.Add(men[next]);
                In(Domino * i, () => Topple(men[next]));
            }
        Tally(men[hit].position, fallen);
        Topple(men[hit]);
    }

    void Topple(BattleUnit man)
    {
        if (man.IsDead || man.deathTrigger)
            return;
        Show("Ball_Hit", man.position);
        DoubleProgress(man);
        Kill(man, evenSteady: true);
    }

    /// <summary>Lets the snowmen who are left hit the wall.</summary>
    void Knock()
    {
        foreach (var man in rank)
            Arrive(man, Pct(OfKnock), "Ball_Burst");
    }
}
