namespace Quillmark;

using System.Collections;

/// <summary>What hangs on the battlefield: bars over units, numbers, names of skills, drops on their way to the commander.</summary>
public sealed partial class BattleUIManager
{
    static readonly Vector3 offScreen = new(-1000f);

    ObjectPoolManager? poolManager;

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

    public void ShowDamageLabel(double damage, Vector3 position, int type, bool criticaled)
    {
        if (GameData.onlyLogic || !AppConst.showDamageLabel)
            return;
        var thing = TakeFromPool(DamageLabelTemplate, damageNumRoot);
        UIFollow.Place(thing.Transform, position, Vector3.Zero);
        var number = thing.Get<DamageLabelUI>()!;
        // The more there are, the smaller they get: the fighters are to be seen, too.
        number.label.FontSize = damageNumRoot.ChildCount switch { < 12 => 32f, < 25 => 26f, _ => 21f };
        number.Init(damage, type, criticaled);
    }

    public void HideDamageLabel(SceneObject go) => GiveToPool(DamageLabelTemplate, go);

    public void ShowSkillNameLabel(string name, BattleUnit unit)
    {
        if (GameData.onlyLogic)
            return;
        var label = TakeFromPool(SkillNameTemplate, skillNameRoot).Get<SkillNameUI>()!;
        label.nameLabel.FontSize = skillNameRoot.ChildCount < 6 ? 33f : 25f;
        label.Init(name, unit);
    }

    public void HideSkillNameLabel(SceneObject go) => GiveToPool(SkillNameTemplate, go);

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
                Fly(drops[i], start, target, (drops.Count - i - 1) * 10f + 100f);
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

    void Fly(C_Item item, Vector3 start, Vector3 target, float height)
    {
        var thing = itemTemplate.SceneObject.Copy();
        thing.Active = true;
        var place = thing.Transform;
        place.Position = start;
        place.SetParent(itemTemplate.Transform.Parent);
        (place.LocalRotation, place.LocalScale) = (Quaternion.Identity, new Vector3(0.8f));
        thing.Get<GeneralItem>()!.ApplyInfo(item, true, true, 0);
        Sequence.New()
            .Insert(0f, Tween.MoveBy(place, new Vector3(0f, height, 0f), 0.6f).With(Ease.OutSine))
            .Insert(0f, Tween.Scale(place, new Vector3(1.2f), 0.6f).With(Ease.OutSine))
            .Insert(0.6f, Tween.Spin(place, new Vector3(0f, 0f, 720f), 1f).With(Ease.InSine))
            .Insert(0.6f, Tween.Scale(place, Vector3.Zero, 1f).With(Ease.InSine))
            .Insert(0.6f, Tween.To(() => place.Position, value => place.Position = value, target, 1f).With(Ease.InSine))
            .On(thing).OnComplete(thing.Destroy);
    }

    /// <summary>On show, with rotation zero and scale one.</summary>
    SceneObject TakeFromPool(SceneObject template, Transform parent)
    {
        poolManager ??= AppFacade.Instance.GetManager<ObjectPoolManager>(ManagerName.ObjectPool);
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
