/*
 * Turns the kept goal into routes, orders them, and asks the path service which one can be walked.
 * beginPathFinding resolves the goal's place, then collects a direct route in the player's own
 * scene and one route for each unlocked transfer in a world scene. sortProbablePaths fixes their
 * order before GetPath sends the start points, because the reply names its choice by index into
 * that same list. The stage is set before each phase, and a reply that comes after the stage has
 * moved on is dropped.
 */
using DAraz;
using Halvor;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// Which routes there are, and which of them leads to the goal.
partial class ZPathFindingMgr
{
    /// <summary>A land of its own, whose places are known everywhere.</summary>
    const int WorldScene = 1;

    const int NoTransferTip = 102917, UnknownErrorTip = 9999;

    /// <summary>
    /// Expects probablePaths_ to be empty and curTargetData_ to be set, as PathFinding leaves them.
    /// </summary>
    void beginPathFinding()
    {
        setStage(EPathFindingStage.ECollect);
        var (scene, target) = (SceneMgr.Instance.SceneId, curTargetData_.SceneId);
        var goal = getTargetPos(curTargetData_);
        // What no table knows lies nowhere.
        if (goal == Vector3.Zero)
        {
            // Returns to the idle stage and raises PATHFINDING_END, so scripts that wait on this
            // search are told.
            StopPathFinding(false);
            return;
        }
        // For goals given by an id this replaces the position that came with them by the one from
        // the tables.
        curTargetData_.Position = goal;
        if (scene == target)
        {
            var direct = PathFindingProcess.Rent();
            direct.AddProcess(scene, ZEntityMgr.Instance.PlayerEnt!.GetLocalAttrVirtualPos(), goal);
            // The mark lets the sort and PlayerPosIndex find this route again, as its index
            // changes.
            direct.IsPlayerStart = true;
            probablePaths_.Add(direct);
        }
        if (IsWorldScene(target))
            addTransfers(target, goal);
        if (probablePaths_.Count == 0)
        {
            CallLuaBridge.ShowTips(NoTransferTip);
            // Stopping first means that scripts get PATHFINDING_END before PATHFINDING_NO_WAY.
            StopPathFinding(false);
            CallLuaBridge.DispatchEvent("PATHFINDING_NO_WAY");
            return;
        }
        sortProbablePaths(probablePaths_, Global.PathFindingRunFirstDistance);
        // StartPosList has the order of probablePaths_, which must not change until the reply is
        // in. Without a direct route FindIndex gives -1, which is raised to 0.
        GetPath(new()
        {
            SceneId = target,
            StartPosList = probablePaths_.Select(path => path.StartPos.ToPathPoint()).ToArray(),
            PlayerPosIndex = Math.Max(probablePaths_.FindIndex(path => path.IsPlayerStart), 0),
            EndPos = goal.ToPathPoint(),
        }).Forget();
    }

    void addTransfers(int target, Vector3 goal)
    {
        var character = ZEntityMgr.Instance.PlayerEnt!.PureComponents.Get<CharDataComponent>().Data;
        foreach (var transfer in TransferTableBase.Rows.Values)
        {
            if (transfer.MapId != target || !IsUnlocked(transfer, character))
                continue;
            var route = PathFindingProcess.Rent();
            // Two legs: the transfer itself, then the walk from the transfer's scene point to the
            // goal.
            route.AddProcess(target, transfer.Id);
            route.AddProcess(target, getTargetPos(new(EGoalPosType.Point, target, transfer.ScenePoint, default)), goal);
            probablePaths_.Add(route);
        }
    }

    /// <summary>
    /// &amp;&amp; binds before ||, so a transfer with points of its own above 0 counts even when
    /// IsOn is false. Without character data only a transfer that is on and has PivotId 0 passes,
    /// since comparing null with 0 gives false.
    /// </summary>
    static bool IsUnlocked(TransferTableBase transfer, CharSerialize? character) =>
        transfer.IsOn && (transfer.PivotId == 0 || character?.Pivot?.Pivots.ContainsKey(transfer.PivotId) == true)
        || character?.TransferPoint?.Points.GetValueOrDefault(transfer.Id) > 0;

