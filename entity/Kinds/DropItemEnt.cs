/*
 * Shows an item lying on the ground, with the model taken from the item's table row. OnPreInit
 * needs both the item data attribute and that row, and fails with a log entry otherwise. OnCreate
 * compares the owners with the local player and, for loot of others, has the handler from OnNew
 * make the model half transparent once it loads.
 */
using DAraz;
using DAraz.Pool;
using Halvor;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Loot on the ground.</summary>
[ZPureComponentStorageType(typeof(DropItemEnt__Storage))]
public sealed partial class DropItemEnt : ZEntity<DropItemEnt>
{
    /// <summary>
    /// Filled by OnNew, so OnNew must have run before OnCreate registers it.
    /// </summary>
    ZEventHandler<EModelLoadStatus> fade_ = null!;

    public override EEntityType EntType => EEntityType.EntDrop;

    public override int WatchCount => 1;

    public override void Recycle() => ZObjectPool<DropItemEnt>.Shared.Recycle(this);

    public override void OnNew(IPool pool)
    {
        base.OnNew(pool);
        // The handler captures this instance and nothing about the item, so one handler serves
        // however often OnCreate runs.
        fade_ = new(_ => ZEntityHelper.SetEntityAlpha(this, (int)EModelRenderMask.All, 0.5f, EModelAlphaSourceType.EDefault));
    }

    protected override bool OnPreInit()
    {
        // The pattern also fails on null, which keeps ConfigId below from being read without an
        // item.
        if (GetAttr<Item>(EAttrType.AttrItemData) is not { } item)
        {
            ZDebug.LogError("itemProtoData is null, uuid={0}", Uuid);
            return false;
        }
        if (!ItemTableBase.Rows.TryGetValue(item.ConfigId, out var row))
        {
            ZDebug.LogError("nonexist item in ItemTable, id={0}", item.ConfigId);
            return false;
        }
        (IsStatic, IsStickGround, ModelId) = (true, true, row.DropModel);
        return true;
    }

    protected override void OnCreate()
    {
        Model!.SetAttrGoLayer(ZLayerUtils.LAYER_SCENE_OBJECT);
        // What belongs to others can be seen through, once it can be seen.
        if (GetAttr<RepeatedField<long>>(EAttrType.AttrOwner) is { } owners && !owners.Contains(ZEntityMgr.Instance.PlayerUuid))
            RegEvent(EEventLocalType.ModelLoad, fade_);
    }

    protected override void OnRegComponents()
    {
        RegComponent<ItemMoveComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegAttrWatchers() => RegAttrWatcher<SceneDimensionAttrWatcher>();
}
