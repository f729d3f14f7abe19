/*
 * Runs one search at a time through stages, from collecting routes over the request to the walk.
 * PathFinding checks the player, ends an earlier search, applies the cooldown, keeps the goal and
 * hands over to beginPathFinding. setStage is where stage, path and routes change together, and it
 * tells scripts of each change. StopPathFinding undoes whatever the current stage has begun, and
 * logout, cutscene changes and shutdown go through it. A goal can also be set aside with
 * SetPathFindingTarget and used later by StartPathFinding.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Leads the player to a goal by itself: on foot, or by transfer and then on foot.</summary>
public sealed partial class ZPathFindingMgr(IPathFindingService pathFindingService) : ZSingleton<ZPathFindingMgr>, ILifecycle, IUpdate, ILoginLogout, IInCutsceneChanged
{
    const int TooSoonTip = 100000, ForbiddenTip = 102912, NotNowTip = 102918;

    /// <summary>
    /// The routes of the current search, rented from a pool and given back by clearPaths.
    /// CurPath.SuccessIndex points into this list.
    /// </summary>
    readonly List<PathFindingProcess> probablePaths_ = new(8);

    /// <summary>
    /// Cleared to default, which the checks for EGoalPosType.None read as no goal.
    /// </summary>
    PathFindingTargetData curTargetData_, preSetTargetData_;
    object? customData_, preSetCustomData_;
    EPathFindingStage curStage_;
    /// <summary>
    /// Negative infinity makes the time since the last request infinite, so the first request
    /// passes the cooldown.
    /// </summary>
    double stageStartTime_, lastReqPathFindingTime_ = double.NegativeInfinity;

    public IPathFindingService PathFindingService => pathFindingService;

    /// <summary>The way that is being walked.</summary>
    public Scripts.PathFinding.GetPathReply CurPath { get; private set; }

    public EPathFindingStage CurStage => curStage_;

    public bool IsPathFinding => curStage_ != EPathFindingStage.ENone;

    /// <summary>
    /// The route that the reply chose, or null when the reply isn't a success or its index lies
    /// outside the list.
    /// </summary>
    public PathFindingProcess? SelectedPath =>
        CurPath.ErrCode == EErrorCode.ErrSuccess && (uint)CurPath.SuccessIndex < (uint)probablePaths_.Count ? probablePaths_[CurPath.SuccessIndex] : null;

    static Global Global => ZGlobalMgr<Global>.Instance;

    public void Init() { }

    public void UnInit()
    {
        StopPathFinding(false);
        // StopPathFinding returns early when idle; this clears the path and the routes in that
        // case too.
        setStage(EPathFindingStage.ENone);
        ctrlAutoMoveComp_ = null;
    }

    public void OnLogin() { }

    public void OnLogout() => StopPathFinding(false);

    /// <summary>
    /// Ends the search both when a cutscene begins and when it ends.
    /// </summary>
    public void InCutsceneChanged(bool inCutscene) => StopPathFinding(false);

    /// <summary>For scripts.</summary>
    public int LuaCheckEnable() => (int)CheckEnable();

    /// <summary>
    /// The first check that fails decides the result. The player has to be found first, because the
    /// later checks read from it.
    /// </summary>
    public EPathFindingCheckResult CheckEnable()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return EPathFindingCheckResult.EPlayerNotExist;
        if (!player.IsCanPathFinding())
            return EPathFindingCheckResult.ENotActive;
        if (ZWorld.Instance.VisualLayer > 0)
            return EPathFindingCheckResult.EVisualLayerInvalid;
        // In a vehicle it is the vehicle's state that counts, and it must be the default one;
        // swimming is accepted just for the player.
        if (player.IsRiding && player.GetRideType() == ERideType.RideTypeVehicle)
        {
            if (!ZEntityMgr.Instance.TryGetEntity(player.GetAttrRideUuid(), out var vehicle))
                return EPathFindingCheckResult.EVehicleNotExist;
            if (!vehicle.IsPlayerControlVehicle)
                return EPathFindingCheckResult.EVehicleNotControl;
            return vehicle.StateMachine.CurrentState == EActorState.ActorStateDefault ? EPathFindingCheckResult.ESuccess : EPathFindingCheckResult.EStateInvalid;
        }
        return player.StateMachine.CurrentState is EActorState.ActorStateDefault or EActorState.ActorStateSwim
            ? EPathFindingCheckResult.ESuccess : EPathFindingCheckResult.EStateInvalid;
    }

    public void PathFinding(EGoalPosType posType, int sceneId, long uid, Vector3 pos, object? customData) =>
        PathFinding(new(posType, sceneId, uid, pos), customData);

    /// <summary>
    /// A request refused by CheckEnable leaves a running search alone, but one that comes within
    /// the cooldown has already ended it.
    /// </summary>
    public void PathFinding(PathFindingTargetData targetData, object? customData)
    {
        if (CheckEnable() is not EPathFindingCheckResult.ESuccess and var refused)
        {
            CallLuaBridge.ShowTips(refused == EPathFindingCheckResult.ENotActive ? ForbiddenTip : NotNowTip);
            return;
        }
        // Has to come before the new goal is kept, since stopping clears the goal and its data.
        if (IsPathFinding)
            StopPathFinding(false);
        if (ZTimeUtils.FrameTime - lastReqPathFindingTime_ < Global.PathFindingCd)
        {
            CallLuaBridge.ShowTips(TooSoonTip);
            return;
        }
        // Set for accepted requests only, so pressing again too soon doesn't lengthen the wait.
        lastReqPathFindingTime_ = ZTimeUtils.FrameTime;
        (curTargetData_, customData_) = (targetData, customData);
        beginPathFinding();
    }

    /// <summary>Keeps a goal for later, for when the player has mounted.</summary>
    public void SetPathFindingTarget(EGoalPosType posType, int sceneId, long uid, Vector3 pos, object? customData) =>
        (preSetTargetData_, preSetCustomData_) = (new(posType, sceneId, uid, pos), customData);

    public void SetPathFindingTarget(EGoalPosType posType, int sceneId, long uid, object? customData) =>
        SetPathFindingTarget(posType, sceneId, uid, default, customData);

    public void StartPathFinding()
    {
        if (preSetTargetData_.PosType == EGoalPosType.None)
            return;
        // Taken out before the start, so a kept goal is used once, even if PathFinding then
        // refuses it.
        var (target, data) = (preSetTargetData_, preSetCustomData_);
        (preSetTargetData_, preSetCustomData_) = (default, null);
        PathFinding(target, data);
    }

    /// <summary>Ends what is under way, if anything can be.</summary>
    public static void Stop()
    {
        if (IsCreated)
            Instance.StopPathFinding(false);
    }

    /// <param name="isEnd">the goal is reached</param>
    public void StopPathFinding(bool isEnd)
    {
        // Must run while the stage is still ERequest. The waiting GetPath then gets ErrCancelled
        // or finds another stage, and leaves quietly.
        if (curStage_ == EPathFindingStage.ERequest)
            pathFindingService.CancelRequest();
        if (curStage_ is EPathFindingStage.EMove or EPathFindingStage.EEnd && AutoMoveComp is { Enabled: true })
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAutoMove, false, EAutoMoveType.ENone, Vector3.Zero, Vector3.Zero);
        // The data is needed for the event below, but the fields are emptied first, so a script
        // that starts a new search on that event doesn't lose its goal.
        var data = customData_;
        (customData_, curTargetData_, preSetTargetData_, preSetCustomData_) = (null, default, default, null);
        // When idle, a goal that was set aside is still forgotten, but no event is raised.
        if (!IsPathFinding)
            return;
        setStage(EPathFindingStage.ENone);
        CallLuaBridge.DispatchEvent("PATHFINDING_END", isEnd, data);
    }

    void setStage(EPathFindingStage stage)
    {
        // EMove and EEnd keep the path and the position in it; every other stage starts without
        // them.
        if (stage is not (EPathFindingStage.EMove or EPathFindingStage.EEnd))
        {
            (CurPath, autoMovePosIndex_) = (default, 0);
            if (stage == EPathFindingStage.ENone)
                clearPaths();
        }
        (curStage_, stageStartTime_) = (stage, ZTimeUtils.FrameTime);
        // Sent last, so listeners see the new stage and its start time. It is sent even when the
        // stage stays the same.
        CallLuaBridge.DispatchEvent("PATHFINDING_STAGE_CHANGE", (int)stage);
    }

    void clearPaths()
    {
        // The list doesn't own its items, so each goes back to the pool before the references are
        // dropped.
        foreach (var path in probablePaths_)
            path.Recycle();
        probablePaths_.Clear();
    }
}
