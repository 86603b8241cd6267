namespace Quillmark;

using System.Collections;

/// <summary>What the HUD shows over the battlefield: health bars, numbers, skill names, and drops that fly to the commander.</summary>
public sealed partial class BattleUIManager
{
    static readonly Vector3 offScreen = new(-1000f);

    [RunTime] public ObjectPoolManager? poolManager;

    /// <summary>Normal size of the icon for gains.</summary>
    int lootSize;

    readonly List<DamageLabelUI> numbers = [];

    /// <summary>The greatest damage that an enemy's label has shown, for the result.</summary>
    [RunTime] public double greatestNumber;

    /// <summary>Middle and radius of all faces in this frame, and how much each counts. Kept, as each new label needs them.</summary>
    readonly List<(Vector3 Middle, float Radius, float Worth)> faces = [];
    int facesSeen = -1;

    /// <summary>Whether the pools outlive the scene. They don't when asset bundles are released with it.</summary>
    static bool IsPersistent => !AppConst.releaseABMode;

    /// <summary>Adds a health bar to a unit that was created or revived. Units of a skipped battle have no figure and get none.</summary>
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

    /// <summary>Shows a damage label, unless the player has switched them off. The greatest number is recorded in any case.</summary>
    public void ShowDamageLabel(double damage, Vector3 position, int type, bool criticaled)
    {
        if (GameData.onlyLogic)
            return;
        var unit = Battle?.unitList.Find(unit => unit.LabelPlace == position);
        var sum = AppConst.showDamageLabel ? ShowNumber(damage, position, type, criticaled, unit) : damage;
        // Only damage has a kind above 0.
        if (unit is { isMyCamp: false } && type > 0)
            greatestNumber = Math.Max(greatestNumber, sum);
    }

    /// <summary>
    /// Shows a new label, or adds the number to a recent one of the same kind on the same unit. Returns the label's number.
    /// </summary>
    double ShowNumber(double damage, Vector3 position, int type, bool criticaled, BattleUnit? unit)
    {
        var number = unit == null ? null : numbers.Find(shown => shown.Takes(unit, damage, type));
        if (number != null)
            number.Add(damage, criticaled);
        else
        {
            number = TakeFromPool(DamageLabelTemplate, damageNumRoot).Get<DamageLabelUI>()!;
            number.Tell(damage, type, criticaled, unit, numbers.Count + Around(unit));
            Place(number, position, number.IsDeed ? null : unit);
            number.Rise();
            numbers.Add(number);
            if (unit is { isMyCamp: false, isBoss: false } && damage > 0)
                unit.modelPoints?.Flash();
        }
        return number.Sum;
    }

    /// <summary>Whether a label with a band covers a part of a rectangle of the field.</summary>
    internal bool HasDeedAt(Vector2 middle, Vector2 size) => numbers.Exists(shown => shown.IsDeed
        && Hud.Covered(middle, size, shown.Middle - shown.Half, shown.Middle + shown.Half) > 0f);

    /// <summary>How many others stand close to a unit.</summary>
    int Around(BattleUnit? unit)
    {
        const float close = 4f;
        return unit == null ? 0 : Battle!.unitList.Count(other => !other.IsDead && BattleCore.GetDistance(other.position, unit.position) < close) - 1;
    }

