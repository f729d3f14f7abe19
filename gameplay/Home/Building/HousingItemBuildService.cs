/*
 * Keeps a copy of the furniture builds of each build group and derives a state from their end
 * times. Entering a community or homeland scene requests every configured group, and change
 * messages then alter the groups that have been loaded. Tick looks for builds that have run out,
 * and each such find, like each load or change, publishes a condition event so that listeners can
 * ask GetBuildState again. Leaving the scene, logging out or disposal drops it all.
 */
using DAraz;
using Halvor;
using Orvex.Core;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Quilmet.ZRpc;
using Tiderun;
using VeltEngine;
using VeltEngine.Container;
using Zproto;
using Zservice;

namespace Orvex.ZGame.Home;

/// <summary>Which furniture is being built at home, and which is done.</summary>
[RegisterService]
public sealed class HousingItemBuildService : ZSystemBase, IHousingItemBuildService, ITickable
{
    const double Milliseconds = 1000;

    readonly Dictionary<int, ZCancelSource?> cancelSources_ = [];
    /// <summary>
    /// By build group, then by build uuid. A group gets its entry only from a successful Fetch.
    /// </summary>
    readonly Dictionary<int, Dictionary<long, CommunityBuildFurnitureInfo>> allBuildInfoDict_ = [];

    public HousingItemBuildService(ISubscriber<OnEnterSceneEvent> enters, ISubscriber<OnLeaveSceneEvent> leaves, ISubscriber<LogoutEvent> logouts, ISubscriber<BuildFurnitureInfoChangeEvent> changes)
    {
        enters.Subscribe(entered => OnEnterScene(entered.SceneId)).DisposeWith(this);
        leaves.Subscribe(_ => Clear()).DisposeWith(this);
        logouts.Subscribe(_ => Clear()).DisposeWith(this);
        changes.Subscribe(change => OnChange(change.BuildFurnitureInfos)).DisposeWith(this);
    }

    /// <summary>
    /// In seconds, to match EndTime. Dividing by a double keeps fractions, so 1500 gives 1.5.
    /// </summary>
    static double Now => ZServerTime.Instance.GetServerTime() / Milliseconds;

    public EHousingItemBuildState GetBuildState(int buildGroup)
    {
        if (!allBuildInfoDict_.TryGetValue(buildGroup, out var builds))
            return EHousingItemBuildState.Idle;
        var now = Now;
        // One finished build is enough for Complete, even if others still run. An EndTime that
        // Tick has set to 0 still passes this test, so the group stays complete after it was told.
        foreach (var build in builds.Values)
            if (now > build.EndTime)
                return EHousingItemBuildState.Complete;
        return EHousingItemBuildState.Building;
    }

    public void Tick()
    {
        if (allBuildInfoDict_.Count == 0)
            return;
        var now = Now;
        // At most one build per group is told in a tick, because of the break. If two of a group
        // have ended, the second follows on the next tick.
        foreach (var builds in allBuildInfoDict_.Values)
            foreach (var build in builds.Values)
                if (build.EndTime != 0 && now > build.EndTime)
                {
                    // It is told once.
                    build.EndTime = 0;
                    Tell();
                    break;
                }
    }

    protected override void OnDispose() => Clear();

    void OnEnterScene(int sceneId)
    {
        if (!SceneTableBase.Rows.TryGetValue(sceneId, out var scene) || (EStageType)scene.SceneSubType is not (EStageType.CommunityDungeon or EStageType.HomelandDungeon))
            return;
        // The first number of each row is the build group, and empty rows are skipped. The
        // requests run side by side, and each handles its own errors.
        foreach (var group in ZGlobalMgr<GlobalHome>.Instance.BuildMaxCount)
            if (group.Length > 0)
                Fetch(group[0]).Forget();
    }

    async VeltTask Fetch(int buildGroup)
    {
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } server)
            return;
        // A group has one request at a time: the source of the earlier one is returned before a
        // new one takes its place.
        cancelSources_.TryGetValue(buildGroup, out var source);
        ZCancelSource.Return(ref source);
        cancelSources_[buildGroup] = source = ZCancelSource.Rent();
        var request = GetHomelandBuildFurnitureInfoRequest.Rent();
        request.BuildType = buildGroup;
        GetHomelandBuildFurnitureInfoReply? reply = null;
        try
        {
            reply = await server.GetHomelandBuildFurnitureInfo(request, source.CreateToken());
            if (reply!.ErrCode != EErrorCode.ErrSuccess)
            {
                CallLuaBridge.ShowTips((int)reply.ErrCode);
                return;
            }
            // Filled aside and stored only when whole. A duplicate uuid makes Add throw, which is
            // logged, and the group keeps what it had.
            var builds = new Dictionary<long, CommunityBuildFurnitureInfo>();
            // Cloned, since the reply is returned in the finally block while the builds live on.
            foreach (var build in reply.FurnitureInfo)
                builds.Add(build.BuildUuid, build.Clone());
            allBuildInfoDict_[buildGroup] = builds;
            Tell();
        }
        catch (ZCancelException)
        {
            // The player has left, or it is asked anew.
        }
        catch (Exception e)
        {
            ZDebug.LogError(e.Message);
        }
        finally
        {
            GetHomelandBuildFurnitureInfoReply.Return(ref reply);
        }
    }

    void OnChange(IReadOnlyCollection<NotifyBuildFurnitureOp>? changes)
    {
        if (changes is not { Count: > 0 })
            return;
        foreach (var change in changes)
        {
            // Changes to a group that has not been loaded are dropped.
            if (change.Furniture is not { } build || !allBuildInfoDict_.TryGetValue(GroupOf(build.FurnitureId), out var builds))
                continue;
            if (change.OpType is BuildFurnitureOpType.BuildFurnitureOpAdd or BuildFurnitureOpType.BuildFurnitureOpUpdate)
                builds[build.BuildUuid] = build.Clone();
            else if (change.OpType == BuildFurnitureOpType.BuildFurnitureOpDelete)
                builds.Remove(build.BuildUuid);
        }
        // Once for the whole list, even if none of its changes applied.
        Tell();
    }

    /// <summary>
    /// Goes from furniture to type to type group. A row missing on the way gives 0.
    /// </summary>
    static int GroupOf(int furnitureId) => HousingItemsBase.Rows.TryGetValue(furnitureId, out var item) && HousingItemsTypeBase.Rows.TryGetValue(item.Type, out var type)
        && HousingItemsTypeGroupBase.Rows.TryGetValue(type.GroupId, out var group) ? group.BuildGroup : 0;

    static void Tell() => GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeHousingItemBuildState, 0));

    void Clear()
    {
        foreach (var group in cancelSources_.Keys.ToArray())
        {
            // A dictionary entry cannot be passed by ref, hence the local; the stale entries go
            // right after the loop.
            var source = cancelSources_[group];
            ZCancelSource.Return(ref source);
        }
        cancelSources_.Clear();
        allBuildInfoDict_.Clear();
    }
}
