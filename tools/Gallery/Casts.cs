namespace Quillmark.Gallery;

using SkiaSharp;
using Quillmark.Lab;

/// <summary>The pictures of a cast over its duration, and what is wrong with it, if anything.</summary>
sealed record CastStrip(string Name, SKBitmap[] Pictures, string Fault);

/// <summary>
/// Draws cards and skills as they look in a real battle: each is cast among enemies that stand still, and drawn in five pictures over its
/// duration. Reports effects that disappear before their rule ends, or cover less than half of its area.
/// </summary>
sealed class Casts : IDisposable
{
    public const int Width = 324, Height = 373, Moments = 5;

    /// <summary>Seconds between two pictures, at first and later, and after which a cast is cut off.</summary>
    const float Every = 0.1f, Later = 0.4f, Longest = 12f;

    /// <summary>By how many seconds a rule may outlast its effect on the screen.</summary>
    const float Grace = 0.5f;

    /// <summary>The part of the window that shows the field.</summary>
    SKRectI field = new(0, 200, 720, 200 + 720 * Height / Width);

    static readonly int[] monsters = [1011, 1012, 1013, 1011, 1113, 1012, 1011, 1091, 1013, 1012, 1011, 1013];
    static readonly int[] champions = [10001, 10002, 10003, 10004, 10005, 10006, 10007];

    readonly StagePainter stage;
    readonly Canvas canvas;
    readonly GameRun game = new();
    BattleUnit[] heroes = [];
    readonly List<BattleUnit> gathered = [];

    public Casts(StagePainter stage)
    {
        this.stage = stage;
        ParticleSystem.Kinds = stage.Particles.Find;
        Screen.Resize(720, 1280);
        canvas = new Canvas(720, 1280);
        game.StartServices().Start().LogIn("Gallery");
        Begin();
    }

    /// <summary>Starts a battle in which nothing happens by itself.</summary>
    void Begin()
    {
        game.Fight(BattleMode.Normal);
        game.Until(static () => BattleManager.Instance is { started: true, ended: false }, "the battle has begun");
        (Battle.summonTrigger, Battle.progressNeed) = (false, 1e9);
        Battle.wall!.SetPuppet();
        // Removes the land's rule, and with it the land's things.
        Battle.wall.ClearSkills();
        var commander = Battle.protagonist!;
        foreach (var gun in new[] { commander.aa, commander.fairyLeft, commander.fairyRight })
            gun?.cantShoot = true;
        heroes = [.. Battle.heros.OfType<BattleUnit>()];
        foreach (var hero in heroes)
        {
            hero.ClearSkills();
            Hold(hero);
        }
    }

    static BattleManager Battle => BattleManager.Instance!;

    public int[] Cards => [.. ShippedRows.Ids(game, "CardConfig")];

    public int[] Cannons => [.. ShippedRows.Ids(game, "CannonConfig")];

    /// <summary>The ids of all skills that heroes can cast.</summary>
    public int[] HeroSkills => Numbers("""
        for _, hero in pairs(GetTableData('HeroConfig')) do for slot, skill in ipairs(hero.skills) do
          if slot <= 3 then list[#list + 1] = skill.id end end end
        """);

    /// <summary>The ids of all skills of monsters and bosses.</summary>
    public int[] MonsterSkills => Numbers("""
        for _, row in pairs(GetTableData('MonsterConfig')) do
          list[#list + 1] = row.debut
          for _, skill in ipairs(row.skills) do list[#list + 1] = skill end end
        """);

    public CastStrip? Card(int id)
    {
        var commander = Battle.protagonist!;
        game.Script($"Player.hand[1], Player.cards[1] = {id}, {{ id = {id}, level = 1 }}");
        if (BattleCore.GetMagicCardWithProtagonist(1, commander, 0) is not { } card)
            return null;
        var place = new Vector3(-4f, 0f, 0f);
        var area = new Targets(Battle.enemyCamp, commander.theUnit)
            .InMarker(card.markerType, place, card.markerRadius, 100f, Battle.wall!.transform.position).Area;
        Gather(area, Battle.enemyCamp, monsters);
        // Some cards help heroes in the area.
        foreach (var (i, hero) in heroes[..2].Index())
            hero.transform.position = area.At(0.3f + 0.45f * i, 0.5f);
        // A card without a marker finds its targets itself.
        return Film($"{id} {card.name}", card.markerType == MarkerType.None ? default : area, () => Battle.UseMagic(card, place));
    }

