namespace Quillmark.Battle.Tests;

/// <summary>The guns on the wall: which bullets they fire, and which magic their hits start.</summary>
public class GunTests
{
    readonly TestField field = new(BattleMode.WorldPVE);
    readonly Protagonist commander;
    readonly AutoAttack gun;
    readonly BattleUnit enemy;

    /// <summary>The ids of the magic that was started.</summary>
    readonly List<int> magic = [];

    public GunTests()
    {
        commander = field.Battle.protagonist!;
        foreach (var other in field.Battle.allUnitList.Select(static unit => unit.gameObject?.Get<AutoAttack>()))
            other?.SetStopAutoAttack();
        BattleInput.Source = static _ => default;
        (gun, commander.canEnterBurst) = (commander.aa, true);
        gun.normalBulletData = Bullet(1);
        gun.specialBulletData = Bullet(2);
        gun.theUnit.baseATK = 10;
        enemy = field.Add(2, 20f, commander.theUnit.position.Z);
        field.Scripts["IsSkillNeedHotFix"] = (int kind, int id) =>
        {
            if (kind == 3)
                magic.Add(id);
            return false;
        };
    }

    static BulletData Bullet(int id) =>
        new() { id = id, bulletParticle = "shot", scale = 1f, speed = 200f, trigger = new BulletTrigger(0, 1, 0) };

    string Shots(int count)
    {
        var before = field.Battle.bulletList.Count;
        for (var i = 0; i < count; i++)
            gun.ShootAtPoint(enemy.position);
        return string.Concat(field.Battle.bulletList.Skip(before).Select(static shot => shot.bulletData!.id));
    }

    [Fact]
    public void SpecialBulletsFollowTheirTriggerType()
    {
        (gun.specialBulletTrigger, gun.specialBulletParam) = (1, 3);
        Assert.Equal("11121112", Shots(8));

        gun.specialBulletTrigger = 2;
        commander.EnterBurstMode();
        Assert.Equal("211", field.Battle.bulletList[^1].bulletData!.id + Shots(2));
        commander.LeaveBurstMode();

        gun.specialBulletTrigger = 3;
        commander.EnterBurstMode();
        Assert.Equal("22", Shots(2));
        commander.LeaveBurstMode();
        Assert.Equal("1", Shots(1));
    }

    [Fact]
    public void HitsTriggerTheMagicOfEquipment()
    {
        TriggerMagicData Trigger(int type, double rate, float cooldown, int id) =>
            new() { triggerType = type, triggerRate = rate, triggerCD = cooldown, magicData = new EquipTriggerData { id = id } };
        gun.equipTriggers = [Trigger(2, 1.1, 5f, 71), Trigger(5, 3, 0f, 72)];
        void Hit(int times)
        {
            for (var i = 0; i < times; i++)
                BattleCore.HandlePackage(enemy, new DamagePackage(gun.theUnit) { damageTag = DamageTag.Bullet });
        }
        Hit(6);
        Assert.Equal([71, 72, 72], magic);
        // The trigger's cooldown runs only while the gun fires by itself.
        field.Ticks(130);
        Hit(1);
        Assert.Equal(3, magic.Count);
        gun.SetStartAutoAttack(1000f, true);
        field.Ticks(130);
        gun.disableTrigger = false;
        Hit(1);
        Assert.Equal([71, 72, 72, 71], magic);
        BattleCore.HandlePackage(enemy, new DamagePackage(gun.theUnit));
        BattleCore.HandlePackage(enemy, new DamagePackage(gun.theUnit) { damageTag = DamageTag.Bullet, damageSource = DamageSource.Skill });
        Assert.Equal(4, magic.Count);
    }

    [Fact]
    public void HoldingTheFingerAndKillingTriggerMagic()
    {
        gun.equipTriggers = [new() { triggerType = 6, triggerRate = 0.5, triggerCD = 1f, magicData = new EquipTriggerData { id = 73 } }];
        field.Scripts["getEquipTriggerDataByIdAndLv"] = EquipTriggerData? (int id, int lv) => new EquipTriggerData { id = id };
        gun.triggers = [new(5, 74, 1.1), new(5, 75, 0)];
        BattleInput.Source = static _ => new BattleInput(false, false, false, true, Vector3.Zero, false);
        commander.ShootPress();
        // The press counts in steps of 0.04 s, two of them a tick.
        Assert.Equal(7, field.Until(() => magic.Count > 0));
        Assert.False(commander.isPressing);
        enemy.KillDirectly(gun.theUnit, false, true, false);
        Assert.Equal([73, 74], magic);
    }

    [Fact]
    public void TriggersReplaceABulletOrAddAnotherOne()
    {
        field.Scripts["getBulletDataByIdAndLv"] = BulletData? (int id, int lv) => Bullet(id);
        gun.triggers = [new(1, 5, 0), new(1, 6, 1.1), new(1, 7, 1.1), new(2, 8, 1.1)];
        var draws = field.Battle.random!.Draws;
        Assert.Equal("68", Shots(1));
        // The first bullet that passes ends the choice. One more number chooses the attack's animation.
        Assert.Equal(4, field.Battle.random.Draws - draws);
    }

    [Fact]
    public void TheGunDoesntAimBeyondItsRange()
    {
        enemy.transform.position.X = commander.theUnit.position.X - 60.6f;
        Assert.NotEqual(enemy, gun.GetTheNearstUnit());
        enemy.transform.position.X += 1f;
        Assert.Equal(enemy, gun.GetTheNearstUnit());
    }
}
