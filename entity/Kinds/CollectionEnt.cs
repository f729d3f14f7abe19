/*
 * Sets up an object that players gather, driven by its row in the collection table. OnPreInit
 * picks the model from that row or from the item it yields, and gives up when either lookup fails.
 * FindRow is the shared lookup by BaseId, used again by OnHurt to find the animation for a hit.
 * The row is not kept, so each use looks it up anew.
 */
using DAraz;
using DAraz.Pool;
using Halvor;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Something to be gathered.</summary>
[ZPureComponentStorageType(typeof(CollectionEnt__Storage))]
public sealed partial class CollectionEnt : ZEntity<CollectionEnt>
{
    /// <summary>It looks like what is gathered from it.</summary>
    const int ModelOfItem = 1;

    public CollectionEnt() => (Skill, Buff, Bullet) = (new(this, EShowLoadType.EBeAttack), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EBeAttack));

    public override EEntityType EntType => EEntityType.EntCollection;

    /// <summary>
    /// Equals the number of watchers in OnRegAttrWatchers; change the two together.
    /// </summary>
    public override int WatchCount => 3;

    public override CtrlCompBase? CtrlCompBase => GetComponent<EntityCtrlComp>();

    public override void Recycle() => ZObjectPool<CollectionEnt>.Shared.Recycle(this);

    protected override bool OnPreInit()
    {
        // The base goes first, and its failure skips the lookup and so the log entry.
        if (!base.OnPreInit() || FindRow() is not { } row)
            return false;
        ModelId = row.ModelId;
        if (row.ModelType != ModelOfItem)
            return true;
        // For ModelType 1 the row's own model is replaced by the DropModel of the item named in
        // AttrItemId. An unknown item id fails the init.
        var itemId = GetAttr<int>(EAttrType.AttrItemId);
        if (!ItemTableBase.Rows.TryGetValue(itemId, out var item))
        {
            ZDebug.LogError("nonexist item in ItemTable, id={0}", itemId);
            return false;
        }
        ModelId = item.DropModel;
        return true;
    }

    protected override void OnCreate() => SetConfiguredLayer();

    protected override void OnHurt(SyncDamageInfo damageInfo)
    {
        // The pattern turns down a missing row as well as a null or empty clip name, so the hit
        // then shows no animation.
        if (FindRow()?.FeedbackAction is { Length: > 0 } clip)
            SetAttr(EAttrModelType.EModelAnimObjState, AnimObjData.Rent(clip, 0, 0, false));
    }

    /// <summary>
    /// Returns null for an unknown BaseId after logging it, so callers need not log again.
    /// </summary>
    CollectionTableBase? FindRow()
    {
        if (!CollectionTableBase.Rows.TryGetValue(BaseId, out var row))
            ZDebug.LogError("nonexist collection in CollectionTable, id={0}", BaseId);
        return row;
    }

    protected override void OnRegComponents()
    {
        RegComponent<EntityCtrlComp>();
        RegComponent<ClientBuffComp>();
        RegComponent<ObjComp>();
        RegComponent<HurtComp>();
        RegComponent<BuffComp>();
        RegComponent<MoveModuleComp>();
        RegComponent<AIComp>();
    }

    protected override void OnRegAttrWatchers()
    {
        RegAttrWatcher<SceneDimensionAttrWatcher>();
        RegAttrWatcher<HpAttrWatcher>();
        RegAttrWatcher<BattleAttrWatcher>();
    }
}