    public CastStrip? Cannon(int id)
    {
        var commander = Battle.protagonist!;
        game.Script($"Player.cannon, Player.cannons[1] = {id}, {{ id = {id}, level = 1 }}");
        if (BattleCore.GetCannon(commander) is not { } cannon)
            return null;
        Gather(new Targets(Battle.enemyCamp, commander.theUnit).Area, Battle.enemyCamp, monsters);
        cannon.master = commander;
        return Film($"{id}", default, () => Battle.UseCannon(cannon));
    }

    /// <summary>
    /// The first monster with this skill casts it at heroes. If the skill works by itself, the monster is struck and killed, which triggers
    /// most of them.
    /// </summary>
    public CastStrip? MonsterSkill(int id)
    {
        var owner = (string)game.Script($$"""
            local found = 0
            for monster, row in pairs(GetTableData('MonsterConfig')) do
              local has = row.debut == {{id}}
              for _, skill in ipairs(row.skills) do has = has or tonumber(skill) == {{id}} end
              if has and (found == 0 or monster < found) then found = monster end
            end
            return tostring(found)
            """)!;
        if (BattleCore.GetSkillData(id, 1) is not { } row || BattleCore.GetUnitData(int.Parse(owner)) is not { } data)
            return null;
        Gather(Area.Circle(new Vector3(3f, 0f, 0f), 7f), Battle.myCamp, champions);
        (data.hp, data.skills, data.debutSkill) = (1e7, [], null);
        if (Battle.CreateOneUnit(Battle.enemyCamp, new Vector3(-4f, 0f, 0f), Space.LookRotation(Vector3.UnitX), data, true, null, false)
            is not { } caster)
            return null;
        Hold(caster);
        // Only the test casts the skill, and only once.
        caster.events.On(Ev.CantUseMagic, static _ => true);
        caster.AddSkill(id, 1);
        GameRun.Frames(5);
        caster.targetUnit = gathered.FirstOrDefault();
        var cast = caster.GetUnitSkill(id)?.skillEffect;
        return Film($"{id} {data.name}: {row.name}", default, () =>
        {
            cast?.CanUse();
            if (cast != null)
                caster.ConjureSkillMandatory(cast);
            else
                Strike();
            return cast;
        }, then: cast != null ? null : () =>
        {
            caster.HP = 1;
            Strike();
        }, shortest: 1.7f, longest: 5f, needsPlace: false);

        void Strike() => BattleCore.HandlePackage(caster, new DamagePackage(heroes[0]) { damageType = DamageType.Real });
    }

    /// <summary>The hero with this skill casts it at monsters, with his friends behind him.</summary>
    public CastStrip? Skill(int id)
    {
        var row = BattleCore.GetSkillData(id, 1);
        if (row == null || Behaviours.CreateSkillEffect(id) == null)
            return null;
        Gather(Area.Circle(new Vector3(-6f, 0f, 0f), 6f), Battle.enemyCamp, monsters);
        foreach (var (i, hero) in heroes.Index())
            hero.transform.position = new Vector3(12f, 0f, i * 5f - 10f);
        if (BattleCore.GetUnitData(id / 10) is not { } data)
            return null;
        (data.hp, data.skills, data.deathShowGrave, data.deathStay) = (1e7, [], false, false);
        if (Battle.CreateOneUnit(Battle.myCamp, new Vector3(5f, 0f, 0f), Space.LookRotation(-Vector3.UnitX), data, true, null, false)
            is not { } caster)
            return null;
        gathered.Add(caster);
        Hold(caster);
        // Many casts need the hero's passive skill, whose id ends with 1.
        if (id % 10 != 1)
            caster.AddSkill(id / 10 * 10 + 1, 1);
        caster.AddSkill(id, 1);
        if (caster.GetUnitSkill(id)?.skillEffect is not { } cast)
            return null;
        // The cast needs a target, and CanUse makes it choose the units that it will hit.
        caster.targetUnit = Battle.unitList.Find(static unit => unit.camp == Battle.enemyCamp);
        cast.CanUse();
        return Film($"{id} {caster.unitName}: {row.name}", default, () =>
        {
            caster.ConjureSkillMandatory(cast);
            return cast;
        }, needsPlace: false);
    }

