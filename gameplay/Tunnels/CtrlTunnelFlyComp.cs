/*
 * Carries the player through a wind tunnel in three stages: to the current path point, along the
 * path, then straight on while the speed fades. Init borrows the path from ZWindTunnelMgr and
 * UnInit gives it back; between them Update picks the stage by its clock and asks MoveContext for
 * each frame's move. Stage, speed and place on the path live in local attributes of Host, where
 * ZStateTunnelFlyComp reads them. ExitFlag is the way out: PlayerCtrlTunnelFly leaves the state
 * once it is set.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Util;
using Orvex.Utility;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex.ZGame;

/// <summary>Carries the player through a tunnel of wind: to its path, along it, and out at its end or at the side.</summary>
public sealed class CtrlTunnelFlyComp : ZPlayerCtrlComponent, IUpdate
{
    /// <summary>Of the turn into the path's direction, in a sixtieth of a second.</summary>
    const float TurnShare = 0.382f;

    /// <summary>
    /// Compared with a squared length, so input shorter than 0.00001 counts as none.
    /// </summary>
    const float NoInput = 1e-10f;

    int tunnelId_;
    ZTranslateWayItem? tunnelPath_;
    ETunnelMoveStage moveStage_;
    double enterStageTime_;

    /// <summary>To the side and up, as seen along the path.</summary>
    Vector2 transverseOffset_;

    /// <summary>Whoever has run in still holds the keys for running, and means nothing by it here.</summary>
    bool isSteering_;

    /// <summary>The flight is over.</summary>
    public bool ExitFlag { get; private set; }

    /// <summary>
    /// The point at which the present stretch begins; getNextPositionAndRotation moves it on.
    /// </summary>
    int PointIndex => Host.GetLocalAttrTunnelPointIndex();

    /// <summary>
    /// The last point begins no stretch: of 5 points, index 4 is the end. Needs a path.
    /// </summary>
    bool IsAtEnd => PointIndex >= tunnelPath_!.Points.Count - 1;

    double InStage => ZTimeUtils.FrameTime - enterStageTime_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        CharCtrl.IsInWalkMode = false;
        tunnelId_ = Host.GetLocalAttrTunnelId();
        // Without a path, ExitFlag ends the state, and the null path keeps Update, OnMoveComplete
        // and UnInit from treating this as a flight.
        if (!ZWindTunnelMgr.Instance.TryGetTunnelWay(tunnelId_, out tunnelPath_))
        {
            ZDebug.LogError("[CtrlTunnelFlyComp] can not find tunnel, id={0}", tunnelId_);
            ExitFlag = true;
            return;
        }
        setStage(ETunnelMoveStage.EEnter);
        syncTunnelState(tunnelId_);
    }

    public override void UnInit(EActorState toState)
    {
        CorrectRotation();
        // Read before the path is cleared. Only a flight that began has a loan to return and a
        // tunnel number to take back from the server.
        var wasFlying = tunnelPath_ != null;
        if (wasFlying)
            ZWindTunnelMgr.Instance.ReturnTunnelWay(tunnelId_);
        (tunnelPath_, ExitFlag, transverseOffset_, isSteering_) = (null, false, default, false);
        CharCtrl.IsInWalkMode = true;
        Host.ResetAttrTunnelFly();
        base.UnInit(toState);
        if (wasFlying)
            syncTunnelState(0);
    }

    /// <summary>The server has taken the player out.</summary>
    public void InterruptFly() => ExitFlag = true;

    public void Update(float deltaTime)
    {
        if (tunnelPath_ == null)
            return;
        // Time ends the approach, not arrival. setStage restarts the clock, so the exit time
        // counts from the start of the exit.
        if (moveStage_ == ETunnelMoveStage.EEnter && InStage >= Global.WindTunnelEnterTime)
            setStage(ETunnelMoveStage.EFly);
        if (moveStage_ == ETunnelMoveStage.EExit && InStage >= Global.WindTunnelExitTime)
        {
            ExitFlag = true;
            return;
        }
        updateSpeed(deltaTime);
        // Latches at the first frame without input, in whatever stage, and holds until UnInit.
        // Keys released during the approach therefore count already when the flight begins.
        isSteering_ |= PlayerInputController.Instance.InputDir.SquaredLength < NoInput;
        switch (moveStage_)
        {
            case ETunnelMoveStage.EEnter:
                Approach(deltaTime);
                break;
            case ETunnelMoveStage.EFly:
                Fly(deltaTime);
                break;
            case ETunnelMoveStage.EExit:
                // Goes on along the present facing, but asks for a rotation with its yaw alone, so
                // a path that ended in a climb or dive leaves the player upright.
                var rotation = Host.GetLocalAttrVirtualRot();
                MoveContext.SetSpeedMove(Host.GetLocalAttrTunnelFlySpeed(), rotation * Vector3.Forward, 0, true)
                    .SetSimpleRotate(Quaternion.Euler(0, rotation.EulerAngles.Y, 0), true);
                break;
        }
    }

    protected override void OnMoveComplete()
    {
        // The radius is compared squared: with a WayRadius of 3, an offset of (2.4, 2.4) gives
        // 11.52 against 9 and ends the flight. The stage check keeps a running exit from having
        // its clock restarted. A path of one point is at its end from the start, so it can leave
        // straight from the approach.
        if (tunnelPath_ != null && moveStage_ != ETunnelMoveStage.EExit && (transverseOffset_.SquaredLength > tunnelPath_.WayRadius * tunnelPath_.WayRadius || IsAtEnd))
            setStage(ETunnelMoveStage.EExit);
    }

    void setStage(ETunnelMoveStage stage)
    {
        (moveStage_, enterStageTime_) = (stage, ZTimeUtils.FrameTime);
        Host.SetLocalAttrTunnelMoveStage(stage);
        Host.Model?.WindComp?.UpdateWindShow(EActorState.ActorStateAll);
        // The tunnel speed stays 0 throughout the approach, which uses the running speed instead;
        // the flight then gathers speed from rest.
        if (stage == ETunnelMoveStage.EEnter)
            Host.SetLocalAttrTunnelFlySpeed(0);
        SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
    }

    void updateSpeed(float deltaTime)
    {
        // The flight takes speed and acceleration from the point last passed: 20 and 10 add 0.2 in
        // a frame of 0.02. The default has rate 0, so it holds the speed rather than stopping the
        // player.
        var (target, rate) = moveStage_ switch
        {
            ETunnelMoveStage.EFly when tunnelPath_!.GetPathPoint(PointIndex) is { } point => (point.MoveSpeed, point.Acceleration),
            ETunnelMoveStage.EExit => (0, Global.WindTunnelDepartureAttenuationSpeed),
            _ => (0, 0),
        };
        var speed = Host.GetLocalAttrTunnelFlySpeed();
        if (!Mathf.Approximately(speed, target))
            Host.SetLocalAttrTunnelFlySpeed(Mathf.MoveTowards(speed, target, rate * deltaTime));
    }

    void Approach(float deltaTime)
    {
        var way = tunnelPath_!;
        var (position, target) = (Host.GetLocalAttrVirtualPos(), way.GetWorldPos(way.GetPathPoint(PointIndex)!.Position));
        if (ZMathExtension.V3Equal(position, target))
        {
            MoveContext.Reset();
            return;
        }
        var (speed, rest) = (ZMoveDataMgr.GetRunSpeed(Host), target - position);
        // A step that would reach the point lands on it exactly: at speed 6, a frame of 0.05
        // covers 0.3, so a rest of 0.25 is not overshot.
        var move = speed * deltaTime >= rest.Length ? MoveContext.SetSimpleMove(target, 0, false) : MoveContext.SetSpeedMove(speed, rest, 0, true);
        move.SetSimpleRotate(ZMathExtension.LookRotation(way.GetDir(PointIndex, 0), Host.GetLocalAttrVirtualRot()), true);
    }

    void Fly(float deltaTime)
    {
        // Moves the place on the path first; the offset below is then laid out in the rotation of
        // the new place.
        var (position, rotation) = getNextPositionAndRotation(deltaTime);
        // In a tunnel that cannot be steered the offset stays zero, so the flight can end only at
        // the last point or by interruption.
        if (tunnelPath_!.IsControllable)
            Steer(deltaTime);
        var target = position + rotation * new Vector3(transverseOffset_.X, transverseOffset_.Y, 0);
        MoveContext.SetSpeedMove(Host.GetLocalAttrTunnelFlySpeed(), target - Host.GetLocalAttrVirtualPos(), 0, true)
            .SetSimpleRotate(Quaternion.Lerp(Host.GetLocalAttrVirtualRot(), rotation, FrameShare.Of(TurnShare, deltaTime)), true);
    }

    /// <summary>Who lets go drifts back to the middle.</summary>
    void Steer(float deltaTime)
    {
        // The offset is not held within the radius: growing beyond it is how the player leaves at
        // the side, in OnMoveComplete.
        var input = PlayerInputController.Instance.InputDir;
        if (isSteering_ && input.SquaredLength >= NoInput)
            transverseOffset_ += input * (Global.WindTunnelTransverseMoveSpeed * deltaTime);
        else
        {
            // Shortens the offset by one step and keeps its direction: (3, 4) has length 5, and a
            // step of 0.5 scales it by 0.9 to (2.7, 3.6). An offset within one step becomes zero,
            // which prevents overshoot and a division by zero.
            var (step, length) = (Global.WindTunnelCorrectionSpeed * deltaTime, transverseOffset_.Length);
            transverseOffset_ = length <= step || Mathf.Approximately(length, 0) ? default : transverseOffset_ * (1 - step / length);
        }
    }

    (Vector3 Position, Quaternion Rotation) getNextPositionAndRotation(float deltaTime)
    {
        var (way, index, t) = (tunnelPath_!, PointIndex, Host.GetLocalAttrTunnelPointT());
        if (!IsAtEnd)
        {
            // Advances by length, so stretches of different length are flown at the same speed.
            // Index and t are written back for the next frame and for the presentation.
            way.GetIndexAndTByLength(index, t, Host.GetLocalAttrTunnelFlySpeed() * deltaTime, out index, out t);
            Host.SetLocalAttrTunnelPointIndex(index);
            Host.SetLocalAttrTunnelPointT(t);
        }
        return (way.GetWorldPos(way.GetPoint(index, index + 1, t)), ZMathExtension.LookRotation(way.GetDir(index, t), Host.GetLocalAttrVirtualRot()));
    }

    static void syncTunnelState(int tunnel)
    {
        // 0 tells the server that the player is in no tunnel. A failure is only logged, so Init
        // and UnInit run to their end.
        try
        {
            ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.SetTunnel(tunnel);
        }
        catch (Exception e)
        {
            // A lost connection must not keep anybody in the air.
            ZDebug.LogWarning("[RPC] SetTunnel: {0}", e.Message);
        }
    }
}
