namespace Quillmark;

/// <summary>
/// The battle's constants. Scripts may read and change them all; a change holds until the next one. The formula constants at the end are 0
/// until the scripts set them; each exists twice, A for the main world and B for the others.
/// </summary>
public static class BattleConst
{
    static BattleConst()
    {
        Reset();
        World.OnReset(Reset);
    }

    /// <summary>Steps per tick, and battle seconds per tick: 1 for timers, shots and movement, 2 for everything that decides.</summary>
    public static int deltaCount1, deltaCount2;
    public static float deltaTime1, deltaTime2;

    /// <summary>Range in which units look for targets, and the range of units on the wall.</summary>
    public static float searchRange, onWallAttackRange;

    /// <summary>The grid on which paths are found.</summary>
    public static float distancePerMapNode;
    public static int mapXPoints, mapYPoints;

    /// <summary>
    /// A point outside the map is moved to one of the short edges if its direction has a higher |X/Z| than this, else to a long one.
    /// </summary>
    public static float mapXYRatio;
    public static float RecalculatePathTime;
    public static int FindPathNumPerFrame;

    /// <summary>Seconds between waves, besides those that a wave adds itself.</summary>
    public static float summonCD;
    public static float maxMonsterNum;

    /// <summary>Seconds between two checks of whether a skill can be used.</summary>
    public static float checkSkillInterval;
    public static float gravity;

    /// <summary>Seconds against the boss after which a star is lost, by stars left.</summary>
    public static float[] starsFallTime;

    // Time limits in seconds
    public static float NormalBattleTime, HeroBattleTime, HuntBattleTime, climbTowerTime;

    /// <summary>The limit, and the time left at which the second and third phase begin.</summary>
    public static float DamageLadderTime, DamageLadderTime1, DamageLadderTime2;
    public static float GuildHuntTime, SkyPVETime, SkyPVPTime, WorldPVETime, GuildTime;

    public static float NormalBulletFlyDistance;

    /// <summary>Idle seconds after which a unit walks back to its place.</summary>
    public static float GoBackDelayTime;

    // Weights of events in the records for the server
    public static int SendRecordDamagePoint, SendRecordRecoverPoint, SendRecordNormalKillPoint, SendRecordBossKillPoint,
        SendRecordHeroKillPoint;

    /// <summary>Distance from the middle of the wall to its end.</summary>
    public static int WallLength;
    public static float MagicDescPopNeedTime;

    /// <summary>Seconds for which a boss's line is shown.</summary>
    public static float bossComeTalkTime, bossSkillTalkTime;
    public static int maxShootTimes;
    public static float skyEFollowValue;

    /// <summary>Names of the chests by level, copper first.</summary>
    public static string[] ChestNames;

    /// <summary>Places of the monsters in a group of five, three, two or one, relative to its entrance.</summary>
    public static Vector3[] UnitPos5, UnitPos3, UnitPos2, UnitPos1;

    /// <summary>Points of a unit's body, relative to its feet.</summary>
    public static Vector3 midPosOffset, topPosOffset, bulletPosOffset;

    /// <summary>Percent of the wall heroes' hit points that the wall gets.</summary>
    public static double WallHeroHpFactor;

    /// <summary>Weights of the elements in attack and defence.</summary>
    public static double RestrainAtk, RestrainDef;
    public static double VerySpeedA, VerySpeedB, CDReduceA, CDReduceB, CostReduceA, CostReduceB, CureA, CureB;
    public static double CriDamA, CriDamFactorA, CriDamB, CriDamFactorB;

    /// <summary>Damage reduction in duels, in percent.</summary>
    public static double SkyPVPDamageReduce;

    // Scripts may read these; the battle itself doesn't, so a change has no effect.
    public static float damageUndulate, maxLeaveDistance, serverHeartBeatTime, huntTime,
        ShakeBulletInterval, ExploreScatterBulletFlyDistance;
    public static int SendRecordMaxPoint, SendRecordNum;
    public static double CritialNForSmall;