    /// <summary>
    /// A great moment in steps of a tenth of a second of real time: 1 is a boss's entrance, 2 his death, 3 the wall's fall, 4 its fall and
    /// revival.
    /// </summary>
    public IEnumerable<CastStrip> Moment(int number)
    {
        const int falls = 3;
        // The wall's foot lies lower in the window, where a battle has its HUD.
        if (number >= 3)
            field.Offset(0, 200);
        Battle.canWallRebornOnce = number == 4;
        if (number < 3 && BattleCore.GetUnitData(3101) is { } data)
        {
            data.debutSkill = null;
            Gather(Area.Circle(new Vector3(2f, 0f, 0f), 6f), Battle.myCamp, champions);
            Battle.boss = Battle.CreateOneUnit(Battle.enemyCamp, new Vector3(-28f, 0f, 0f),
                Space.LookRotation(Vector3.UnitX), data, true, null, true);
            Until(static () => Engine.Moment.Spot > 0f);
            if (number == 2)
            {
                Until(static () => Engine.Moment.Spot == 0f);
                Battle.boss!.KillDirectly(heroes[0], false, true, true);
            }
        }
        for (var row = 0; row < (number >= 3 ? 7 : 4); row++)
        {
            // The wall loses some of its life with each row, until it falls.
            if (number >= 3 && Battle.wall is { } wall)
                if (row < falls)
                    wall.HP = wall.MaxHP * (0.7 - 0.3 * row);
                else if (row == falls && number == 4)
                    wall.CheckWallRebornOnce();
                else if (row == falls)
                    wall.KillDirectly(heroes[0], false, true, true);
            yield return new CastStrip($"{number}: {row * 0.5f:0.0} s", [.. Enumerable.Range(0, Moments).Select(_ => AfterTenth())], "");
        }
    }

    static void Until(Func<bool> condition)
    {
        for (var frame = 0; frame < 2000 && !condition(); frame++)
        {
            Engine.Moment.Pass(Clock.Step);
            World.Frame();
        }
    }

    SKBitmap AfterTenth()
    {
        for (var seconds = 0f; seconds < 0.1f; seconds += Clock.Step)
        {
            Engine.Moment.Pass(Clock.Step);
            for (due += Engine.Moment.Pace; due > 1f; due--)
                World.Frame();
        }
        return Shoot();
    }

    float due;

    public void Dispose()
    {
        canvas.Dispose();
        game.Dispose();
    }

    int[] Numbers(string fill) =>
        [.. ((string)game.Script($"local list = {{}} {fill} return table.concat(list, ' ')")!).Split(' ')
            .Select(int.Parse).Distinct().Order()];

    static void Hold(BattleUnit unit)
    {
        unit.events.On(Ev.CantMove, static _ => true);
        unit.events.On(Ev.CantAttack, static _ => true);
    }

    /// <summary>Places a new crowd in the area and a few units around it, evenly spread, and has one of the heroes dead.</summary>
    void Gather(Area area, int camp, int[] crowd)
    {
        // Some casts destroy the wall at once, which ends the battle.
        if (Battle.ended)
        {
            gathered.Clear();
            Begin();
        }
        // Dead units mustn't be revived, and no boss's death may end the battle.
        Battle.ReplaceBoss(null);
        foreach (var unit in Battle.unitList.Concat(Battle.GetAllDeadUnitsByCamp(-1)).Distinct().ToArray())
            if (unit != Battle.wall && unit != Battle.protagonist!.theUnit)
            {
                unit.ClearSkills();
                if (!heroes.Contains(unit))
                    unit.RemoveDirectly();
            }
        gathered.Clear();
        if (Battle.GetAllDeadUnitsByCamp(Battle.myCamp).Count == 0)
            heroes[^1].KillDirectly(heroes[^1], false, true, true);
        GameRun.Frames(100);
        for (var i = 0; i < crowd.Length; i++)
        {
            var share = (i + 0.5f) / crowd.Length;
            var place = area.At((i * 0.618f + 0.1f) % 1f, area.Shape == AreaShape.Band ? 0.08f + share * 0.8f : 0.2f + MathF.Sqrt(share));
            if (BattleCore.GetUnitData(crowd[i]) is not { } data)
                continue;
            (data.hp, data.skills, data.deathShowGrave) = (1e7, [], false);
            if (Battle.CreateOneUnit(camp, place, Space.LookRotation(BattleCore.GetForwardByCamp(camp)), data, true, null, false)
                is not { } unit)
                continue;
            Hold(unit);
            gathered.Add(unit);
        }
        GameRun.Frames(5);
    }

