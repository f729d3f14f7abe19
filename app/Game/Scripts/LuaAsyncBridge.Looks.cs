/*
 * Lets scripts change what is seen of characters: hide one, switch groups of entities for the
 * photo mode, set mesh baking, and read the default colours of clothing. Visibility is set
 * together with a source, such as EClientView or ETakePhotos, that names who asked for it.
 */
using DAraz.Pool.Collections;
using Halvor;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex;

partial class LuaAsyncBridge
{
    /// <summary>Hides a character.</summary>
    public static void SetModelVisibleByEntId(int entid)
    {
        // The number is a character id and has to become a uuid before the lookup. The call only
        // hides; there is no argument to show the character again.
        if (ZEntityMgr.Instance.TryGetEntity(ZEntity.CharIdToUuid(entid), out var character))
            ZEntityHelper.SetModelVisible(character, false, EVisibleSource.EClientView);
    }

    /// <summary>The switches of the photo mode, by their numbers there.</summary>
    public static void SetExchangeEntityShow(int type, bool isShow)
    {
        // Numbers without a case, such as 5 and 8, do nothing. So does 1 while there is no player,
        // because its guard fails.
        switch (type)
        {
            case 1 when Player is { } player:
                ZEntityHelper.SetModelRenderVisible(player, isShow, EVisibleSource.ETakePhotos);
                break;
            case 2:
                Show(EntityRenderLayerHideType.Friend);
                break;
            case 3:
                Show(EntityRenderLayerHideType.Team);
                break;
            case 4:
                Show(EntityRenderLayerHideType.Union);
                break;
            case 6:
                Show(EntityRenderLayerHideType.Nearby);
                break;
            case 7:
                Show(EntityRenderLayerHideType.Npc);
                break;
            case 9:
                Show(EntityRenderLayerHideType.Monster);
                break;
            case 10:
                // The weapon is no render layer, so it goes through the player's WeaponComp with a
                // source of its own.
                ChangePlayerWeaponVisible(isShow, EModelAlphaSourceType.EPhoto);
                break;
            case 11:
                Show(EntityRenderLayerHideType.OtherPlayer);
                break;
        }

        void Show(EntityRenderLayerHideType hidden) => ZEntityMgr.Instance.SetRenderVisibleByType(hidden, isShow);
    }

    public static void BakeMesh(bool isOpen) => Player?.SetAttr(EAttrModelType.EModelBakeMeshSwitch, isOpen);

    /// <summary>The colours of a piece of clothing as hue, saturation and value. The list is the caller's.</summary>
    public static ZList<Vector3> GetFashionDefaultHSVListByFashionId(int fashionId)
    {
        // Rented from a pool, so the caller has to give it back. It stays empty, not null, when
        // the table or the row is missing.
        var list = ZList<Vector3>.Rent(8);
        if (FashionTableBase.GetTable(false)?.TryGetValue(fashionId, out var row) == true)
            foreach (var color in ZModelStringPool.Instance.GetEquipColorByName(row.Model))
            {
                // Pure red (1, 0, 0) becomes hue 0, saturation 1 and value 1.
                new Color(color.X, color.Y, color.Z).ToHsv(out var hue, out var saturation, out var value);
                list.Add(new(hue, saturation, value));
            }
        return list;
    }
}
