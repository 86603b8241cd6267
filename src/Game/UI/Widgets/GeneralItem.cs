namespace Quillmark;

/// <summary>
/// A slot that shows one reward or drop. A tap opens its details. An item can have a script function that fills the slot instead.
/// </summary>
public sealed class GeneralItem : Component
{
    public Picture border, icon, crack, specialTag;
    public Label numLabel, specialTagLabel;

    [RunTime] public C_Item? data;

    public void ApplyInfo(C_Item item, bool hideNumLabel, bool hideBoxClick, int depthOffset)
    {
        // Undo what the last item has shown or enlarged.
        foreach (var child in Transform.Children)
        {
            child.LocalScale = Vector3.One;
            child.SceneObject.Active = false;
        }
        border.SceneObject.Active = icon.SceneObject.Active = numLabel.SceneObject.Active = true;
        data = item;
        if (item.hotFixFunc is { } draw)
        {
            draw.CallWith(SceneObject, item, hideNumLabel, hideBoxClick, depthOffset);
            return;
        }
        border.SpriteName = $"Hero{item.rarity}";
        var kind = (ItemType)item.itemType;
        var atlas = Managers.Resources?.LoadAtlas(kind switch
        {
            ItemType.HeroCrack => "UnitIconAtlas",
            ItemType.EquipCrack => "EquipmentIconAtlas",
            _ => "ItemAtlas",
        });
        (icon.Atlas, icon.SpriteName) = (atlas, item.icon ?? "");
        crack.SceneObject.Active = kind is ItemType.HeroCrack or ItemType.EquipCrack;
        numLabel.Text = hideNumLabel ? "" : HudText.Number(item.num);
        specialTag.SceneObject.Active = specialTagLabel.SceneObject.Active = item.specialTag != 0;
        if (item.specialTag is 1 or 2)
            specialTagLabel.Text = BattleCore.LocalizationText(1793 + item.specialTag);
        if (border.Get<TouchArea>() is { } area)
            area.Enabled = !hideBoxClick;

        var depth = depthOffset * 10;
        (border.Depth, icon.Depth, crack.Depth, specialTag.Depth) = (depth, depth + 2, depth + 3, depth + 4);
        specialTagLabel.Depth = numLabel.Depth = depth + 6;
    }

    public void OnClick() => Scripts.Tell("PopupItemDetailByC_Item", data);
}
