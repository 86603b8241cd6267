namespace Quillmark;

/// <summary>
/// Moves the view with what there is to see: up to meet a boss; as he comes down the field, the wall comes back into sight.
/// </summary>
sealed class Outlook(Statures statures)
{
    /// <summary>Whoever walks in is seen from head to foot from here on.</summary>
    const float Entered = -21.5f;

    /// <summary>Where the camera stood at first. Shakes and open lists move it, too.</summary>
    Vector3? home;

    /// <summary>How far the view has gone up to meet the boss.</summary>
    float met;

    public static bool IsInSight(BattleUnit boss) => boss.position.X >= Entered;

    /// <summary>Once a frame.</summary>
    public void Follow(BattleUnit? boss)
    {
        if (BattleManager.Instance.Rules.IsArena || Camera.Main is not { } camera || Hud.OfBattle is { IsListOpen: true })
            return;
        var up = camera.Transform.Up;
        var raised = Vector3.Dot(camera.Transform.Position - (home ??= camera.Transform.Position), up);
        // It comes to rest: a view that moves costs more than one that stands.
        var step = Meet(boss, camera) - raised;
        if (MathF.Abs(step) > 0.001f)
            camera.Transform.Position += up * (MathF.Abs(step) > 0.02f ? step * MathF.Min(1f, Clock.Delta * 5f) : step);
    }

    /// <summary>A boss's head stands free of his bar. A nod moves nothing.</summary>
    float Meet(BattleUnit? boss, Camera camera)
    {
        const float air = 0.045f, farthest = 3.6f, room = 0.4f, nod = 1.2f;
        if (boss is not { IsDead: false })
            return met = 0f;
        // It is there before him.
        var place = boss.position with { X = MathF.Max(boss.position.X, Entered) };
        var top = place + (boss.positionTop - boss.position) * statures.Of(boss);
        var highest = (Hud.Free.Called / UIRoot.ScreenSize.Y - air) * camera.HeightInSight;
        var above = Vector3.Dot(top - home!.Value, camera.Transform.Up) - highest;
        if (above > met || above < met - nod)
            met = Math.Clamp(above + room, 0f, farthest);
        return met;
    }
}
