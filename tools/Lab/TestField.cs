namespace Quillmark.Lab;

/// <summary>A running battle in which only a test's own units do anything. Two statues in far corners keep it from ending.</summary>
public sealed class TestField
{
    readonly BattleLab lab;

    public TestField(BattleMode mode = BattleMode.Hero, int seed = 1)
    {
        lab = new BattleLab(new LabBattle(mode, seed) { TeamSize = 1 });
        // Rewards are those of the units' rows, even without a commander.
        lab.Battle.exploreAdd = lab.Battle.expGainAdd = 1;
        BattleConst.HeroBattleTime = 1e9f;
        while (!lab.Battle.started)
            World.Frame();
        // With two steps a frame, a frame is one tick if it begins with an even step.
        GameData.battleSpeed = 2;
        if (lab.Battle.fixedNum % 2 == 1)
            GameData.battleSpeed = 1;
        World.Frame();
        GameData.battleSpeed = 2;
        // Removes the shots and timers of the time before.
        BattleTimerManager.Dispose();
        foreach (var shot in lab.Battle.allProjectileList)
            shot.BeEliminated();
        foreach (var unit in lab.Battle.unitList.Where(unit => unit != lab.Battle.wall))
        {
            unit.SetAI(new FoolishAI());
            unit.SetPuppet();
            (unit.Sneak, unit.targetUnit) = (true, null);
            unit.events.On(Ev.Sneak, static () => true);
            unit.events.On(Ev.CantAttack, static _ => true);
            unit.transform.position = new Vector3(unit.camp == 1 ? 38f : -38f, 0.1f, 10f);
        }
    }

    public BattleManager Battle => lab.Battle;
    public SilentHud Hud => lab.Hud;
    public Dictionary<string, Delegate> Scripts => Quillmark.Scripts.StandIns!;

    /// <summary>Adds a unit with 1000 hit points, 100 attack, ratings of 100, chances of 0, and by default an idle AI.</summary>
    public BattleUnit Add(int camp, float x = 0f, float z = 0f, Action<UnitData>? change = null, UnitAIController? ai = null)
    {
        var data = new UnitData
        {
            id = 2001, name = "unit", prefabName = "unit", prefabScale = 1f, unitType = UnitType.Unit, radius = 0.5f, movespeed = 5f,
            attacktype = AttackType.Melee, attackRange = 1f, atkfrontswing = 0.5f, attacktime = 1f,
            hp = 1000, atk = 100, magicPower = 100, will = 100,
            directHit = 100, critical = 100, toughness = 100, block = 100, counter = 100, cdReduceMax = 0.5, deadTime = 0.5f,
        };
        change?.Invoke(data);
        var unit = Battle.CreateOneUnit(camp, new Vector3(x, 0.1f, z), Quaternion.Identity, data, true, null, false)!;
        unit.SetAI(ai ?? new FoolishAI());
        unit.prepareing = false;
        unit.RefreshData();
        return unit;
    }

    public void Ticks(int count)
    {
        for (var i = 0; i < count; i++)
            World.Frame();
    }

    /// <summary>Runs until the condition holds, and returns the number of ticks. Fails after a minute of battle time.</summary>
    public int Until(Func<bool> condition)
    {
        for (var ticks = 0; ticks < 1500; ticks++)
        {
            if (condition())
                return ticks;
            Ticks(1);
        }
        throw new InvalidOperationException("It never came to that");
    }

    public static SingleBuff Buff(int id, BattleUnit source, string effect, double value, double second = 0)
    {
        var buff = new SingleBuff { buffID = id, source = source, tag = BuffTag.Neutral };
        (buff.transferBuffID, buff.duration) = (SingleBuff.None, SingleBuff.Endless);
        buff.effects.Add(new SingleBuffEffect(buff, effect, value, second, 0));
        // SetLayer fills shields.
        buff.SetLayer(1);
        return buff;
    }
}
