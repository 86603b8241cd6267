namespace Quillmark;

// What the player breaks for what is in it.

/// <summary>A bell that calls the wind: it blows all enemies back.</summary>
public sealed class UnitSkill4017 : LandThing
{
    /// <summary>Before the heroes.</summary>
    const float NearTheWall = 3f;

    public override bool IsRipe
    {
        get
        {
            var near = 0;
            foreach (var enemy in Enemies)
                near += enemy.position.X > NearTheWall ? 1 : 0;
            return near > 1;
        }
    }

    protected override void Break()
    {
        Show("Land_Gust", Place, Space.LookRotation(Onward)).Over(Enemies.Area, 0.8f);
        foreach (var enemy in Enemies)
            Push(enemy, Onward, Sec(2), 0.6f);
    }
}
