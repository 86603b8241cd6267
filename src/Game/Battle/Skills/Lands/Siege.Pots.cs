namespace Quillmark;

// Who stands on the enemy's walls.
public sealed partial class UnitSkill4020
{
    const int Imp = 4206, FirePot = 4207;

    /// <summary>On the walls beside the gate, and above it.</summary>
    static readonly Vector3[] posts = [new(-12f, 5.2f, -8.8f), new(-11.6f, 6.6f, -2.5f), new(-11.6f, 6.6f, 2.5f), new(-12f, 5.2f, 8.8f)];

    /// <summary>Seconds between two of them and that one aims, at first and before the boss comes; and that his pot flies.</summary>
    const float Between = 2.6f, BetweenLast = 1.3f, Aims = 2.1f, AimsLast = 1.5f, Flies = 1.1f;

    /// <summary>How high he holds it, how near a tap has to be, and whom its fire reaches below.</summary>
    const float Held = 2.4f, Near = 3.4f, Below = 4.5f;

    readonly List<Thrower> throwers = [];
    Countdown nextPot;

    /// <summary>The next one who throws; else what else there is to shoot at.</summary>
    public override Vector3? Aim => throwers.Count > 0 ? GroundBehind(throwers[0].Pot.position) : AimAtBoss;

    /// <summary>Where somebody taps on the ground who taps on what is so high.</summary>
    static Vector3 GroundBehind(Vector3 place)
    {
        const float slant = 0.84f, middle = 1.6f;
        return new Vector3(place.X - place.Y * slant - middle, 0f, place.Z);
    }

    void Defend()
    {
        if (Boss is { } boss)
            Wear(guard, boss);
        else
            Lower();
        for (var i = throwers.Count - 1; i >= 0; i--)
            throwers[i].Act();
        if (Battle is { boss: null, summonTrigger: false } || Battle.boss != null && !IsManned)
            return;
        nextPot.Ends();
        if (nextPot.IsRunning || ram == null && throwers.Count > 1)
            return;
        var heat = Battle.boss != null ? 1f : (float)(Battle.Progress / Battle.progressNeed);
        nextPot.Set(Between + (BetweenLast - Between) * heat);
        var post = posts[Battle.RandomRange(0, posts.Length)];
        if (!throwers.Exists(thrower => thrower.Post == post) && (Battle.boss == null || MathF.Abs(post.Z) > 5f))
            throwers.Add(new Thrower(this, post, Aims + (AimsLast - Aims) * heat));
    }

    void TakeShot(Vector3 point)
    {
        var (nearest, distance) = (default(Thrower), Near);
        foreach (var thrower in throwers)
            if (Math.Min(Away(thrower.Pot), Away(thrower.Imp)) is var away && away < distance)
                (nearest, distance) = (thrower, away);
        if (nearest != null)
            nearest.Burst();
        else
            TakeShotAtBoss(point);

        float Away(BattleUnit unit) => Space.Length(GroundBehind(unit.position) - point);
    }

    void Abandon()
    {
        foreach (var thrower in throwers.ToArray())
            thrower.Leave();
    }

    /// <summary>He lifts his pot, and throws it at what is nearest to the gate.</summary>
    sealed class Thrower
    {
        readonly UnitSkill4020 land;
        readonly Particle sign;
        readonly float aims;
        float time;
        Vector3 goal;

        public Thrower(UnitSkill4020 land, Vector3 post, float aims)
        {
            (this.land, Post, this.aims) = (land, post, aims);
            (Imp, Pot) = (Stand(UnitSkill4020.Imp), Stand(FirePot));
            Imp.ChangeCurrentState(UnitState.Win, -1, true);
            // Whoever stands before the wall doesn't hide it.
            if (Pot.modelPoints?.Figure is { } figure)
                figure.SortingOrder = 1;
            sign = land.Show("Siege_Pot", Pot, seconds: Endless);
        }

        public Vector3 Post { get; }
        public BattleUnit Imp { get; }
        public BattleUnit Pot { get; }

        BattleUnit Stand(int army)
        {
            var unit = land.Put(army, Post, isTarget: army == FirePot);
            unit.SetAI(new FoolishAI());
            return unit;
        }

        public void Act()
        {
            var before = time;
            time += BattleConst.deltaTime2;
            if (time < aims)
            {
                // Up it goes.
                Pot.transform.position = Post + Vector3.UnitY * (Held * MathF.Min(1f, time * 3f));
                return;
            }
            if (before < aims)
            {
                goal = land.ram is { position.X: < Line } ram ? ram.position : land.master.position with { Z = Post.Z };
                Imp.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
            }
            var share = (time - aims) / Flies;
            Pot.transform.position = Vector3.Lerp(Post + Vector3.UnitY * Held, goal, share) + Vector3.UnitY * (MathF.Sin(share * MathF.PI) * 5f);
            if (share >= 1f)
                Hit();
        }

        void Hit()
        {
            land.Show("Siege_Hit", goal);
            if (goal.X > Home)
                land.Strike(land.master, 0, land.master.MaxHP * land.Pct(PotOfWall), DamageType.Real);
            else if (land.ram is { } ram && Space.Length(ram.position - goal) < 5f)
                land.Strike(ram, 0, ram.MaxHP * land.Pct(PotOfRam), DamageType.Real);
            Leave();
        }

        /// <summary>Over his own people.</summary>
        public void Burst()
        {
            var foot = new Vector3(Front + 3f, 0f, Post.Z * 0.7f);
            land.Show("Siege_Burst", Pot.position);
            land.Show("Siege_Rain", foot);
            var burnt = 0;
            foreach (var enemy in land.Enemies.OffWall.InCircle(foot, Below))
                if (!enemy.isBoss)
                {
                    land.Wound(enemy, land.Pct(PotOfOthers));
                    burnt++;
                }
            land.Tally(foot, burnt);
            if (Battle.boss is { IsDead: false } boss)
                land.Scorch(boss);
            else
                Battle.Progress += Battle.progressNeed * land.Pct(PotOfGate);
            land.Cheer();
            Leave();
        }

        public void Leave()
        {
            sign.Delete();
            land.TakeAway(Imp);
            land.TakeAway(Pot);
            land.throwers.Remove(this);
        }
    }
}
