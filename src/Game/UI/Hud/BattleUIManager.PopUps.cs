namespace Quillmark;

using System.Collections;

/// <summary>What hangs on the battlefield: bars over units, numbers, names of skills, drops on their way to the commander.</summary>
public sealed partial class BattleUIManager
{
    static readonly Vector3 offScreen = new(-1000f);

    /// <summary>On the whole field.</summary>
    const int MostGifts = 2, MostNames = 1;

    /// <summary>So many fighters before a wall are one.</summary>
    const int Crowd = 10;

    // Where heroes fight heroes, they are worth more than numbers and words.
    static bool IsArena => Battle is { Rules.IsArena: true };

    static bool IsSky => Battle is { Rules.GroundMoves: true };

    /// <summary>
    /// In the first stages somebody learns what counts. He reads what his own blows do and what he is praised for; before both comes what waits for his tap, and all
    /// else is left out: what heroes call their skills, what heals them, and how many of a crowd's lives are left.
    /// </summary>
    public static bool IsLesson => Battle is { Rules.IsCampaign: true } battle && battle.Rules.Stage() is { difficulty: 1, smallStageID: <= Lessons };
    const int Lessons = 5;

    /// <summary>On the whole field, too: one reads a few, and sees who fights.</summary>
    static int MostNumbers => IsArena ? 1 : 2;

    /// <summary>Of a fighter's life: what is less waits until there is more of it.</summary>
    static double WorthTelling => IsArena ? 0.14 : 0.06;

    ObjectPoolManager? poolManager;

    /// <summary>Of the loot's sign, when nothing falls into it.</summary>
    int lootSize;

    readonly List<DamageLabelUI> numbers = [];

    /// <summary>What the great blow has done that is seen now.</summary>
    DamageLabelUI? told;
    readonly List<SkillNameUI> names = [];
    readonly Dictionary<(BattleUnit Whom, int Type), double> untold = [];
    int numberCount;

    /// <summary>The greatest that has stood over an enemy: the result remembers it.</summary>
    [RunTime] public double greatestNumber;

    /// <summary>
    /// Whose they are, where in this frame, and how high over their middle nothing may lie before those at whom one looks; 0 for all others. A hail of numbers
    /// asks for them again and again.
    /// </summary>
    readonly List<(ModelPoints Whose, Vector3 Middle, float Radius, float Free)> faces = [];
    int facesSeen = -1;

    /// <summary>Pools that outlive the scene, unless bundles are released with it.</summary>
    static bool IsPersistent => !AppConst.releaseABMode;

    /// <summary>For each unit that is made or comes back, but not while the battle is skipped: such a unit has no figure.</summary>
    public void AddHPBar(BattleUnit unit)
    {
        if (GameData.onlyLogic || uiHPDic == null || uiHPDic.ContainsKey(unit))
            return;
        var thing = TakeFromPool(unitInfoBarTemplate, unitHPRoot);
        thing.Transform.LocalPosition = offScreen;
        var bar = thing.Get<UnitInfoUI>()!;
        bar.Init(unit);
        uiHPDic[unit] = bar;
    }

    public void SetUIHPActive(BattleUnit unit, bool active)
    {
        if (uiHPDic != null && uiHPDic.TryGetValue(unit, out var bar) && bar.Exists())
            bar.SceneObject.Active = active;
    }

    public void RemoveUIHP(BattleUnit unit) => uiHPDic?.Remove(unit);

    public void ReleaseHPBar(SceneObject go) => GiveToPool(unitInfoBarTemplate, go);

