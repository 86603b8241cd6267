namespace Quillmark.Desktop.Tests;

using Quillmark.Lab;

public sealed class WarningTests
{
    static BattleManager Battle => BattleManager.Instance!;

    /// <summary>Before any of these skills hits, all units that it will hit stand on red ground, and no others do.</summary>
    [Fact]
    public void ASkillHitsExactlyTheUnitsOnRedGround()
    {
        using var game = new GameRun();
        ParticleSystem.Kinds = new ParticleBook(Device.AssetsPath + "/Particles").Find;
        game.StartServices().Start().LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        (Battle.summonTrigger, Battle.progressNeed) = (false, 1e9);
        Battle.wall!.SetPuppet();
        Battle.wall.ClearSkills();
        foreach (var hero in Battle.unitList.Where(static unit => unit.isHero).ToArray())
            hero.RemoveDirectly();
        int[] casts = [93, 1023, 2074, 2075, 9512, 211024];
        Assert.All(casts, static id =>
        {
            var (shown, struck, spared) = Cast(id);
            Assert.NotEmpty(struck);
            Assert.All(struck, place => Assert.Contains(shown, area => IsIn(area, place, 0.3f)));
            Assert.All(spared, place => Assert.DoesNotContain(shown, area => IsIn(area, place, -0.3f)));
        });
        // A skill that only helps the caster's own side shows no red ground.
        Assert.Empty(Cast(36).Shown);
    }

    /// <summary>Whether a unit at this place touches the area. The tolerance leaves out units that stand on its very edge.</summary>
    static bool IsIn(Area area, Vector3 place, float more) =>
        (area with { Size = area.Size + 0.6f + more, Reach = area.Reach + 0.6f + more }).Contains(place);

    /// <summary>Casts a skill in a crowd. Returns the red areas before the first hit, and the units' places, hit or spared.</summary>
    static (List<Area> Shown, Vector3[] Struck, Vector3[] Spared) Cast(int id)
    {
        var crowd = Enumerable.Range(0, 63)
            .Select(static i => Place(Battle.myCamp, 1011, new Vector3(i / 7 * 4f - 18f, 0f, i % 7 * 4f - 12f))).ToArray();
        var caster = Place(Battle.enemyCamp, 3001, new Vector3(3f, 0f, 4f));
        var struck = new HashSet<BattleUnit>();
        foreach (var unit in crowd)
            unit.events.On(Ev.AfterSufferDamage, (hit, _, _) =>
            {
                if (hit.source == caster && hit.damageSource == DamageSource.Skill)
                    struck.Add(unit);
            });
        caster.AddSkill(id, 1);
        (caster.targetUnit, caster.currentState) = (Battle.wall, UnitState.Attack);
        var cast = caster.GetUnitSkill(id)!.skillEffect!;
        cast.CanUse();
        caster.ConjureSkillMandatory(cast);
        var (shown, places) = (new List<Area>(), crowd.ToDictionary(static unit => unit, static unit => unit.position));
        for (World.Frame(); struck.Count == 0 && !cast.removeTrigger; World.Frame())
        {
            shown = [.. Renderer.Running.OfType<ParticleSystem>()
                .Where(static system => system is { ShowsGround: true, IsHostile: true, Area.Shape: not AreaShape.None })
                .Select(static system => system.Area)];
            foreach (var unit in crowd)
                places[unit] = unit.position;
        }
        cast.RemoveSelf();
        foreach (var unit in (BattleUnit[])[.. crowd, caster])
            unit.RemoveDirectly();
        GameRun.Frames(60);
        return (shown, [.. struck.Select(unit => places[unit])],
            [.. crowd.Where(unit => !struck.Contains(unit)).Select(unit => places[unit])]);
    }

    static BattleUnit Place(int camp, int army, Vector3 place)
    {
        var data = BattleCore.GetUnitData(army)!;
        (data.hp, data.skills, data.debutSkill) = (1e9, [], null);
        var unit = Battle.CreateOneUnit(camp, place, Space.LookRotation(BattleCore.GetForwardByCamp(camp)), data, true, null, false)!;
        unit.SetAI(new FoolishAI());
        unit.prepareing = false;
        return unit;
    }
}
