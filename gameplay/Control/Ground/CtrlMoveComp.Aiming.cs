/*
 * Moves the player sideways and backwards while the body keeps its own facing. WalkSideways ends
 * dash and parkour run, takes the walk speed and turns the stick into a direction relative to the
 * body; FaceAim then turns the body to what AimDirection yields, except while posing, when no turn
 * is asked for here.
 */
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

// Who aims walks in any direction while the body faces the aim. Who takes a picture of himself looks at the camera, which sees him from the front.
partial class CtrlMoveComp
{
    const int AlongCamera = 1, AtTarget = 2;

    bool IsAiming => Host.GetLocalAttrIsAimingMode();

    static bool IsPosing => Input.IsSelfPhoto;

    EMoveType WalkSideways(EMoveType last, out float speed)
    {
        var moveType = IsPosing ? EMoveType.MoveSelfPhoto : EMoveType.MoveEightDir;
        StopDashing();
        EndParkourRun();
        speed = ZMoveDataMgr.GetWalkSpeed(Host);
        var (rotation, stick) = (Host.GetLocalAttrVirtualRot(), Input.InputDir);
        // Posing mirrors the stick, because the body faces the camera: stick (0, 1) becomes (0, 0,
        // -1) for the body, which is away from the camera.
        var way = rotation * new Vector3(stick.X, 0, stick.Y) * (IsPosing ? -1 : 1);
        Host.SetAttr(EAttrLocalType.EVirtualMoveDir, way.Normalized);
        Host.SetLocalAttrRotInputInfoTarget(ZMathExtension.LookRotation(CtrlComp!.GetInputDir(), rotation));
        Level.InitSpeedType(moveType, last);
        Level.CheckSpeedType(speed);
        MoveContext.SetSpeedMove(speed, new(way.X, 0, way.Z), OptionOf(true), true);
        if (IsPosing)
            MoveContext.ResetRotate();
        else
            FaceAim();
        return moveType;
    }

    void FaceAim()
    {
        // Clearing first means that a null direction leaves no earlier turn in force.
        MoveContext.ResetRotate();
        if (AimDirection() is { } direction)
            MoveContext.SetSimpleRotate(ZMathExtension.LookRotation(direction, Host.GetLocalAttrVirtualRot()), true);
    }

    /// <returns>null for as the body looks</returns>
    Vector3? AimDirection()
    {
        switch (Host.GetAttr<int>(EAttrLocalType.EAimingDirType))
        {
            case AlongCamera:
                CtrlComp!.GetInputDir(out var ahead);
                return ahead;
            // Without a target this case does not match and the default returns null, so the body
            // keeps its facing.
            case AtTarget when ZBattleUtils.GetTarget(Host) is { } target:
                var (direction, rest) = (ZBattleUtils.GetTargetPos(target.Uuid, 0, false) - CharCtrl.Position, Vector3.Zero);
                if (ZHitMgr.Instance.CheckEnterSpacingDistance(Host, ref rest))
                    direction.Y = 0;
                return direction;
            default:
                return null;
        }
    }
}
