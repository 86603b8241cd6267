namespace Quillmark;

/// <summary>Moves the camera up, so that a boss is completely in sight, and back down to the wall as he comes down the field.</summary>
sealed class Outlook(Statures statures)
{
    /// <summary>The x from which an entering unit is visible from head to foot.</summary>
    const float Entered = -21.5f;

    /// <summary>The camera's first position. Shakes and open lists move the camera, too.</summary>
    Vector3? home;

    /// <summary>How far the camera has gone up for the boss.</summary>
    float met;

    public static bool IsInSight(BattleUnit boss) => boss.position.X >= Entered;

    /// <summary>Updates the camera, once per frame.</summary>
    public void Follow(BattleUnit? boss)
    {
        if (BattleManager.Instance.Rules.IsArena || Camera.Main is not { } camera || Hud.OfBattle is { IsListOpen: true })
            return;
        var up = camera.Transform.Up;
        var raised = Vector3.Dot(camera.Transform.Position - (home ??= camera.Transform.Position), up);
        // The camera comes to rest, because drawing a moving view costs more time.
        var step = Meet(boss, camera) - raised;
        if (MathF.Abs(step) > 0.001f)
            camera.Transform.Position += up * (MathF.Abs(step) > 0.02f ? step * MathF.Min(1f, Clock.Delta * 5f) : step);
    }

    /// <summary>
    /// Returns how far the camera has to go up to show a boss's head below his health bar. Small movements of the boss don't change it.
    /// </summary>
    float Meet(BattleUnit? boss, Camera camera)
    {
        const float air = 0.045f, farthest = 3.6f, room = 0.4f, nod = 1.2f;
        if (boss is not { IsDead: false })
            return met = 0f;
        // The camera is there before the boss.
        var place = boss.position with { X = MathF.Max(boss.position.X, Entered) };
        var top = place + (boss.positionTop - boss.position) * statures.Of(boss);
        var highest = (Hud.Free.Called / UIRoot.ScreenSize.Y - air) * camera.HeightInSight;
        var above = Vector3.Dot(top - home!.Value, camera.Transform.Up) - highest;
        if (above > met || above < met - nod)
            met = Math.Clamp(above + room, 0f, farthest);
        return met;
    }
}