    /// <summary>
    /// Places a label above the unit's head or beside it, where it hides the least. Other labels count more than faces, and more than a
    /// whole crowd for a label that is about no single unit: nobody would read two such labels in the same place.
    /// </summary>
    void Place(DamageLabelUI number, Vector3 position, BattleUnit? unit)
    {
        const int rows = 4;
        const float hat = 1.8f;
        var ofLabel = unit == null ? 100f : 3f;
        UIFollow.Place(number.Transform, position, default);
        var (start, beside, over, row) = (number.Transform.LocalPosition, 0f, 0f, 2f * number.Half.Y);
        if (unit?.modelPoints is { IsDestroyed: false } model)
        {
            var face = FaceOf(model);
            (start, beside, over) = (face.Middle, face.Radius + number.Half.X, hat * face.Radius + number.Half.Y);
        }
        LookAround();
        var (best, least) = (start, float.MaxValue);
        for (var i = -1; i < 2 * rows && least > 0f; i++)
        {
            var side = i % 2 == 0 == start.X <= 0f ? beside : -beside;
            // Without a unit there is no side: such labels are above or below each other.
            var up = unit == null && i % 2 == 0 ? i / 2 : -(i / 2);
            var place = number.WithinField(start + (i < 0 ? new Vector3(0f, over, 0f) : new Vector3(side, up * row, 0f)));
            var hidden = ofLabel * (numbers.Count(shown => shown.Hides(number, place)) + (number.IsUnderMessage(place) ? 1 : 0))
                + faces.Sum(face => face.Worth * number.Hides(face.Middle, face.Radius, place));
            if (hidden < least)
                (best, least) = (place, hidden);
        }
        number.Transform.LocalPosition = best;
    }

    void LookAround()
    {
        if (facesSeen == Clock.FrameCount || Battle is not { unitList: { } units })
            return;
        const float own = 2f;
        facesSeen = Clock.FrameCount;
        faces.Clear();
        foreach (var unit in units)
            if (unit is { IsDead: false, modelPoints: { IsDestroyed: false } model })
            {
                Add(model, high: 0.87f, unit.isMyCamp ? own : 1f);
                // Of the player's own, and of whom he shall hit, the body counts, too.
                if (unit.isMyCamp || model.Actor is { IsAimedAt: true } or { IsSought: true } or { IsRipe: true })
                    Add(model, high: 0.3f, 1f);
            }

        void Add(ModelPoints model, float high, float worth)
        {
            var (middle, radius) = FaceOf(model, high);
            faces.Add((middle, radius, worth));
        }
    }

    (Vector3 Middle, float Radius) FaceOf(ModelPoints model, float high = 0.87f)
    {
        // As shares of the figure's height.
        const float half = 0.33f;
        var (foot, top) = Hud.SpanOf(model, damageNumRoot);
        return (Vector3.Lerp(foot, top, high), MathF.Max(30f, half * (top.Y - foot.Y)));
    }

    static void Leap(Transform place, float seconds, float growth) =>
        Tween.Run(seconds, share => place.LocalScale = new Vector3(1f + growth * MathF.Sin(share * MathF.PI))).On(place);

    /// <summary>Enlarges the icon for a moment, but not the text below it.</summary>
    void Swell(Picture counter)
    {
        const float growth = 0.3f;
        if (lootSize == 0)
            lootSize = counter.Width;
        Tween.Run(0.25f, share => counter.Width = counter.Height = (int)(lootSize * (1f + growth * MathF.Sin(share * MathF.PI))))
            .On(counter.Transform);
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
        stagecraft?.Notice(unit);
        TakeFromPool(SkillNameTemplate, skillNameRoot).Get<SkillNameUI>()!.Init(name, unit);
    }

    public void HideSkillNameLabel(SceneObject go) => GiveToPool(SkillNameTemplate, go);

    /// <summary>Lets drops fly to the commander. The battle runs this to its end and shows the open chest meanwhile.</summary>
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
            // The HUD may be destroyed before the last drop flies.
            if (itemTemplate.Exists())
                Fly(drops[i], start, target, drops.Count - i - 1);
        }
        yield return Wait.Seconds(1f);
    }

    /// <summary>Sorts items with special tags first. Equal items keep their order.</summary>
    internal static void SortItems(List<C_Item> items)
    {
        var sorted = items.Order(Comparer<C_Item>.Create(C_Item.Cmp)).ToArray();
        items.Clear();
        items.AddRange(sorted);
    }

    /// <summary>
    /// Animates a drop: it hops out of the chest, spins, and flies to the commander. Then the icon for gains grows for a moment.
    /// </summary>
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
        Sequence.New()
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

    /// <summary>Returns an active object with its rotation and scale reset.</summary>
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
        // An object that was destroyed with the HUD can't return to the pool.
        if (thing.Exists())
            poolManager?.Release(template, IsPersistent, thing);
    }
}