    /// <summary>
    /// Films a cast for at least the shortest and at most the longest time, and chooses pictures spread over it. Calls then a moment after
    /// the cast.
    /// </summary>
    CastStrip Film(string name, Area area, Func<SMEffect?> cast, Action? then = null, float shortest = 0.8f,
        float longest = Longest, bool needsPlace = true)
    {
        var before = Renderer.Running.OfType<ParticleSystem>().ToHashSet();
        // Some casts look for the boss when they start. Nobody is the boss afterwards, as his death would end the battle.
        Battle.boss = Battle.unitList.Find(static unit => unit.camp == Battle.enemyCamp);
        var effect = cast();
        Battle.boss = null;
        var film = new List<(float Moment, SKBitmap Picture)>();
        var seen = new Dictionary<ParticleSystem, float>();
        float ruleEnds = 0f, lookEnds = 0f, covered = 0f;
        var start = Clock.Now;
        var now = 0f;
        for (var next = 0f; now < Longest;)
        {
            now = (float)(Clock.Now - start);
            if (effect is { removeTrigger: false })
                ruleEnds = now;
            if (now > 0.6f && then != null)
            {
                then();
                then = null;
            }
            foreach (var system in Renderer.Running.OfType<ParticleSystem>())
                if (!before.Contains(system))
                {
                    seen.TryAdd(system, now);
                    if (system.ShowsGround)
                        (lookEnds, covered) = (now, MathF.Max(covered, system.GroundArea.Fullness));
                }
            if (now >= next)
            {
                next += now < 2f ? Every : Later;
                film.Add((now, Shoot()));
            }
            if (now > longest || now > MathF.Max(ruleEnds, lookEnds) + 0.4f && now > shortest)
                break;
            World.Frame();
        }
        effect?.RemoveSelf();
        // The next cast needs an empty field.
        foreach (var system in Renderer.Running.OfType<ParticleSystem>())
            if (!before.Contains(system))
                system.Uncover();
        // Many skills call others or change the caster, so they have no area.
        var fault = !needsPlace ? seen.Count == 0 ? "nothing shown" : ""
            : lookEnds == 0f ? "no area shown"
            : lookEnds + Grace < ruleEnds ? $"seen for {lookEnds:0.0} of {ruleEnds:0.0} s"
            // Fullness is the square root of an area's size.
            : area.Shape != AreaShape.None && covered * covered < 0.5f * area.Fullness * area.Fullness ? "covers less than half"
            : "";
        var chosen = Enumerable.Range(0, Moments)
            .Select(i => film.MinBy(shot => MathF.Abs(shot.Moment - now * (0.06f + i * 0.22f))).Picture).ToArray();
        Console.WriteLine($"{name} ({ruleEnds:0.0} s): " + string.Join(", ", seen.Select(static it =>
            $"{it.Value:0.0} {it.Key.Effect}{(it.Key.Area.Shape == AreaShape.None ? "" : $" over {it.Key.Area.Shape}")}").Distinct()));
        foreach (var (_, picture) in film)
            if (!chosen.Contains(picture))
                picture.Dispose();
        return new CastStrip(name, [.. chosen.Distinct()], fault);
    }

    SKBitmap Shoot()
    {
        canvas.Draw(() => stage.Draw(1f, Clock.SinceSceneLoad));
        using var whole = canvas.ToBitmap();
        using var cut = new SKBitmap();
        whole.ExtractSubset(cut, field);
        return cut.Shrunk(Width, Height);
    }
}
