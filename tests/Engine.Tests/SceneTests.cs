namespace Quillmark.Engine.Tests;

using System.Collections;

/// <summary>Life cycle, order of the frame, copies, routines and destruction.</summary>
public sealed class SceneTests : IDisposable
{
    static readonly List<string> story = [];

    public SceneTests()
    {
        World.Reset();
        story.Clear();
    }

    public void Dispose() => World.Reset();

    sealed class Teller : Component
    {
        public string Word = "";
        public Teller? Friend;
        public List<SceneObject> Known = [];

        protected override void OnCreated() => story.Add($"{Name}.created");
        protected override void OnEnabled() => story.Add($"{Name}.enabled");
        protected override void OnFirstFrame() => story.Add($"{Name}.first");
        protected override void OnFrame() => story.Add($"{Name}.frame");
        protected override void OnLateFrame() => story.Add($"{Name}.late");
        protected override void OnDisabled() => story.Add($"{Name}.disabled");
        protected override void OnDestroyed() => story.Add($"{Name}.destroyed{(SceneObject.Exists() && Friend.Exists() ? " whole" : "")}");
    }

    sealed class Idler : Component
    {
        protected override void OnFrame() { }
    }

    sealed class Breaker : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("broken on purpose");
    }

    /// <summary>Moves in the hierarchy when it is enabled or disabled, as pooled objects do.</summary>
    sealed class Mover : Component
    {
        protected override void OnEnabled() => Transform.SetAsLastSibling();
        protected override void OnDisabled() => Transform.SetParent(null);
    }

    /// <summary>Destroys itself as soon as it is enabled, and the idler on the same object, too.</summary>
    sealed class Once : Component
    {
        protected override void OnEnabled()
        {
            SceneObject.Get<Idler>()?.DestroyNow();
            DestroyNow();
        }
    }

    /// <summary>Enables itself again whenever it is disabled.</summary>
    sealed class Riser : Component
    {
        protected override void OnFrame() => story.Add("risen");

        protected override void OnDisabled()
        {
            Enabled = false;
            SceneObject.Active = Enabled = true;
        }
    }

    [Fact]
    public void Components_destroyed_in_callbacks_stay_gone_and_no_other_is_skipped()
    {
        var thing = new SceneObject("thing") { Active = false };
        thing.Add<Idler>();
        thing.Add<Once>();
        thing.Add<Teller>();
        thing.Add<Riser>();
        thing.Active = true;
        thing.Add<Riser>().DestroyNow();
        thing.DestroyNow();
        World.Frame();
        Assert.Equal(["thing.created", "thing.enabled", "thing.disabled", "thing.destroyed"], story);
    }

    [Fact]
    public void Switching_a_parent_reaches_all_children_even_if_one_moves()
    {
        var parent = new SceneObject("parent") { Active = false };
        new SceneObject("mover", parent.Transform).Add<Mover>();
        var next = new SceneObject("next", parent.Transform);
        parent.Active = true;
        Assert.True(next.ActiveInHierarchy);
        next.Transform.SetAsLastSibling();
        parent.Active = false;
        Assert.False(next.ActiveInHierarchy);
    }

    [Fact]
    public void A_component_lives_through_its_callbacks_in_order()
    {
        var o = new SceneObject("a");
        o.Add<Teller>();
        Assert.Equal(["a.created", "a.enabled"], story);
        World.Frame();
        World.Frame();
        o.Active = false;
        World.Frame();
        o.Active = true;
        o.Destroy();
        Assert.True(o.Exists());
        Assert.Null(o.Transform.Parent);
        Assert.Null(World.Find("a"));
        World.Frame();
        Assert.False(o.Exists());
        Assert.Equal(["a.created", "a.enabled", "a.first", "a.frame", "a.late", "a.frame", "a.late", "a.disabled", "a.enabled",
            "a.frame", "a.late", "a.disabled", "a.destroyed"], story);
    }

    [Fact]
    public void Creation_waits_for_the_first_activation()
    {
        var parent = new SceneObject("p") { Active = false };
        var child = new SceneObject("c", parent.Transform);
        child.Add<Teller>();
        Assert.Empty(story);
        parent.Active = true;
        Assert.Equal(["c.created", "c.enabled"], story);
    }

    [Fact]
    public void Destroy_callbacks_see_the_whole_tree()
    {
        var parent = new SceneObject("p");
        var a = parent.Add<Teller>();
        var b = new SceneObject("c", parent.Transform).Add<Teller>();
        (a.Friend, b.Friend) = (b, a);
        parent.DestroyNow();
        Assert.Equal(["p.destroyed whole", "c.destroyed whole"], story.Where(s => s.Contains("destroyed")));
        Assert.False(b.Exists());
    }

    [Fact]
    public void A_copy_points_into_itself_and_is_complete_before_it_wakes()
    {
        var master = SceneObject.CreateMaster("m");
        var child = SceneObject.CreateMaster("k", master.Transform);
        var a = master.Add<Teller>();
        a.Friend = child.Add<Teller>();
        a.Known.Add(child);
        a.Word = "hi";
        child.Transform.LocalPosition = new Vector3(1, 2, 3);
        Assert.Empty(story);

        var copy = master.Copy(new Vector3(10, 0, 0), Quaternion.Identity);
        var twin = copy.Get<Teller>()!;
        Assert.Equal("hi", twin.Word);
        Assert.Same(copy.Transform.Children[0].SceneObject, twin.Friend!.SceneObject);
        Assert.Same(copy.Transform.Children[0].SceneObject, twin.Known[0]);
        Assert.Equal(new Vector3(11, 2, 3), twin.Friend.Transform.Position);
        Assert.Equal(["m.created", "m.enabled", "k.created", "k.enabled"], story);
    }

    [Fact]
    public void One_broken_component_does_not_stop_the_others()
    {
        new SceneObject("x").Add<Breaker>();
        new SceneObject("a").Add<Teller>();
        World.Frame();
        Assert.Contains("a.frame", story);
    }

    /// <summary>Starts a routine in its first frame, and records the frames in which the routine continues.</summary>
    sealed class Starter : Component
    {
        public readonly List<int> Frames = [];
        public Wait? Wait;

        protected override void OnFirstFrame() => StartRoutine(Steps());

        IEnumerator Steps()
        {
            Frames.Add(Clock.FrameCount);
            yield return Wait;
            Frames.Add(Clock.FrameCount);
        }
    }

    [Fact]
    public void A_wait_begun_in_a_callback_lasts_to_the_next_frame_but_for_the_end_of_this_one()
    {
        var next = new SceneObject("next").Add<Starter>();
        var timed = new SceneObject("timed").Add<Starter>();
        var end = new SceneObject("end").Add<Starter>();
        (timed.Wait, end.Wait) = (Wait.Seconds(0f), Wait.EndOfFrame);
        World.Frame();
        World.Frame();
        Assert.Equal([1, 2], next.Frames);
        Assert.Equal([1, 2], timed.Frames);
        Assert.Equal([1, 1], end.Frames);
    }

    [Fact]
    public void A_wait_that_fails_ends_its_routine_and_no_other()
    {
        var host = new SceneObject("h").Add<Idler>();
        var isBroken = false;
        var steps = 0;
        IEnumerator Failing()
        {
            yield return Wait.Until(() => isBroken ? throw new InvalidOperationException("broken on purpose") : false);
        }
        IEnumerator Counting()
        {
            for (; ; steps++)
                yield return null;
        }
        var failing = host.StartRoutine(Failing());
        host.StartRoutine(Counting());
        isBroken = true;
        World.Frame();
        World.Frame();
        Assert.Equal((true, 2), (failing.IsStopped, steps));
    }

    [Fact]
    public void Routines_start_at_once_wait_nest_and_stop()
    {
        var host = new SceneObject("h").Add<Idler>();
        var log = new List<string>();
        IEnumerator Inner()
        {
            log.Add("inner");
            yield return Wait.Seconds(0.1f);
            log.Add("inner end");
        }
        IEnumerator Outer()
        {
            log.Add("outer");
            yield return Inner();
            yield return null;
            log.Add("outer end");
        }
        var routine = host.StartRoutine(Outer());
        Assert.Equal(["outer", "inner"], log);
        for (var i = 0; i < 5; i++)
            World.Frame();
        Assert.Equal("inner end", log[^1]);
        World.Frame();
        Assert.True(routine.IsDone);

        IEnumerator Suicide()
        {
            host.StopAllRoutines();
            log.Add("last step");
            yield return null;
            log.Add("never");
        }
        host.StartRoutine(Suicide());
        World.Frame();
        World.Frame();
        Assert.Equal("last step", log[^1]);
    }

    [Fact]
    public void A_new_scene_replaces_the_old_but_not_what_persists()
    {
        World.SceneSource = name => name == "town" ? () => _ = new SceneObject("house") : null;
        new SceneObject("old");
        new SceneObject("kept") { IsPersistent = true };
        var missing = World.LoadScene("nowhere");
        World.Frame();
        Assert.True(missing is { IsDone: true, IsLoaded: false });
        Assert.NotNull(World.Find("old"));
        World.LoadScene("town");
        World.Frame();
        Assert.Equal(["kept", "house"], World.Roots.Select(r => r.Name));
    }

    [Fact]
    public void An_idle_scene_of_a_thousand_objects_allocates_nothing()
    {
        for (var i = 0; i < 1000; i++)
            new SceneObject("o").Add<Idler>();
        // The least of a few rounds: background work of earlier tests may still come in during one of them.
        var least = long.MaxValue;
        for (var round = 0; round < 4; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 50; i++)
                World.Frame();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
    }

    [Fact]
    public void Tweens_run_in_scaled_time_and_tell_their_end_once()
    {
        var value = 0f;
        var ends = 0;
        var tween = Tween.To(() => value, v => value = v, 10f, 0.2f).With(Ease.Linear).OnKill(() => ends++);
        World.Frame();
        Assert.Equal(1f, value, 3);
        Clock.Scale = 2f;
        for (var i = 0; i < 5; i++)
            World.Frame();
        tween.Kill();
        Assert.Equal((10f, 1, false), (value, ends, tween.IsPlaying));

        var order = new List<int>();
        Sequence.New().AppendCall(() => order.Add(1)).Pause(0.02f).AppendCall(() => order.Add(3)).InsertCall(0.01f, () => order.Add(2));
        Clock.Scale = 10f;
        World.Frame();
        Assert.Equal([1, 2, 3], order);
    }

    [Fact]
    public void A_killed_sequence_ends_once_with_all_its_parts()
    {
        var told = new List<string>();
        Sequence whole = null!;
        var part = Tween.Run(1f, _ => told.Add("ran")).OnKill(() => told.Add("part"));
        whole = Sequence.New().AppendCall(() => whole.Kill()).Append(part);
        whole.OnComplete(() => told.Add("complete")).OnKill(() => told.Add("whole"));
        World.Frame();
        World.Frame();
        Assert.Equal(["part", "whole"], told);
        Assert.False(part.IsPlaying);

        told.Clear();
        Tween last = null!;
        last = Tween.Run(0.02f, _ => last.Kill()).OnComplete(() => told.Add("complete")).OnKill(() => told.Add("killed"));
        World.Frame();
        Assert.Equal(["killed"], told);
    }

    [Fact]
    public void A_sequence_takes_over_a_running_tween_and_no_other_loses_its_end()
    {
        var ends = 0;
        var taken = Tween.Run(0.1f, _ => { }).OnComplete(() => ends++);
        Tween.Call(0.02f, () => Sequence.New().Append(taken));
        Tween.Run(0.1f, _ => { }).OnComplete(() => ends++);
        for (var i = 0; i < 10; i++)
            World.Frame();
        Assert.Equal(2, ends);
    }

    [Fact]
    public void A_tween_that_fails_or_loses_its_target_tells_its_end_and_stops_no_other()
    {
        var told = new List<string>();
        var gone = new SceneObject("gone");
        Tween.Run(1f, _ => throw new InvalidOperationException("broken on purpose")).OnKill(() => told.Add("failed"));
        Tween.Run(1f, _ => { }).On(gone).OnKill(() => throw new InvalidOperationException("broken on purpose"));
        Sequence.New().Append(Tween.Run(0.02f, _ => told.Add("ran")).On(gone).OnComplete(() => told.Add("complete")))
            .AppendCall(() => told.Add("next"));
        gone.DestroyNow();
        World.Frame();
        World.Frame();
        Assert.Equal(["failed", "next"], told);
    }
}

