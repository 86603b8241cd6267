namespace Quillmark;

using System.Collections;

/// <summary>What hangs on the battlefield: bars over units, numbers, names of skills, drops on their way to the commander.</summary>
public sealed partial class BattleUIManager
{
    static readonly Vector3 offScreen = new(-1000f);

    const int MostNumbers = 8, MostOwn = 2, MostNames = 2;

    ObjectPoolManager? poolManager;
    readonly List<DamageLabelUI> numbers = [];

    /// <summary>What the player has been told in this battle: a word about a kind of foe, a hero's skill.</summary>
    readonly HashSet<(int, double)> taught = [];
    readonly HashSet<(int, string)> taughtSkills = [];
    int namesShown;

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
    /// Hits on one unit within half a second become one number. When eight are up, only a weightier one is shown, in place of the least.
    /// </summary>
    public void ShowDamageLabel(double damage, Vector3 position, int type, bool criticaled)
    {
        if (GameData.onlyLogic || !AppConst.showDamageLabel)
            return;
        var unit = Battle?.unitList.Find(unit => unit.LabelPlace == position);
        if (DamageLabelUI.IsWord(damage)
            && !(DamageLabelUI.Teaches(damage) && unit is { isMyCamp: false } && taught.Add((unit.armyID, damage))))
            return;
        var (least, former) = (default(DamageLabelUI), default(DamageLabelUI));
        foreach (var shown in numbers)
        {
            if (!DamageLabelUI.IsWord(damage) && shown.BelongsTo(unit, type))
            {
                if (shown.Gathers)
                {
                    shown.Add(damage, criticaled);
                    return;
                }
                former = shown;
            }
            if (least == null || shown.Weight < least.Weight)
                least = shown;
        }
        var isOwn = unit is { isMyCamp: true };
        // What foes win back is seen in their bars.
        if (!isOwn && unit != null && type is LabelKind.Heal or LabelKind.Shield)
            return;
        if (isOwn && (damage < unit!.MaxHP * 0.01 || numbers.Count(static shown => shown.IsOwn) >= MostOwn))
            return;
        if (numbers.Count >= MostNumbers)
        {
            if (isOwn || least!.Weight >= (criticaled ? 1e12 : 0) + damage)
                return;
            least.Release();
        }
        else
            // One at a time for each unit.
            former?.Release();
        if (unit is { isMyCamp: false, isBoss: false } && damage > 0)
            unit.modelPoints?.Flash();
        var number = TakeFromPool(DamageLabelTemplate, damageNumRoot).Get<DamageLabelUI>()!;
        DamageLabelUI.Ceiling = windowSize.Y / 2f - (bossRoot.Active ? 320f : 160f);
        number.Init(damage, position, type, criticaled, unit);
        numbers.Add(number);
    }

    /// <summary>Good news in gold, and the place where it is kept leaps.</summary>
    void Announce(string news, Vector3 position, Transform keeper)
    {
        if (GameData.onlyLogic)
            return;
        var label = TakeFromPool(DamageLabelTemplate, damageNumRoot).Get<DamageLabelUI>()!;
        label.Say(news, position);
        numbers.Add(label);
        Leap(keeper, 0.5f, 0.5f);
    }

    static void Leap(Transform place, float seconds, float growth) =>
        Tween.Run(seconds, share => place.LocalScale = new Vector3(1f + growth * MathF.Sin(share * MathF.PI))).On(place);

    public void HideDamageLabel(SceneObject go)
    {
        numbers.Remove(go.Get<DamageLabelUI>()!);
        GiveToPool(DamageLabelTemplate, go);
    }

    /// <summary>A hero's skill is named when it is first seen; a boss's each time, for it is a warning.</summary>
    public void ShowSkillNameLabel(string name, BattleUnit unit)
    {
        if (GameData.onlyLogic || unit.IsDead)
            return;
        if (!unit.isBoss && (!unit.isMyCamp || namesShown >= MostNames || !taughtSkills.Add((unit.armyID, name))))
            return;
        namesShown++;
        var label = TakeFromPool(SkillNameTemplate, skillNameRoot).Get<SkillNameUI>()!;
        label.nameLabel.FontSize = unit.isBoss ? 33f : 27f;
        label.Init(name, unit);
    }

    public void HideSkillNameLabel(SceneObject go)
    {
        namesShown--;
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
                Fly(drops[i], start, target, i);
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

    /// <summary>Small and without a frame: it hops out of the chest, bounces, and flies to where all gains are kept.</summary>
    void Fly(C_Item item, Vector3 start, Vector3 target, int number)
    {
        var thing = itemTemplate.SceneObject.Copy();
        thing.Active = true;
        var place = thing.Transform;
        place.Position = start;
        place.SetParent(itemTemplate.Transform.Parent);
        (place.LocalRotation, place.LocalScale) = (Quaternion.Identity, new Vector3(0.2f));
        var shown = thing.Get<GeneralItem>()!;
        shown.ApplyInfo(item, true, true, 0);
        shown.border.Enabled = false;
        var counter = strengthenBtns[Gains - 1];
        var isKept = counter.SceneObject.ActiveInHierarchy;
        var from = place.LocalPosition;
        var aside = (number % 2 == 0 ? 1f : -1f) * (46f + 22f * (number % 3));
        Sequence.New()
            .Insert(0f, Tween.Scale(place, new Vector3(0.74f), 0.2f))
            .Insert(0f, Tween.Run(0.62f, share => place.LocalPosition = from + new Vector3(aside * share, Hop(share), 0f))
                .With(Ease.Linear))
            .Insert(0.8f, Tween.To(() => place.Position, value => place.Position = value,
                isKept ? counter.Transform.Position : target, 0.6f).With(Ease.InCubic))
            .Insert(1.1f, Tween.Scale(place, new Vector3(0.45f), 0.3f))
            .On(thing).OnComplete(Arrive);

        // Once high, once low.
        static float Hop(float share) => share < 0.68f ? 130f * MathF.Sin(share / 0.68f * MathF.PI) - 34f * share
            : 34f * MathF.Sin((share - 0.68f) / 0.32f * MathF.PI) - 34f * share;

        void Arrive()
        {
            thing.Destroy();
            if (isKept && counter.Exists())
                Leap(counter.Transform, 0.25f, 0.3f);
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
