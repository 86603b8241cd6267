namespace Quillmark.Game.Tests;

using Quillmark.Soak;

/// <summary>What the battle asks of the scripts, asked as the battle asks it: by name, of a new player's real content.</summary>
public sealed class ContentTests
{
    [Fact]
    public void EveryRecordOfTheBattleCanBeMade()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        Assert.Empty(game.Errors);
        var wrong = new List<string>();

        foreach (var id in Ids(game, "MonsterConfig").Concat(Ids(game, "HeroConfig")))
        {
            var unit = BattleCore.GetUnitData(id);
            if (unit is not { name.Length: > 0, hp: > 0, prefabScale: > 0, will: > 0, toughness: > 0, block: > 0 } || unit.id != id
                || unit.attacktime < unit.atkfrontswing || !HasModel(unit.prefabName))
                wrong.Add($"unit {id}");
            else if (unit.skills.FirstOrDefault(static s => s is not { name.Length: > 0, args: not null, effectID: > 0 }) is { } skill)
                wrong.Add($"skill {skill?.id} of unit {id}");
            if (ReferenceEquals(unit, BattleCore.GetUnitData(id)))
                wrong.Add($"unit {id} is made once only");
        }
        foreach (var id in Ids(game, "SkillConfig"))
            if (BattleCore.GetSkillData(id, 1) is not { icon.Length: > 0, name.Length: > 0 } skill || skill.args.Any(double.IsNaN))
                wrong.Add($"skill {id}");
        foreach (var id in Ids(game, "BuffConfig"))
            if (SingleBuff.Get(id, default(BattleUnit)) is not { effects.Count: > 0, duration: not 0 } buff || buff.buffID != id)
                wrong.Add($"buff {id}");
        foreach (var id in Ids(game, "BulletConfig"))
            if (BattleCore.GetBulletData(id, 1) is not { trigger: not null, scale: > 0, speed: > 0 } bullet
                || !HasParticle(bullet.bulletParticle) || !HasParticle(BattleCore.GetBulletHitParticleName(bullet.bulletParticle)))
                wrong.Add($"bullet {id}");
        foreach (var id in Ids(game, "TriggerConfig"))
            if (BattleCore.GetEquipTriggerData(id, 1)?.id != id)
                wrong.Add($"trigger {id}");

        Assert.Empty(wrong);
        Assert.Empty(game.Errors);
    }

    /// <summary>A new player against everything that the menu offers, with the server's own answers.</summary>
    [Fact]
    public void EveryModeCanBeFoughtToItsEnd()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        foreach (var mode in Enum.GetValues<BattleMode>())
        {
            game.Click($"MainPanel/Menu/List/Rows/Mode{(int)mode + 1}");
            game.UntilScreen("BattleUIManagerNew");
            var (screen, hud) = (BattleUIManager.Instance, new SilentHud());
            BattleUIManager.Instance = hud;
            var battle = BattleLab.BuildField();
            BattleInput.Source = BattleLab.Player(battle, 10);
            game.Until(() =>
            {
                GameData.battleSpeed = 50;
                return hud.ResultScreen != null;
            }, $"{mode} ends");
            Assert.True(game.Errors.Count == 0, $"{mode}: {string.Join(" | ", game.Errors)}");
            BattleUIManager.Instance = screen;
            game.Click("BattleUIManagerNew/Top/Pause");
            game.Click("GeneralPopUpPanel/Two/Confirm");
            game.UntilScreen("MainPanel");
        }
        Assert.True((double)game.Script("return Player.gold")! > 500);
        Assert.True((double)game.Script("return Player.level")! > 1);
        Assert.Equal(2.0, game.Script("return Player.stage.small"));
        Assert.Empty(game.Errors);
    }

    static bool HasModel(string name) => LuaHelper.GetResManager()!.LoadObject(AppConst.CharacterPrefabPath + name) is SceneObject model && model.GetInChildren<FigureRenderer>(true) != null;

    static bool HasParticle(string name) => LuaHelper.GetResManager()!.LoadObject(AppConst.ParticlePrefabPath + name) != null;

    static List<int> Ids(GameRun game, string table) =>
        [.. ((string)game.Script($"local l = {{}} for id in pairs(GetTableData('{table}')) do l[#l + 1] = id end return table.concat(l, ' ')")!).Split(' ').Select(int.Parse)];
}
