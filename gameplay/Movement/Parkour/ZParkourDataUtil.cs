using System.Diagnostics.CodeAnalysis;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

public static class ZParkourDataUtil
{
    static GlobalParkour GlobalParkour => ZGlobalMgr<GlobalParkour>.Instance;

    /// <summary>Mounts and what throws into the air have jumps of their own.</summary>
    public static bool TryGetJumpConfig(ZEntity entity, EJumpType jumpType, [NotNullWhen(true)] out ParkourJumpConfig? jumpConfig)
    {
        jumpConfig = null;
        return jumpType switch
        {
            EJumpType.EBounceJump => entity.GetLocalAttrBounceJumpId() is var id and not 0 && ZParkourDataMgr.Instance.TryGetCommonJumpConfig(id, out jumpConfig),
            EJumpType.ERideJump => entity.GetRideJumpId() is var id and not 0 && ZParkourDataMgr.Instance.TryGetCommonJumpConfig(id, out jumpConfig),
            _ => ZParkourDataMgr.Instance.TryGetJumpConfig(jumpType, out jumpConfig),
        };
    }

    /// <summary>Slows down who turns away from the direction of the jump. Only the worst turn so far counts.</summary>
    /// <returns>true when the turn first leaves the front</returns>
    public static bool UpdateSlowDownAcceleration(float horizontalSpeed, ref ESlowDownType slowDownType, in Quaternion slowDownForwardRot,
        in Quaternion inputRot, out float slowDownAcceleration)
    {
        var angle = Vector3.SignedAngle(slowDownForwardRot * Vector3.Forward, inputRot * Vector3.Forward, Vector3.Up);
        float left = GlobalParkour.JumpTurnFront[0], right = GlobalParkour.JumpTurnFront[1];
        var type = angle >= left && angle <= right ? ESlowDownType.EFront
            : angle >= left + 180 || angle <= right - 180 ? ESlowDownType.EBack : ESlowDownType.ESide;
        var isFirst = slowDownType == ESlowDownType.EFront && type > ESlowDownType.EFront;
        if (type > slowDownType)
            slowDownType = type;
        slowDownAcceleration = slowDownType switch
        {
            ESlowDownType.EBack => DropOf(GlobalParkour.JumpTurnBackDrop, horizontalSpeed),
            ESlowDownType.ESide => DropOf(GlobalParkour.JumpTurnSideDrop, horizontalSpeed),
            _ => 0,
        };
        return isFirst;
    }

    /// <summary>Whether a jump or fall begins anew instead of going on with the one before.</summary>
    public static bool NeedResetJump(ZEntity host, EActorState fromState) => host.StateMachine.CurrentState switch
    {
        EActorState.ActorStateJump => true,
        EActorState.ActorStateFall => fromState != EActorState.ActorStateJump || IsExitStateType(host),
        _ => false,
    };

    /// <summary>Whether the player's jump ends with its state: along a curve, or because of mounting or dismounting.</summary>
    public static bool IsExitStateType(ZEntity host)
    {
        if (!host.IsPlayer)
            return false;
        var jumpType = host.GetLocalAttrJumpType();
        return jumpType == EJumpType.ERideJump != (host.GetRideStage() == ERideStage.ERiding)
            || TryGetJumpConfig(host, jumpType, out var config) && config.PathType == EJumpPathType.EPath;
    }

    /// <summary>How a run on a wall ends when the stick is let go.</summary>
    public static string GetPedalWallBreakCurveName(EPedalWallDirectionType dirType) => dirType switch
    {
        EPedalWallDirectionType.LeftUp or EPedalWallDirectionType.Left => ZGameConfig.PedalWallMoveLeftBreakCurveName,
        EPedalWallDirectionType.RightUp or EPedalWallDirectionType.Right => ZGameConfig.PedalWallMoveRightBreakCurveName,
        _ => ZGameConfig.PedalWallMoveUpBreakCurveName,
    };

    /// <summary>How it goes on from hanging there.</summary>
    public static string GetPedalWallHangStartCurveName(EPedalWallHangState hangState, EPedalWallDirectionType dirType)
    {
        var isLeft = hangState == EPedalWallHangState.HangLeft;
        return dirType switch
        {
            EPedalWallDirectionType.LeftUp or EPedalWallDirectionType.Left =>
                isLeft ? ZGameConfig.PedalWallHangLeftMoveLeftStartCurveName : ZGameConfig.PedalWallHangRightMoveLeftStartCurveName,
            EPedalWallDirectionType.RightUp or EPedalWallDirectionType.Right =>
                isLeft ? ZGameConfig.PedalWallHangLeftMoveRightStartCurveName : ZGameConfig.PedalWallHangRightMoveRightStartCurveName,
            _ => isLeft ? ZGameConfig.PedalWallHangLeftMoveUpStartCurveName : ZGameConfig.PedalWallHangRightMoveUpStartCurveName,
        };
    }

    static float DropOf(NumberTable drops, float speed)
    {
        if (drops.Length < 2)
            return 0;
        for (var i = drops[0].Length - 1; i >= 0; i--)
            if (speed >= drops[0][i])
                return drops[1][i];
        return 0;
    }
}