    static bool IsWorldScene(int sceneId) => SceneTableBase.Rows.TryGetValue(sceneId, out var scene) && scene.SceneType == WorldScene;

    static Vector3 getTargetPos(PathFindingTargetData target)
    {
        switch (target.PosType)
        {
            case EGoalPosType.None or EGoalPosType.Position:
                return target.Position;
            case >= EGoalPosType.Point and <= EGoalPosType.SceneObject:
                // Outside world scenes, places are looked up just for the scene the player is in;
                // for another scene the result is zero, which beginPathFinding takes as not found.
                return IsWorldScene(target.SceneId) ? SceneConfigMgr.Instance.GetGlobalTablePos(target.SceneId, (int)target.Uid, target.PosType)
                    : target.SceneId == SceneMgr.Instance.SceneId ? SceneConfigMgr.Instance.GetCurrentSceneTablePos(target.PosType, (int)target.Uid) : default;
            case EGoalPosType.Collection:
                return SceneConfigMgr.Instance.GetCollectionTablePos(target.Uid);
            default:
                ZDebug.LogError("[ZPathFindingMgr] 寻路目标类型不支持. posType:{0}", target.PosType.ToString());
                return default;
        }
    }

    /// <summary>The shortest way on foot first. But nobody is transferred to a place near which he is already.</summary>
    internal static void sortProbablePaths(List<PathFindingProcess> paths, float runFirstDistance)
    {
        // Each pass carries the longest remaining route to end. Equal distances aren't swapped, so
        // they keep their order.
        for (var end = paths.Count - 1; end > 0; end--)
            for (var i = 0; i < end; i++)
                if (paths[i].Distance > paths[i + 1].Distance)
                    (paths[i], paths[i + 1]) = (paths[i + 1], paths[i]);
        // Moves the direct route forward past each route that starts within runFirstDistance of
        // it, and stops at the first that doesn't. With a limit of 20 and distances 40, 60 and 90,
        // the last being direct, gaps of 15 to the second and 35 to the first give 40, 90, 60.
        for (var direct = paths.FindIndex(path => path.IsPlayerStart); direct > 0; direct--)
        {
            if ((paths[direct - 1].StartPos - paths[direct].StartPos).Length >= runFirstDistance)
                return;
            (paths[direct - 1], paths[direct]) = (paths[direct], paths[direct - 1]);
        }
    }

    public async VeltTask GetPath(Scripts.PathFinding.GetPathRequest request)
    {
        setStage(EPathFindingStage.ERequest);
        var reply = await pathFindingService.GetPath(request);
        // The search may have been stopped during the await, so goal and stage are checked again
        // before anything is changed.
        if (curTargetData_.PosType == EGoalPosType.None || reply.ErrCode == EErrorCode.ErrCancelled || curStage_ != EPathFindingStage.ERequest)
            return;
        // The cast to uint makes a negative index too large, so one comparison covers both bounds.
        if (reply.ErrCode == EErrorCode.ErrSuccess && (uint)reply.SuccessIndex < (uint)probablePaths_.Count)
        {
            // Set before the stage, so that whoever hears of EMove can already read the path.
            CurPath = reply;
            setStage(EPathFindingStage.EMove);
            return;
        }
        // A success whose index fits no route also ends here, with UnknownErrorTip.
        setStage(EPathFindingStage.ENone);
        CallLuaBridge.ShowTips(reply.ErrCode switch
        {
            EErrorCode.ErrFunctionUnlock => 102911,
            EErrorCode.ErrRequestTooFrequently => TooSoonTip,
            EErrorCode.ErrPathFindingCant => ForbiddenTip,
            EErrorCode.ErrPathFindingDataError => 102916,
            EErrorCode.ErrPathFindingEndPosError => 102913,
            EErrorCode.ErrPathFindingStartPosError => 102914,
            EErrorCode.ErrPathFindingNoPath => 102915,
            _ => UnknownErrorTip,
        });
        if (reply.ErrCode is EErrorCode.ErrPathFindingEndPosError or EErrorCode.ErrPathFindingNoPath)
            CallLuaBridge.DispatchEvent("PATHFINDING_NO_WAY");
    }
}
