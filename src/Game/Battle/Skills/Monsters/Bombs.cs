namespace Quillmark;

/// <summary>A walking bomb: it goes off when it touches an enemy or stands at the player's wall, and when it is killed.</summary>
public abstract class Bomb(string blast) : UnitSkill
{
    const float Fuse = 1f;
    protected const float Radius = 8f;

    Interval look = new(0.2f, carry: true);
    bool isSpent;

    protected override string Sign => "Way_bomb";

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () =>
        {
            if (master.currentState != UnitState.Come && look.Strikes())
                CheckExplode();
        });
        On(Ev.Dead, () =>
        {
            if (!isSpent)
                Explode();
        });
    }

    public void CheckExplode()
    {
        if (Enemies.Within(Fuse).Any() || IsWallWithin(Fuse))
            Explode();
    }

    public void Explode()
    {
        isSpent = true;
        Show(blast, master.positionMid, master.transform.rotation).Over(Enemies.Within(Radius).Area);
        Burst();
        Kill(master, evenSteady: true);
    }

    protected virtual void Burst()
    {
        // One package for all targets: once it is critical for one of them, it stays so for the rest.
        var hit = Blast();
        foreach (var enemy in Enemies.Within(Radius))
            BattleCore.HandlePackage(enemy, hit);
        if (IsWallWithin(Radius) && master.theWallE is { } wall)
            BattleCore.HandlePackage(wall, hit);
    }

    protected DamagePackage Blast() => HitOf(Pct(1), master.HP * Pct(0));

    bool IsWallWithin(float distance) =>
        !master.isMyCamp && Battle.GetWall(master.enemyCamp) != null && Battle.GetTheWallDistance(master, master.enemyCamp) <= distance;
}
public sealed class UnitSkill4() : Bomb("baozibaozha");
public sealed class UnitSkill88() : Bomb("baozibaozha_8");

/// <summary>A mine whose blast damages every wall in reach.</summary>
public sealed class UnitSkill106() : Bomb("xiaoguai_SpiderMines_skill01")
{
    protected override string Sign => "xiaoguai_SpiderMines_beidong";

    protected override void Burst()
    {
        foreach (var enemy in Enemies.WithWalls.OffWall.Within(Radius))
            BattleCore.HandlePackage(enemy, Blast());
    }
}
