/*
 * Works out how far a transfer leads and starts it. StartTransfer builds the context and stores in
 * it the answer of GetSwitchType, which the controller's IsSwitching properties read later.
 * GetSwitchType measures from the main entity to the place that GetPosition finds, either in the
 * message itself or in the tables.
 */
using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.WorkFlowFramework;
using Orvex.ZGame;
using Zproto;

namespace Orvex;

// How far a change leads.
partial class SceneSwitchController
{
    /// <summary>Global points are numbered by their scenes.</summary>
    const int PointsPerScene = 10_000_000;

    void StartTransfer(WorkFlow<SceneSwitchData> flow, TransferParam target, bool hasTransferEffect, SceneSwitchWaitType ignored = SceneSwitchWaitType.None)
    {
        var context = new SceneSwitchData(flow, target.SceneId, target.ChangeFlag)
        {
            SwitchType = GetSwitchType(target),
            HasTransferEffect = hasTransferEffect,
            NotifyQueue = { IgnoreTypes = ignored },
        };
        // The context gets its own clone, recycled in End, so target still belongs to the caller.
        context.TransferParam = context.Keep(target);
        Start(context);
    }

    static SceneSwitchType GetSwitchType(TransferParam target)
    {
        // In another scene, or with no main entity, there is no distance worth measuring.
        if (target.SceneId != SceneMgr.Instance.SceneId || ZEntityMgr.Instance.MainEnt is not { } entity)
            return SceneSwitchType.CrossScene;
        // Only null ends here. The origin is a position like any other and is measured.
        if (GetPosition(target) is not { } to)
        {
            ZDebug.LogError("[SceneSwitch][GetSwitchType]Unknown transferParam.TransferType={0}", target.TransferType);
            return SceneSwitchType.CrossScene;
        }
        var from = entity.GetLocalAttrVirtualPos();
        var distance = (to - from).Length;
        ZDebug.LogProduct($"[SceneSwitch][GetSwitchType]TransferType={target.TransferType}, nowPos={from}, toPos={to}, distance={distance}");
        // The limit itself counts as long: were the range 20, a way of 19.9 would be short and one
        // of 20 long.
        return distance < ZGlobalMgr<Global>.Instance.LoadingShortRange ? SceneSwitchType.ShortTeleport : SceneSwitchType.LongTeleport;
    }

    /// <summary>The origin for a place that no table knows, null for a kind that nobody knows.</summary>
    static Vector3? GetPosition(TransferParam target)
    {
        ref var position = ref target.PositionParam;
        switch (target.TransferType)
        {
            case EUserTransferType.EUserTransferTypeDefault or EUserTransferType.EUserTransferTypeScenePosition or EUserTransferType.EUserTransferTypeNear:
                // These kinds bring their coordinates along, so no table is asked.
                var point = position.ScenePointInfo.Position;
                return new(point.X, point.Y, point.Z);
            case EUserTransferType.EUserTransferTypeScenePosId:
                return SceneConfigMgr.Instance.TryGetScenePointEntity(position.ScenePosInfo.ScenePosId, out var place, true) ? place.Position.ToVector3() : Vector3.Zero;
            case EUserTransferType.EUserTransferTypePivot:
                // Two lookups: the transfer names a point within the scene, and the scene makes
                // its number global. Point 12 of scene 7 is 12 + 7 * 10000000 = 70000012. If
                // either row is missing, the result is the origin.
                return TransferTableBase.Rows.TryGetValue(position.ScenePosInfo.ScenePosId, out var transfer)
                    && ScenePointInfoGlobalTableBase.Rows.TryGetValue(transfer.ScenePoint + target.SceneId * PointsPerScene, out var pivot)
                    ? pivot.Position.ToVector3() : Vector3.Zero;
            case EUserTransferType.EUserTransferTypeCutScene:
                return CutsceneTableBase.Rows.TryGetValue(position.CutScenePointInfo.CutSceneId, out var cutscene) ? cutscene.PlayerSyncPos.ToVector3() : Vector3.Zero;
            default:
                return null;
        }
    }
}
