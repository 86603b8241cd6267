namespace Quillmark;

// The imps on the enemy's walls, and their pots.
public sealed partial class UnitSkill4020
{
    const int Imp = 4206, FirePot = 4207;
    const string ColdPot = "cold_pot";

    /// <summary>The imps' places: on the walls beside the gate, and above it.</summary>
    static readonly Vector3[] posts = [new(-12f, 3.6f, -7f), new(-11.6f, 5f, 0f), new(-12f, 3.6f, 7.8f)];

    /// <summary>
    /// Seconds between two imps, and for which a pot burns before it is thrown, both at first and before the boss comes; seconds for which
    /// an imp lifts a pot, and for which it flies.
    /// </summary>
    const float Between = 2.4f, BetweenLast = 1.2f, Burns = 2.2f, BurnsLast = 1.4f, Lifts = 0.8f, Flies = 1.1f;

    /// <summary>The progress from which on two imps can be there at once.</summary>
    const float Pair = 0.6f;

    /// <summary>How high a pot is held, how near a tap must be, and the radius in which its fire hits the enemies below.</summary>
    const float Held = 3.4f, Near = 3.2f, Below = 5f;

    readonly List<Thrower> throwers = [];
    Countdown nextPot;

    /// <summary>The number of pots that have burst over the enemies since one has hit its target.</summary>
    int streak;

    /// <summary>A burning pot; without one, what to shoot at while the boss fights.</summary>
    public override Vector3? Aim =>
        throwers.Find(static thrower => thrower.IsBurning) is { } ripe ? GroundBehind(ripe.Pot.position) : AimAtBoss;

    /// <summary>Returns the ground that a tap hits if it is on something at this height.</summary>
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
        var heat = Battle.boss != null ? 1f : (float)(Battle.Progress / Battle.progressNeed);
        nextPot.Ends();
        if (nextPot.IsRunning || throwers.Count > (heat < Pair ? 0 : 1))
            return;
        nextPot.Set(Between + (BetweenLast - Between) * heat);
        var post = posts[Battle.RandomRange(0, posts.Length)];
        if (!throwers.Exists(thrower => thrower.Post == post) && (Battle.boss == null || MathF.Abs(post.Z) > 5f))
            throwers.Add(new Thrower(this, post, Burns + (BurnsLast - Burns) * heat));
    }

    void TakeShot(Vector3 point)
    {
        float AwayFrom(BattleUnit unit) => Space.Length(GroundBehind(unit.position) - point);
        float Away(Thrower thrower) => Math.Min(AwayFrom(thrower.Pot), AwayFrom(thrower.Imp));
        if (throwers.Where(thrower => Away(thrower) < Near).MinBy(Away) is { } nearest)
            nearest.BeShot();
        else
            TakeShotAtBoss(point);
    }

    /// <summary>An imp who lifts a pot, lights it and throws it: at the ram if it is near the gate, else at the wall.</summary>
    sealed class Thrower
    {
        readonly UnitSkill4020 land;
        readonly float burns;
        Particle? sign;
        float time;
        Vector3 goal;

        public Thrower(UnitSkill4020 land, Vector3 post, float burns)
        {
            (this.land, Post, this.burns) = (land, post, burns);
            (Imp, Pot) = (Stand(UnitSkill4020.Imp), Stand(FirePot));
            Imp.ChangeCurrentState(UnitState.Win, -1, true);
            Pot.modelPoints?.DressUp(ColdPot);
        }

        public Vector3 Post { get; }
        public BattleUnit Imp { get; }
        public BattleUnit Pot { get; }
        public bool IsBurning => time >= Lifts && time < Throws;
        float Throws => Lifts + burns;

        BattleUnit Stand(int army)
        {
            var unit = land.Put(army, Post, isTarget: army == FirePot);
            unit.SetAI(new FoolishAI());
            Lift(unit);
            return unit;
        }

        public void Act()
        {
            var before = time;
            time += BattleConst.deltaTime2;
            if (before < Lifts && time >= Lifts)
            {
                Pot.modelPoints?.DressUp(null);
                sign ??= land.Show("Siege_Pot", Pot, seconds: Endless);
            }
            if (time < Throws)
            {
                Pot.transform.position = Post + Vector3.UnitY * (Held * MathF.Min(1f, time / Lifts));
                return;
            }
            if (before < Throws)
            {
                goal = land.ram is { position.X: < Line } ram ? ram.position : land.master.position with { Z = Post.Z };
                Imp.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
            }
            var share = (time - Throws) / Flies;
            Pot.transform.position = Vector3.Lerp(Post + Vector3.UnitY * Held, goal, share)
                + Vector3.UnitY * (MathF.Sin(share * MathF.PI) * 5f);
            if (share >= 1f)
                Hit();
        }

        void Hit()
        {
            land.streak = 0;
            land.Show("Siege_Hit", goal);
            if (goal.X > Home)
                land.Breach(land.Pct(PotOfWall), Imp);
            else if (land.ram is { } ram && Space.Length(ram.position - goal) < 5f)
                land.WoundInFull(ram, land.Pct(PotOfRam));
            Leave();
        }

        /// <summary>
        /// Reacts to a shot. Before the pot burns, the imp throws it at once; while it burns, it bursts over the enemies; later it bursts
        /// in the air.
        /// </summary>
        public void BeShot()
        {
            if (IsBurning)
                Burst();
            else if (time < Lifts)
            {
                land.Show("Siege_Start", Pot);
                time = Throws - BattleConst.deltaTime2 / 2f;
            }
            else
            {
                land.Show("Siege_Burst", Pot.position);
                Leave();
            }
        }

        /// <summary>Bursts the pot over the enemies.</summary>
        public void Burst()
        {
            var foot = new Vector3(Front + 3f, 0f, Post.Z * 0.7f);
            land.Show("Siege_Burst", Pot.position);
            land.Show("Siege_Rain", foot);
            foreach (var enemy in land.Enemies.OffWall.InCircle(foot, Below))
                if (!enemy.isBoss)
                    land.Wound(enemy, land.Pct(PotOfOthers));
            land.Tally(Pot.position, ++land.streak);
            if (Battle.boss is { IsDead: false } boss)
                land.Scorch(boss);
            else
                land.Advance(land.Pct(PotOfGate), Pot.position);
            land.Cheer();
            Leave();
        }

        public void Leave()
        {
            sign?.Delete();
            land.TakeAway(Imp);
            land.TakeAway(Pot);
            land.throwers.Remove(this);
        }
    }
}