    /// <summary>
    /// Hits of one kind on one unit within half a second become one number, and small ones wait for each other. None lies on another or on
    /// a face: where there is no room left, only the larger one is shown.
    /// </summary>
    public void ShowDamageLabel(double damage, Vector3 position, int type, bool criticaled)
    {
        if (GameData.onlyLogic || !AppConst.showDamageLabel)
            return;
        // All are whole again when a boss comes: a word tells that, and no number lies in his way.
        if (DamageLabelUI.IsGift(type) && bossBattle && boss is not { prepareing: false })
            return;
        var unit = Battle?.unitList.Find(unit => unit.LabelPlace == position);
        if (unit != null && numbers.Find(shown => shown.Takes(unit, damage, type)) is { } shared)
        {
            shared.Add(damage, criticaled);
            Remember(shared, unit);
            return;
        }
        // Of two teams one watches those who lead them, and reads their hardest blows; all else is seen from their bars.
        if (IsArena && (!criticaled || damage < 0 || DamageLabelUI.IsGift(type) || unit is { isBoss: false, modelPoints.Leads: false }))
            return;
        if (IsLesson && (unit == null ? type != LabelKind.Loss && numbers.Exists(static shown => shown.IsDone)
                : unit.isMyCamp || damage < 0 || DamageLabelUI.IsGift(type) || !unit.isBoss && Battle!.Land is { IsRipe: true }))
            return;
        if (unit != null && !IsWorthTelling(unit, type, ref damage))
            return;
        var number = TakeFromPool(DamageLabelTemplate, damageNumRoot).Get<DamageLabelUI>()!;
        number.Tell(damage, type, criticaled, unit);
        var hidesFace = !Place(number, position, unit, criticaled ? 1.5f : 1f);
        var weight = number.Weight;
        var inTheWay = numbers.FindAll(shown => shown.Hides(number, number.Transform.LocalPosition));
        // Whole teams are healed at once: a few numbers tell it.
        var isGift = DamageLabelUI.IsGift(type);
        var around = numbers.FindAll(shown => shown.IsAGift == isGift);
        if (around.Count >= (isGift ? MostGifts : MostNumbers) && !inTheWay.Exists(around.Contains))
            inTheWay.Add(around.MinBy(static shown => shown.Weight)!);
        if (hidesFace || inTheWay.Exists(shown => shown.Weight > weight))
        {
            number.Release();
            if (unit != null && damage > 0)
                untold[(unit, type)] = damage;
            return;
        }
        foreach (var shown in inTheWay)
            shown.MakeRoom();
        if (unit is { isMyCamp: false, isBoss: false } && damage > 0)
            unit.modelPoints?.Flash();
        number.Rise();
        numbers.Add(number);
        Remember(number, unit);
    }

    void Remember(DamageLabelUI number, BattleUnit? unit)
    {
        if (unit is { isMyCamp: false } && !number.IsAGift)
            greatestNumber = Math.Max(greatestNumber, number.Sum);
    }

    /// <summary>To a boss every blow is a small one. One word at a time says enough.</summary>
    bool IsWorthTelling(BattleUnit unit, int type, ref double damage)
    {
        if (damage < 0)
            return !numbers.Exists(static shown => shown.IsWord);
        if (type is LabelKind.Score or LabelKind.Time)
            return true;
        // Many small ones are told as one; but whoever is whole can't be given more than his life, however long somebody has healed him.
        var sum = damage + untold.GetValueOrDefault((unit, type));
        damage = DamageLabelUI.IsGift(type) ? Math.Max(damage, Math.Min(sum, unit.MaxHP)) : sum;
        // What happens to the own side is seen from its bars, too.
        var share = unit.isBoss ? 0.003 : DamageLabelUI.IsGift(type) || unit.isMyCamp ? 3 * WorthTelling : WorthTelling;
        var amount = damage;
        var isWorthIt = damage >= unit.MaxHP * share && !numbers.Exists(shown => shown.Dwarfs(amount));
        untold[(unit, type)] = isWorthIt ? 0 : damage;
        return isWorthIt && !numbers.Exists(shown => shown.Tells(amount, type));
    }

