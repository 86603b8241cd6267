namespace Quillmark.Desktop;

using System.Collections;

/// <summary>
/// For writing kits: casts one skill, card or cannon again and again in a battle, lists those that have numbers but no class yet, or
/// logs each shot of the player.
/// </summary>
sealed class KitStage : PlaysAlone
{
    const float Pause = 3f;

    public string Kind { get; set; } = "";
    public int Number { get; set; }

    protected override IEnumerator Play()
    {
        if (Kind == "missing")
        {
            TellMissing();
            Environment.Exit(0);
        }
        if (Kind is "card" or "cannon")
            Run($"assert(GetTableData('{(Kind == "card" ? "CardConfig" : "CannonConfig")}', {Number}), 'There is no {Kind} {Number}')");
        if (Kind == "card")
            Run($"Player.hand[1], Player.cards[1] = {Number}, {{ id = {Number}, level = 1 }}");
        if (Kind == "cannon")
            Run($"Player.cannon, Player.cannons[1] = {Number}, {{ id = {Number}, level = 1 }}");
        Run("Battles.Start(1)");
        yield return Wait.Until(static () => Battle is { started: true });
        Battle.wall!.SetPuppet();
        if (Kind == "shots")
        {
            TellShots();
            yield break;
        }
        while (Battle.Exists())
        {
            yield return Wait.Seconds(Pause);
            if (Battle.Exists())
                Act();
        }
    }

    static void TellShots()
    {
        var (gun, shots) = (Battle.protagonist!.aa, 0);
        gun.SetStopAutoAttack();
        gun.events.On(Ev.Shoot, (_, _) => Log.Info($"shot {++shots}"));
        Log.Info("ready for shots");
    }

    void Act()
    {
        var commander = Battle.protagonist!;
        var enemy = Battle.GetTheNearestUnit(commander.theUnit.position, Battle.enemyCamp, out _, true, false);
        var place = enemy?.position ?? Battle.centerPosition;
        switch (Kind)
        {
            case "card":
                commander.RefreshState();
                commander.UseMagic(0, place);
                break;
            case "cannon":
                commander.cannon!.used = false;
                commander.UseCannon(place);
                break;
            default:
                if (Array.Find(Battle.heros, static hero => hero is { IsDead: false, onWall: false }) is { } hero)
                    Cast(hero);
                break;
        }
    }

    void Cast(BattleUnit hero)
    {
        hero.HP = hero.MaxHP;
        if (!hero.IsSkillExist(Number))
        {
            hero.ClearSkills();
            hero.AddSkill(Number, 1);
        }
        if (hero.GetUnitSkill(Number) is not { skillEffect: { } cast } skill || !cast.CanUse())
            return;
        hero.ConjureSkillMandatory(cast);
        skill.ResetTimer();
    }

    static void TellMissing()
    {
        foreach (var (table, kinds) in new[] { ("SkillConfig", (int[])[1, 2]), ("CardConfig", [3]), ("TriggerConfig", [3]),
            ("CannonConfig", [4]) })
        {
            var ids = ((string)Run(
                $"local l = {{}} for id in pairs(GetTableData('{table}')) do l[#l + 1] = id end return table.concat(l, ' ')")!)
                .Split(' ').Select(int.Parse).Order().ToList();
            var missing = ids.FindAll(id => !kinds.Any(kind => Behaviours.IsWritten(kind, id)));
            Console.WriteLine($"{table}: {ids.Count - missing.Count} of {ids.Count} are written");
            foreach (var family in missing.GroupBy(id => id is > 100000 and < 106000 ? id / 10 : id / 100))
                Console.WriteLine($"  {Name(family.Key)}: {string.Join(' ', family)}");
        }

        static string Name(int family) =>
            family > 10000 && Run($"local hero = GetTableData('HeroConfig', {family}) return hero and hero.name") is string hero ? hero
                : $"{family}00";
    }
}
