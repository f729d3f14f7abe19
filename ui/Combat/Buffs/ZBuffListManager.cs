/*
 * Shows the first two entries of an entity's buff list in two ZBuffListItem widgets. InitEnityUuid
 * chooses the entity; from then on each BossBuffListChange event, and each enabling, runs
 * onAttrChanged, which reads the list again.
 */
using Halvor;
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>The most important buffs of somebody.</summary>
public sealed class ZBuffListManager : VeltBehaviour
{
    [SerializeField] ZBuffListItem? buffItem1_, buffItem2_;
    [SerializeField] EBuffPriority showPriority_ = EBuffPriority.Notice;

    readonly ZEventHandler<long> buffListChangeEvent_;
    long enityUuid_;
    ZEntity? entity_;

    public ZBuffListManager() => buffListChangeEvent_ = new(onAttrChanged);

    public void InitEnityUuid(long uuid, ZEntity? entity)
    {
        (enityUuid_, entity_) = (uuid, entity);
        onAttrChanged(uuid);
    }

    protected override void OnEnable()
    {
        ZWorld.Instance.RegWorldEvent(EEventLocalType.BossBuffListChange, buffListChangeEvent_);
        // Changes that came while it was disabled were not heard, so the list is read once here.
        onAttrChanged(enityUuid_);
    }

    protected override void OnDisable()
    {
        if (ZWorld.IsCreated)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.BossBuffListChange, buffListChangeEvent_);
    }

    void onAttrChanged(long uuid)
    {
        // An event can carry the uuid of another entity; then both items stay as they are.
        if (enityUuid_ == 0 || uuid != enityUuid_ || entity_?.Uuid != uuid)
            return;
        var buffs = entity_.GetAttr<ZList<BuffItem>>(EAttrLocalType.EShowBuffList);
        refreshBuffItem(buffItem1_, buffs is { Count: > 0 } ? buffs[0] : null);
        refreshBuffItem(buffItem2_, buffs is { Count: > 1 } ? buffs[1] : null);
    }

    void refreshBuffItem(ZBuffListItem? item, BuffItem? buff)
    {
        if (!item)
            return;
        // A buff of too low priority empties its own place; the next one does not move up.
        if (buff != null && BuffTableBase.Rows.TryGetValue(buff.BuffBaseId, out var row) && row.BuffPriority >= (int)showPriority_)
            item!.RefreshBuffItem(buff);
        else
            item!.StopPlay();
    }
}