public sealed class SpaceTests
{
    [Fact]
    public void AnglesHaveTheSameBitsOnEveryMachine()
    {
        var hash = 17;
        for (var x = -20f; x <= 20f; x += 0.0371f)
        {
            var ratio = x / 20f;
            Assert.Equal(Math.Sin(x), Trig.Sin(x), 3e-7);
            Assert.Equal(Math.Cos(x), Trig.Cos(x), 3e-7);
            Assert.Equal(Math.Acos(ratio), Trig.Acos(ratio), 3e-7);
            Assert.Equal(Math.Asin(ratio), Trig.Asin(ratio), 3e-7);
            Assert.Equal(Math.Atan2(x, 3), Trig.Atan2(x, 3f), 3e-7);
            Assert.Equal(Math.Atan2(3, x), Trig.Atan2(3f, x), 3e-7);
            foreach (var value in (float[])[Trig.Sin(x), Trig.Cos(x), Trig.Acos(ratio), Trig.Asin(ratio), Trig.Atan2(x, 3f),
                Trig.Atan2(-3f, x)])
                hash = unchecked(hash * 31 + BitConverter.SingleToInt32Bits(value));
        }
        Assert.Equal((0f, 1f, 0f, MathF.PI), (Trig.Sin(0f), Trig.Cos(0f), Trig.Atan2(0f, 0f), Trig.Atan2(0f, -1f)));
        Assert.Equal(1662255701, hash);
    }