    /// <summary>
    /// Over the head, else beside or below the figure; on both sides of a boss; between two teams below the feet. Never behind what hangs at the top of the screen or stands at its
    /// bottom. Whether it leaves all faces free.
    /// </summary>
    bool Place(DamageLabelUI number, Vector3 position, BattleUnit? unit, float size)
    {
        const float line = DamageLabelUI.Line;
        // Who leads in the sky fills it up to the strip at the top.
        var isGreat = unit is { isBoss: true } || unit is { isMyCamp: false, modelPoints.Leads: true } && IsSky;
        UIFollow.Place(number.Transform, unit?.modelPoints is not { } model ? position : IsArena ? model.Seen(SocketName.Root)
            : isGreat ? model.Seen(SocketName.Top) : model.OverHat, default);
        var side = numberCount++ % 2 == 0 ? 1f : -1f;
        var beside = unit == null ? 0f : side * (unit.bodyRadius * 34f * (unit.modelPoints?.Stature ?? 1f) + (isGreat ? 170f : 75f));
        // Whoever comes to the feast is as broad as the table.
        if (isGreat && Battle is { Rules.Table: > 0f and var table })
            beside = side * MathF.Max(MathF.Abs(beside), table);
        // At the height of his face: farther up one would ask whose it is.
        var low = 2f * line;
        if (isGreat)
        {
            LookAround();
            var radius = faces.Find(face => face.Whose == unit!.modelPoints).Radius;
            low = MathF.Max(low, radius);
            // On his wing: beside it lie the isles.
            if (IsSky)
                beside = side * (radius + 60f);
        }
        var apart = MathF.Max(line, 2.2f * number.Half.Y);
        ReadOnlySpan<Vector2> ways = IsArena ? [new(0f, -2.2f * line), new(0f, -3.2f * line)]
            : unit == null ? [default, new(0f, -apart), new(0f, apart), new(0f, -2f * apart)]
            : isGreat ? [new(beside, -low), new(-beside, -low), new(beside, -low - apart), new(-beside, -low - apart)]
            : [new(0f, 0.8f * line), new(beside, -2.2f * line), new(-beside, -2.2f * line), new(0f, -4f * line)];
        var highest = windowSize.Y / 2f - (bossRoot.Active ? 340f : 180f);
        var lowest = MathF.Min((IsArena ? 345f : 430f) - windowSize.Y / 2f, highest - 4f * line);
        var start = WithinField(number.Transform.LocalPosition);
        var (best, least) = (start, double.MaxValue);
        foreach (var way in ways)
        {
            var place = WithinField(start + new Vector3(way, 0f));
            var covered = numbers.FindAll(shown => shown.Hides(number, place));
            var cost = unit != null && HidesFace(place, size) ? double.MaxValue : HidesSign(number, place) ? NearlyNever
                : covered.Count == 0 ? -2 : covered.Max(static shown => shown.Weight);
            if (cost >= least)
                continue;
            (best, least) = (place, cost);
            if (cost == -2)
                break;
        }
        number.Transform.LocalPosition = best;
        return least < double.MaxValue;

        Vector3 WithinField(Vector3 place) => number.InSight(place with { Y = Math.Clamp(place.Y, lowest, highest) });
    }

    /// <summary>Only where there is no other place at all.</summary>
    const double NearlyNever = double.MaxValue / 2;

    /// <summary>What a card still does stands at the field's edge, and neither could be read there.</summary>
    bool HidesSign(DamageLabelUI number, Vector3 place)
    {
        const float right = 60f, half = 50f;
        foreach (var sign in magicBuffUIs)
            if (sign.SceneObject.ActiveInHierarchy && damageNumRoot.InverseTransformPoint(sign.Transform.Position) is var at
                && place.X - number.Half.X < at.X + right && MathF.Abs(place.Y - at.Y) < half + number.Half.Y)
                return true;
        return false;
    }

    /// <summary>Whom a card still helps or harms is told beside its sign, but not across the face of somebody who fights there.</summary>
    bool IsBeforeFace(MagicBuffUI sign)
    {
        const float left = -70f, right = 50f, half = 30f;
        if (!sign.SceneObject.Active)
            return false;
        LookAround();
        var at = damageNumRoot.InverseTransformPoint(sign.Transform.Position);
        return faces.Exists(face => face.Free > 0f && MathF.Abs(face.Middle.Y - at.Y) < face.Radius + half
            && face.Middle.X + face.Radius > at.X + left && face.Middle.X - face.Radius < at.X + right);
    }

