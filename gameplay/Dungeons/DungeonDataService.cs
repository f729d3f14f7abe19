/*
 * Keeps its own copy of the dungeon's state and passes changes on. A full sync replaces the copy
 * through Take, a dirty sync is applied to it in place, and entering a scene swaps in an empty
 * one. Watchers forward the screens to their manager, and the revive data to its manager, to
 * subscribers and to the global condition event. The getters read the same copy.
 */
using DAraz;
using DAraz.ZWatcher;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;
using Zservice.WorldNtfEvents;

namespace Orvex.ZGame;

/// <summary>Knows the state of the dungeon that the player is in. Each scene begins without one.</summary>
[RegisterService]
public sealed class DungeonDataService : ZSystemBase, IDungeonDataService
{
    readonly WatcherTree watcherTree_ = new();
    readonly DungeonSyncDataContainerArchive archive_ = new();
    readonly WatcherCommandBuffer commandBuffer_ = new();
    readonly IPublisher<ReviveInfoMessage> reviveInfoPublisher_;
    /// <summary>
    /// Rented from the start, so a delta that comes before any full sync has something to be
    /// applied to.
    /// </summary>
    DungeonSyncData? dungeonSyncData_ = DungeonSyncData.Rent();

    public DungeonDataService(
        ISubscriber<SyncDungeonDataMessageEvent> syncDungeonDataSubscriber, ISubscriber<SyncDungeonDirtyDataMessageEvent> syncDungeonDirtyDataSubscriber,
        ISubscriber<EnterSceneMessageEvent> enterSceneMessageEventSubscriber, IPublisher<ReviveInfoMessage> reviveInfoPublisher)
    {
        reviveInfoPublisher_ = reviveInfoPublisher;
        syncDungeonDataSubscriber.Subscribe(message => Take(message.VData)).DisposeWith(this);
        syncDungeonDirtyDataSubscriber.Subscribe(message => ZContainerReader.ApplyDelta(archive_, dungeonSyncData_!, message.VData!.Buffer.Span, watcherTree_.Root, commandBuffer_)).DisposeWith(this);
        enterSceneMessageEventSubscriber.Subscribe(_ => Take(null)).DisposeWith(this);
        // Revive data is handled on init as well as on change, the screens below only on change.
        Watcher.Watch<DungeonSyncData>().For(data => data.ReviveInfo).OnInit(OnReviveInfo).OnChange(OnReviveInfo).AddTo(watcherTree_);
        Watcher.Watch<DungeonSyncData>().ForDictionary(data => data.DungeonUnionInfo!.EScreenInfos).OnChange(_ => OnScreens()).AddTo(watcherTree_);
        Watcher.Watch<DungeonSyncData>().For(data => data.DungeonUnionInfo!.EScreenInfos.AnyItem()).OnChange(_ => OnScreens()).AddTo(watcherTree_);
    }

    public IReadOnlyDictionary<int, UnionEScreenInfo>? GetDungeonUnionEScreenInfo()
    {
        if (dungeonSyncData_ == null)
            ZDebug.LogError("DungeonSyncData not received yet");
        return dungeonSyncData_?.DungeonUnionInfo?.EScreenInfos;
    }

    public IReadOnlyList<int>? GetReviveIds() => dungeonSyncData_?.ReviveInfo?.ReviveIds;

    protected override void OnDispose() => DungeonSyncData.Return(ref dungeonSyncData_);

    /// <summary>Nothing of the one before is left in it.</summary>
    void Take(DungeonSyncData? data)
    {
        DungeonSyncData.Return(ref dungeonSyncData_);
        // Cloned because deltas alter the copy and it is later handed to Return; neither may
        // happen to the message's object.
        dungeonSyncData_ = data?.Clone() ?? DungeonSyncData.Rent();
    }

    /// <summary>
    /// Both screen watchers end here, and the whole dictionary is sent, not the changed entry.
    /// </summary>
    void OnScreens() => ZUnionElectronicScreenMgr.Instance.UpdateElectronicScreenData(GetDungeonUnionEScreenInfo());

    /// <summary>
    /// Without info the manager and the subscribers get a null map, and the condition event still
    /// goes out.
    /// </summary>
    void OnReviveInfo(DungeonReviveInfo? info)
    {
        ZInteractionMgr.Instance.UpdateReviveInfo(info?.ReviveMap);
        reviveInfoPublisher_.Publish(new(info?.ReviveMap));
        GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeBeReviveScene, 0));
    }
}