    public static double HandlePackage(BattleUnit targetUnit, BasePackage basePackage) => BattleCore.HandlePackage(targetUnit, basePackage);

    static void Reset()
    {
        (deltaCount1, deltaCount2, deltaTime1, deltaTime2) = (2, 2, 0.04f, 0.04f);
        (searchRange, onWallAttackRange) = (30f, 60f);
        (distancePerMapNode, mapXPoints, mapYPoints, mapXYRatio) = (1f, 77, 21, 3.8f);
        (RecalculatePathTime, FindPathNumPerFrame) = (0.2f, 3);
        (summonCD, maxMonsterNum) = (0f, 20f);
        (checkSkillInterval, gravity) = (0.1f, -30f);
        starsFallTime = [100000000f, 30f, 15f];
        NormalBattleTime = HeroBattleTime = HuntBattleTime = SkyPVETime = WorldPVETime = 90f;
        climbTowerTime = GuildHuntTime = SkyPVPTime = 30f;
        (DamageLadderTime, DamageLadderTime1, DamageLadderTime2) = (15f, 12f, 6f);
        GuildTime = 20f;
        NormalBulletFlyDistance = 100f;
        GoBackDelayTime = 0.618f;
        SendRecordBossKillPoint = 500;
        SendRecordDamagePoint = SendRecordRecoverPoint = 1;
        (SendRecordNormalKillPoint, SendRecordHeroKillPoint) = (5, 100);
        (WallLength, MagicDescPopNeedTime) = (10, 0.6f);
        (bossComeTalkTime, bossSkillTalkTime, maxShootTimes, skyEFollowValue) = (4f, 2f, 40, 10f);
        ChestNames = ["CopperTreasureBox", "SilverTreasureChest", "GoldChest"];
        UnitPos5 = [new(0f, 0f, 0f), new(0f, 0f, -1.5f), new(0f, 0f, 1.5f), new(1.3f, 0f, -1.5f), new(1.3f, 0f, 1.5f)];
        UnitPos3 = [new(1.5f, 0f, 0f), new(-1f, 0f, -1.5f), new(-1f, 0f, 1.5f)];
        UnitPos2 = [new(0f, 0f, -1.5f), new(0f, 0f, 1.5f)];
        UnitPos1 = [Vector3.Zero];
        (midPosOffset, topPosOffset, bulletPosOffset) = (new(0f, 2f, 0f), new(0f, 3f, 0f), new(0f, 2f, 4f));
        WallHeroHpFactor = RestrainAtk = RestrainDef = SkyPVPDamageReduce = 0;
        VerySpeedA = VerySpeedB = CDReduceA = CDReduceB = CostReduceA = CostReduceB = CureA = CureB = 0;
        CriDamA = CriDamFactorA = CriDamB = CriDamFactorB = 0;
        (damageUndulate, maxLeaveDistance, serverHeartBeatTime, huntTime) = (0.1f, 20f, 0.2f, 15f);
        (ShakeBulletInterval, ExploreScatterBulletFlyDistance) = (0.1f, 30f);
        (SendRecordMaxPoint, SendRecordNum, CritialNForSmall) = (500, 5, 1.33);
        AnimAtorParamName.Reset();
    }

    /// <summary>States and parameters of the animators, as models name them.</summary>
    public static class AnimAtorParamName
    {
        public static string Dead, Stun, Idle, Move, Attack, OverrideAttack, Hurt, Win, Come, IdleBlend, AttackType, AttackBlend;

        /// <summary>States of casts, by skill slot.</summary>
        public static string[] skills;

        internal static void Reset()
        {
            (Dead, Stun, Idle, Move, Attack, OverrideAttack) = ("Dead", "Stun", "Idle", "Move", "Attack", "OverrideAttack");
            (Hurt, Win, Come, IdleBlend, AttackType, AttackBlend) = ("Hurt", "Win", "Come", "IdleBlend", "AttackType", "AttackBlend");
            skills = ["Skill1", "Skill2", "Skill3", "Skill4", "Skill5", "Skill6", "Skill7", "Skill8"];
        }
    }
}