    bool HidesFace(Vector3 place, float size)
    {
        // Among teams they are written larger.
        var half = (IsArena ? 56f : 40f) * size;
        LookAround();
        foreach (var (_, middle, radius, _) in faces)
            if (MathF.Abs(place.X - middle.X) < radius + half && MathF.Abs(place.Y - middle.Y) < radius + 18f * size)
                return true;
        return false;
    }

    /// <summary>Whether somebody's bar, or a thing that flies by, would lie before another one at whom one looks.</summary>
    public bool HidesLeader(Vector3 world, ModelPoints? bearer, float wide = 1.6f)
    {
        LookAround();
        var place = damageNumRoot.InverseTransformPoint(world);
        foreach (var (whose, middle, radius, free) in faces)
            // From his feet to where a blow throws him.
            if (free > 0f && whose != bearer && MathF.Abs(place.X - middle.X) < wide * radius + 15f
                && place.Y > middle.Y - 1.9f * radius && place.Y < middle.Y + MathF.Max(radius, free))
                return true;
        return false;
    }

    /// <summary>Whoever leads may come where a number already is: it gives way to the side.</summary>
    void FreeFaces()
    {
        if (numbers.Count == 0 || !Battle.Exists())
            return;
        if (IsArena)
        {
            // There is a face on every side.
            foreach (var number in numbers.FindAll(shown => HidesFace(shown.Transform.LocalPosition, 1.5f)))
                number.MakeRoom();
            return;
        }
        LookAround();
        foreach (var number in numbers)
            foreach (var face in faces)
                if (face.Free > 0f && number.Transform.LocalPosition is var place && IsBefore(place, number, face))
                {
                    var (room, farthest) = (face.Radius + number.Half.X, UIRoot.ScreenSize.X / 2f - number.Half.X);
                    // Nobody reads half a number: where there is no room beside him, it goes to his other side.
                    var side = place.X < face.Middle.X ? -room : room;
                    var x = face.Middle.X + (MathF.Abs(face.Middle.X + side) > farthest ? -side : side);
                    number.Transform.LocalPosition = place with { X = MathF.Max(-farthest, MathF.Min(x, farthest)) };
                }
    }

    bool HidesWhomOneSees(DamageLabelUI number, Vector3 place) =>
        IsArena ? HidesFace(place, 1.5f) : faces.Exists(face => face.Free > 0f && IsBefore(place, number, face));

    static bool IsBefore(Vector3 place, DamageLabelUI number, in (ModelPoints Whose, Vector3 Middle, float Radius, float Free) face) =>
        place.Y > face.Middle.Y - face.Radius && place.Y < face.Middle.Y + face.Free && MathF.Abs(place.X - face.Middle.X) < face.Radius + number.Half.X;

    /// <summary>
    /// Numbers drift, grow, and give way to faces. Of two that would touch, the lesser one steps aside on the shortest way; where there is none, it goes.
    /// </summary>
    void KeepApart()
    {
        if (numbers.Count < 2 || !Battle.Exists())
            return;
        List<DamageLabelUI> kept = [];
        foreach (var number in numbers.OrderByDescending(static number => number.Weight).ToArray())
        {
            if (kept.Find(one => one.Hides(number, number.Transform.LocalPosition)) is { } greater)
            {
                if (FindRoomBeside(greater, number) is not { } room)
                {
                    number.MakeRoom();
                    continue;
                }
                number.Transform.LocalPosition = room;
            }
            kept.Add(number);
        }

        Vector3? FindRoomBeside(DamageLabelUI greater, DamageLabelUI number)
        {
            var (place, other, apart) = (number.Transform.LocalPosition, greater.Transform.LocalPosition, greater.ApartFrom(number));
            ReadOnlySpan<Vector3> rooms = [place with { Y = other.Y + apart.Y }, place with { Y = other.Y - apart.Y }, place with { X = other.X - apart.X }, place with { X = other.X + apart.X }];
            Vector3? nearest = null;
            foreach (var room in rooms)
                if ((nearest is not { } found || Vector3.Distance(room, place) < Vector3.Distance(found, place)) && MathF.Abs(room.X) + number.Half.X <= UIRoot.ScreenSize.X / 2f
                    && !kept.Exists(one => one.Hides(number, room)) && !HidesWhomOneSees(number, room))
                    nearest = room;
            return nearest;
        }
    }