    [Theory]
    [InlineData(0, 0, 1, 0, 0)]
    [InlineData(1, 0, 0, 0, 90)]
    [InlineData(0, -1, 0, 90, 0)]
    [InlineData(-1, 0, 0, 0, 270)]
    [InlineData(1, 0, 1, 0, 45)]
    public void Looking_turns_forward_to_the_direction(float x, float y, float z, float pitch, float yaw)
    {
        var direction = new Vector3(x, y, z);
        var look = Space.LookRotation(direction);
        Assert.True(Space.Length(Space.Rotate(look, Vector3.UnitZ) - Space.Normalize(direction)) < 0.0001f);
        var euler = Space.ToEuler(look);
        Assert.Equal((pitch, yaw), (MathF.Round(euler.X), MathF.Round(euler.Y) % 360));
    }

    [Fact]
    public void Euler_angles_stay_below_a_full_turn() =>
        Assert.Equal(0f, Space.ToEuler(Space.FromEuler(0f, -0.000001f, 0f)).Y);

    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(80, 350, 5)]
    [InlineData(300, 100, 200)]
    public void Euler_angles_survive_a_round_trip(float x, float y, float z)
    {
        var q = Space.FromEuler(x, y, z);
        var again = Space.FromEuler(Space.ToEuler(q));
        Assert.Equal(1f, MathF.Abs(Quaternion.Dot(q, again)), 4);
        // z first, then x, then y.
        var inSteps = Space.Multiply(Space.AngleAxis(y, Vector3.UnitY),
            Space.Multiply(Space.AngleAxis(x, Vector3.UnitX), Space.AngleAxis(z, Vector3.UnitZ)));
        Assert.Equal(1f, MathF.Abs(Quaternion.Dot(q, inSteps)), 4);
    }
}
