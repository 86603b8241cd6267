namespace Quillmark;

/// <summary>
/// Fifteen seconds to do as much damage as possible: first one dummy, then a ring of three, then one of six.
/// </summary>
public sealed partial class BattleManager
{
    internal static readonly ModeRules DamageLadderRow = new()
    {
        Mode = BattleMode.DamageLadder,
        MonsterData = static b => b.ApplyMonsterDataLv1(),
        Sides = static b =>
        {
            b.SetProtagonist(true, false, 0, b.protagonistT, 0, true, false);
            b.SetHero1(false, BattleConst.DamageLadderTime);
            b.EnterDamageLadderState1();
        },
        Anchor = static (b, camp, place) => camp == 1 ? b.heroTransforms[place] : b.bossTransforms[0],
        Clocks = [static b => b.UpdateDamageLadderTime()],
        Death = static (_, _) => { },
        Layout = HudLayout.Commander,
        Record = HudRecord.Damage,
        Control = CommanderControl.Shoot,
        BackTo = 6,
        Again = static loader => loader.StartDamageLadderBattle(GameData.damageLadderRecordDamage, 0),
        GiveUp = static b => b.SendDamageLadderBattleEnd(),
    };

    public int damageLadderState;

    public void EnterDamageLadderState1()
    {
        CreateDummy(9998, Vector3.Zero);
        damageLadderState = 1;
    }

    public void EnterDamageLadderState2() => EnterDamageLadderRing(2, 3, 60);
    public void EnterDamageLadderState3() => EnterDamageLadderRing(3, 6, 30);

    void EnterDamageLadderRing(int state, int count, float firstAngle)
    {
        RemoveAllEnemy();
        for (var i = 0; i < count; i++)
        {
            var angle = (firstAngle + i * 360f / count) * Space.DegToRad;
            CreateDummy(9999, 6f * new Vector3(Trig.Sin(angle), 0f, Trig.Cos(angle)));
        }
        damageLadderState = state;
    }

    void CreateDummy(int id, Vector3 offset)
    {
        if (BattleCore.GetUnitData(id) is not { } data
            || CreateOneUnit(2, bossTransforms[0], offset, data, true, false, false) is not { } dummy)
            return;
        dummy.isLasting = true;
        ShowWear(dummy);
    }

    /// <summary>Shows the wear of a dummy, which can't die: after some hits it looks torn, then it breaks and a new one appears.</summary>
    static void ShowWear(BattleUnit dummy)
    {
        const int untilTorn = 6, most = 20;
        const float pause = 0.08f;
        var blows = 0;
        dummy.events.On(Ev.AfterSufferDamage, (_, _, _) =>
        {
            if (dummy.modelPoints is not { } model)
                return;
            if (++blows == untilTorn)
                model.DressUp("torn_" + dummy.prefabPath);
            if (blows < most)
                return;
            blows = 0;
            model.Break();
            BattleTimerManager.Instance.SetTimer(new ActionTI(pause, () =>
            {
                model.Mend();
                model.DressUp(null);
            }));
        });
    }

    public void UpdateDamageLadderTime()
    {
        if (RunsOut(ref battleRestTime))
        {
            battleRestTime = 0f;
            SendDamageLadderBattleEnd();
        }
        else if (damageLadderState < 2 && battleRestTime <= BattleConst.DamageLadderTime1)
            EnterDamageLadderState2();
        else if (damageLadderState <= 2 && battleRestTime <= BattleConst.DamageLadderTime2)
            EnterDamageLadderState3();
    }

    public void SendDamageLadderBattleEnd()
    {
        if (EndNow(true, pose: false))
            BattleScripts.DamageLadderEnd(GetTotalDamage(true));
    }

    public void ReceiveDamageLadderBattleEnd(double damage, bool isNewRecord, int rank, int rankRaise)
    {
        if (TakeAnswer())
            BattleUI?.EndGameForDamageLadderBattle(damage, isNewRecord, rank, rankRaise);
    }
}

// Starts the damage ladder.
public sealed partial class LoadingManager
{
    public void StartDamageLadderBattle(double recordDamage, double rewardNeedDamage, CustomLoading? cl = null)
    {
        GameData.damageLadderRecordDamage = recordDamage;
        Start(BattleMode.DamageLadder, "Stage015", NoFilter, cl);
    }
}