    void LookAround()
    {
        // A great blow throws an enemy's leader up.
        const float thrown = 2.6f;
        if (facesSeen != Clock.FrameCount)
        {
            facesSeen = Clock.FrameCount;
            faces.Clear();
            // Things still fly when the battle is over.
            if (Battle.OrNull() is not { unitList: { } units } battle)
                return;
            foreach (var unit in units)
                if (!unit.IsDead)
                    Look(unit.modelPoints, unit.modelPoints is { Leads: true } ? thrown : unit is { isMyCamp: true, isHero: true } ? 1f : 0f);
            Look(battle.GetProtagonist(battle.myCamp).OrNull()?.theUnit?.modelPoints, free: 1f);
        }

        void Look(ModelPoints? model, float free)
        {
            if (model is not { IsDestroyed: false })
                return;
            var top = damageNumRoot.InverseTransformPoint(UIRoot.FromWorld(model.Seen(SocketName.Top)));
            var height = top.Y - damageNumRoot.InverseTransformPoint(UIRoot.FromWorld(model.Seen(SocketName.Root))).Y;
            var radius = MathF.Max(30f, height * 0.35f);
            faces.Add((model, top - new Vector3(0f, height * 0.35f, 0f), radius, radius * free));
        }
    }

    static void Leap(Transform place, float seconds, float growth) =>
        Tween.Run(seconds, share => place.LocalScale = new Vector3(1f + growth * MathF.Sin(share * MathF.PI))).On(place);

    /// <summary>Its name below it stays where one reads it.</summary>
    void Swell(Picture counter)
    {
        const float growth = 0.3f;
        if (lootSize == 0)
            lootSize = counter.Width;
        Tween.Run(0.25f, share => counter.Width = counter.Height = (int)(lootSize * (1f + growth * MathF.Sin(share * MathF.PI)))).On(counter.Transform);
    }

    public void HideDamageLabel(SceneObject go)
    {
        numbers.Remove(go.Get<DamageLabelUI>()!);
        GiveToPool(DamageLabelTemplate, go);
    }

    public void ShowSkillNameLabel(string name, BattleUnit unit)
    {
        if (GameData.onlyLogic)
            return;
        var isGreat = stagecraft?.Notice(unit) == true;
        // Nobody reads during a great blow, a boss who comes has only his own name, and between two teams one follows the other.
        if (Moment.Hush > 0f || Moment.Spot > 0f || IsArena && !isGreat || IsLesson && !unit.isBoss)
            return;
        // What others shout matters only where nobody else does.
        if (names.Count > 0 && unit is { isMyCamp: false, isBoss: false })
            return;
        // In a crowd one wants to see who fights, not read what a hero calls it.
        if (!unit.isBoss && !isGreat && Battle?.unitList.Count > Crowd)
            return;
        if (names.Count >= MostNames)
            names.MinBy(static shown => shown.Weight)!.MakeRoom();
        var label = TakeFromPool(SkillNameTemplate, skillNameRoot).Get<SkillNameUI>()!;
        label.Init(name, unit);
        names.Add(label);
    }

    /// <summary>A great blow is louder: beside it one reads its own number.</summary>
    void Hush()
    {
        if (Moment.Hush > 0.5f && !IsArena && numbers.Count > 0 && Battle.Exists())
        {
            // One that was already fading is another blow's.
            var loudest = numbers.Where(shown => shown is { IsOfLeader: true, IsSmall: false } && (shown == told || shown.Weight >= 0)).MaxBy(static shown => shown.Sum);
            told = loudest;
            foreach (var number in numbers.ToArray())
                if (number != loudest)
                    number.MakeRoom();
        }
        else if (Moment.Hush <= 0.5f)
            told = null;
        while ((Moment.Hush > 0.5f || Moment.Spot > 0f) && names.Count > 0)
            names[^1].MakeRoom();
    }

