namespace Quillmark.Desktop.Tests;

using Quillmark.Lab;

public sealed class CardTests
{
    static BattleManager Battle => BattleManager.Instance!;

    [Fact]
    public void EveryCardShowsOnTheGroundWhereItWorks()
    {
        using var game = new GameRun();
        ParticleSystem.Kinds = new ParticleBook(Device.AssetsPath + "/Particles").Find;
        game.StartServices().Start().LogIn("Cards").Fight(BattleMode.Normal);
        game.UntilBattle();
        (Battle.summonTrigger, Battle.progressNeed) = (false, 1e9);
        Battle.wall!.SetPuppet();
        var place = new Vector3(-4f, 0f, 0f);
        var ids = ShippedRows.Ids(game, "CardConfig");
        Assert.True(ids.Count > 180);
        var unseen = ids.Where(id => !Shows(game, id, place)).ToArray();
        Assert.Empty(unseen);
    }

    /// <summary>Spells' ground has to go at the end of each stage, not only of the first one. The land's own, such as a belt, stays.</summary>
    [Fact]
    public void OnlyTheLandsOwnGroundStaysAfterAStage()
    {
        using var game = new GameRun();
        ParticleSystem.Kinds = new ParticleBook(Device.AssetsPath + "/Particles").Find;
        game.StartServices().Start().LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        for (var stage = 1; stage <= 2; stage++)
        {
            Battle.ended = false;
            GameRun.Frames(2);
            var (spell, belt) = (Cover(isOfLand: false), Cover(isOfLand: true));
            GameRun.Frames(5);
            Assert.True(spell.ShowsGround);
            Battle.ended = true;
            GameRun.Frames(5);
            Assert.False(spell.ShowsGround, $"stage {stage}");
            Assert.True(belt.ShowsGround);
        }
    }

    static ParticleSystem Cover(bool isOfLand)
    {
        var ground = BattleCore.ShowParticle("Land_Reach", Vector3.Zero, Quaternion.Identity, 0f);
        ground.IsOfLand = isOfLand;
        return ground.Over(Area.Circle(Vector3.Zero, 3f), -1f).gameObject.GetAllInChildren<ParticleSystem>(includeInactive: true)[0];
    }

    static bool Shows(GameRun game, int id, Vector3 place)
    {
        // The card may need an enemy with much life, or a dead hero to revive.
        var data = BattleCore.GetUnitData(1101)!;
        (data.hp, data.skills) = (1e9, []);
        var enemy = Battle.CreateOneUnit(Battle.enemyCamp, place, Quaternion.Identity, data, true, null, false)!;
        if (Battle.GetAllDeadUnitsByCamp(Battle.myCamp).Count == 0)
        {
            Battle.heros.First(static hero => hero is { IsDead: false })!.KillDirectly(enemy, false, true, true);
            game.Until(static () => Battle.GetAllDeadUnitsByCamp(Battle.myCamp).Count > 0, "somebody lies dead");
        }
        game.Script($"Player.hand[1], Player.cards[1] = {id}, {{ id = {id}, level = 1 }}");
        var card = BattleCore.GetMagicCardWithProtagonist(1, Battle.protagonist!, 0)!;
        var before = Renderer.Running.OfType<ParticleSystem>().Where(static s => s.ShowsGround).ToHashSet();
        Battle.boss = enemy;
        var effect = Battle.UseMagic(card, place);
        Battle.boss = null;
        var isSeen = false;
        for (var frame = 0; frame < 40 && !isSeen; frame++)
        {
            World.Frame();
            isSeen = Renderer.Running.OfType<ParticleSystem>().Any(system => system.ShowsGround && !before.Contains(system));
        }
        effect?.RemoveSelf();
        enemy.KillDirectly(enemy, true, true, true);
        return isSeen;
    }
}
