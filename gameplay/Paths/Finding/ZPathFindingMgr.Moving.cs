/*
 * Moves the player along the selected route while the stage is EMove. Update picks transfer or
 * walk for the current leg in each frame; transfer steps on to the next leg, while walk steers
 * through the points of CurPath. They share stageStartTime_, the start of the time without
 * progress. Arrival ends in StopPathFinding(true), giving up in StopPathFinding(false).
 */
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

// Along the route, leg by leg.
partial class ZPathFindingMgr
{
    /// <summary>Seconds after which a player who cannot move gives up, and metres that count as moving.</summary>
    const double Patience = 2;
    const float Progress = 0.5f;

    /// <summary>Metres from where a transfer was to lead: farther away it was refused.</summary>
    const float NearArrival = 10;

    /// <summary>
    /// Index in CurPath.PathPoints of the point now headed for.
    /// </summary>
    int autoMovePosIndex_;
    Vector3 lastProgress_;
    CtrlAutoMoveComp? ctrlAutoMoveComp_;

    /// <summary>Of whom the player steers.</summary>
    public CtrlAutoMoveComp? AutoMoveComp
    {
        get
        {
            var entity = ZEntityMgr.Instance.MainEnt;
            // The component is looked up again when the main entity changes, and dropped when
            // there is none.
            if (ctrlAutoMoveComp_?.Host != entity)
                ctrlAutoMoveComp_ = entity?.GetComponent<CtrlAutoMoveComp>();
            return ctrlAutoMoveComp_;
        }
    }

    public void Update(float deltaTime)
    {
        if (curStage_ != EPathFindingStage.EMove)
            return;
        if (ZEntityMgr.Instance.MainEnt is not { } entity || SelectedPath is not { } path)
            StopPathFinding(false);
        else if (!entity.InCutscene)
        {
            // A leg on foot has TeleportId 0, as AddProcess sets it.
            if (path.CurData.TeleportId != 0)
                transfer(entity, path);
            else
                walk(entity, path.CurData);
        }
    }

    void transfer(ZEntity entity, PathFindingProcess path)
    {
        // The flag keeps the request from being sent again in the frames that follow.
        if (!path.IsProcessRunning)
        {
            path.IsProcessRunning = true;
            SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(path.CurData.SceneId, path.CurData.TeleportId,
                ETransferType.TransferTypeEffect.Bit(), (int)EUserTransferType.EUserTransferTypePivot);
            return;
        }
        // Waits until the switch and the loading are over and the player is back in the default
        // state; before that his position says nothing about the outcome.
        if (SceneSwitchController.Instance.IsSwitching || StageMgr.Instance.IsLoading || entity.StateMachine.CurrentState != EActorState.ActorStateDefault)
            return;
        // Stepping on comes before the check below, which needs the start of the next leg. In the
        // right scene, 8 metres from it goes on and 12 gives up.
        path.NextProcess();
        stageStartTime_ = ZTimeUtils.FrameTime;
        // Whoever was refused is still where he was.
        if (SceneMgr.Instance.SceneId != path.CurData.SceneId || (entity.GetLocalAttrVirtualPos() - path.CurData.StartPos).Length > NearArrival)
            StopPathFinding(false);
    }

    void walk(ZEntity entity, PathFindingProcessData leg)
    {
        if (SceneMgr.Instance.SceneId != leg.SceneId || AutoMoveComp is not { } auto)
        {
            StopPathFinding(false);
            return;
        }
        if (checkIsInTarget(entity))
        {
            arrive();
            return;
        }
        var (points, position) = (CurPath.PathPoints, entity.GetLocalAttrVirtualPos());
        // Small steps add up, since lastProgress_ stays put until they exceed the limit: 0.3 m
        // doesn't restart the clock, 0.6 m does.
        if ((position - lastProgress_).Length > Progress)
            (lastProgress_, stageStartTime_) = (position, ZTimeUtils.FrameTime);
        // Gives up after two seconds without progress, or if steering is off and no point is left.
        // The second test also keeps the index below within the list.
        if (ZTimeUtils.FrameTime - stageStartTime_ > Patience || !auto.Enabled && autoMovePosIndex_ >= points.Count)
        {
            StopPathFinding(false);
            return;
        }
        // If steering doesn't come on, the next frames try again until Patience runs out.
        if (!auto.Enabled)
        {
            // Without a direction he doesn't stop to turn.
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAutoMove, true, EAutoMoveType.EDashToTargetPos, points[autoMovePosIndex_].ToVector3(), Vector3.Zero);
            auto.SetNextMoveCheckFunc(checkNextPoint);
            var model = entity.GetRideModel() ?? entity.Model!;
            // The larger value wins: a radius of 1.5 against a configured 1 gives 1.5. A mount's
            // size goes before that of its rider.
            auto.SetCustomThreshold(MathF.Max(model.GetAttrGoRadius(), Global.PathFindingMoveHorizontalThreshold), MathF.Max(model.GetAttrGoHeight(), Global.PathFindingMoveVerticalThreshold));
        }
        if (auto.Enabled && entity.GetAttr<bool>(EAttrLocalType.EAutoMoveEnd))
            arrive();
    }

    void arrive()
    {
        // Leaving EMove keeps Update from moving the player any further.
        setStage(EPathFindingStage.EEnd);
        StopPathFinding(true);
    }

    bool checkNextPoint()
    {
        // With three points and index 0, two calls lead to points 1 and 2; the third returns false
        // and leaves the index at the last point.
        if (AutoMoveComp is not { } auto || autoMovePosIndex_ + 1 >= CurPath.PathPoints.Count)
            return false;
        auto.SetTargetPos(CurPath.PathPoints[++autoMovePosIndex_].ToVector3(), Vector3.Zero, EMoveType.MoveDash);
        return true;
    }

    /// <summary>
    /// Positions compare only within one scene. Squares save the root: for a distance of 3, up to 9
    /// counts as there.
    /// </summary>
    bool checkIsInTarget(ZEntity entity) => SceneMgr.Instance.SceneId == curTargetData_.SceneId
        && (entity.GetLocalAttrVirtualPos() - curTargetData_.Position).SquaredLength <= Global.PathFindingEndDistance * Global.PathFindingEndDistance;
}