    public void HideSkillNameLabel(SceneObject go)
    {
        names.Remove(go.Get<SkillNameUI>()!);
        GiveToPool(SkillNameTemplate, go);
    }

    /// <summary>The battle runs it to its end: the chest stays open so long.</summary>
    public IEnumerator FlyDrops(Vector3 worldPos, List<C_Item> drops)
    {
        SortItems(drops);
        yield return Wait.Seconds(1.5f);
        Audio.PlayNamed?.Invoke("chest", worldPos);
        var start = UIRoot.FromWorld(worldPos + Vector3.UnitY);
        var target = UIRoot.FromWorld(Battle?.protagonistT?.Position ?? worldPos);
        for (var i = 0; i < drops.Count; i++)
        {
            if (i > 0)
                yield return Wait.Seconds(0.3f);
            // The screen may be gone before the last one has left.
            if (itemTemplate.Exists())
                Fly(drops[i], start, target, drops.Count - i - 1);
        }
        yield return Wait.Seconds(1f);
    }

    /// <summary>Special ones first; equal ones keep their order.</summary>
    internal static void SortItems(List<C_Item> items)
    {
        var sorted = items.Order(Comparer<C_Item>.Create(C_Item.Cmp)).ToArray();
        items.Clear();
        items.AddRange(sorted);
    }

    /// <summary>A small thing hops out of the chest, turns, and flies to the commander, who puts it to the other gains.</summary>
    void Fly(C_Item item, Vector3 start, Vector3 target, int later)
    {
        var thing = itemTemplate.SceneObject.Copy();
        thing.Active = true;
        var place = thing.Transform;
        place.Position = start;
        place.SetParent(itemTemplate.Transform.Parent);
        (place.LocalRotation, place.LocalScale) = (Quaternion.Identity, new Vector3(0.8f));
        var shown = thing.Get<GeneralItem>()!;
        shown.ApplyInfo(item, true, true, 0);
        shown.border.Enabled = false;
        shown.icon.Width = shown.icon.Height = 50;
        // Behind whoever leads, and what he holds: on him it would be a part of him.
        const float withHisWeapon = 3f;
        Sequence.New()
            .Insert(0f, Tween.To(() => 0f, _ => shown.icon.Enabled = !HidesLeader(place.Position, null, withHisWeapon), 1f, 1.6f))
            .Insert(0f, Tween.MoveBy(place, new Vector3(0f, later * 10f + 100f, 0f), 0.6f).With(Ease.OutSine))
            .Insert(0f, Tween.Scale(place, new Vector3(1.2f), 0.6f).With(Ease.OutSine))
            .Insert(0.6f, Tween.Spin(place, new Vector3(0f, 0f, 720f), 1f).With(Ease.InSine))
            .Insert(0.6f, Tween.Scale(place, Vector3.Zero, 1f).With(Ease.InSine))
            .Insert(0.6f, Tween.To(() => place.Position, value => place.Position = value, target, 1f).With(Ease.InSine))
            .On(thing).OnComplete(Arrive);

        void Arrive()
        {
            thing.Destroy();
            Audio.PlayNamed?.Invoke("loot", Vector3.Zero);
            if (strengthenBtns[Gains - 1] is { SceneObject.ActiveInHierarchy: true } counter)
                Swell(counter);
        }
    }

    /// <summary>On show, with rotation zero and scale one.</summary>
    SceneObject TakeFromPool(SceneObject template, Transform parent)
    {
        poolManager ??= Managers.Pools;
        var thing = poolManager!.Get(template, IsPersistent);
        thing.Transform.SetParent(parent, keepWorld: false);
        (thing.Transform.LocalRotation, thing.Transform.LocalScale) = (Quaternion.Identity, Vector3.One);
        thing.Active = true;
        return thing;
    }

    void GiveToPool(SceneObject template, SceneObject thing)
    {
        // What goes down with the HUD isn't kept.
        if (thing.Exists())
            poolManager?.Release(template, IsPersistent, thing);
    }
}
