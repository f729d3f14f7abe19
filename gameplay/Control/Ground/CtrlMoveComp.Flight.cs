using Orvex.Utility;

namespace Orvex.ZGame;

// Those who test the world fly through it.
partial class CtrlMoveComp
{
    /// <summary>Of the way from the facing to where the stick points, this share is turned in a sixtieth of a second of flight.</summary>
    const float FlightSteerShare = 0.618f;

    void doGodMove(float deltaTime)
    {
        var keys = ZInputManager.Instance;
        var rise = keys.GetButton(InputActionIds.Jump) ? 1 : keys.GetButton(InputActionIds.Left_Control) ? -1 : 0;
        if (rise == 0 && IsInputResting)
        {
            MoveContext.Reset();
            return;
        }
        var way = Vector3.Up * rise;
        if (!IsInputResting)
        {
            var rotation = Host.GetLocalAttrVirtualRot();
            var direction = FrameShare.Turn(rotation, CtrlComp!.GetInputDir(), FlightSteerShare, deltaTime);
            MoveContext.SetSimpleRotate(ZMathExtension.LookRotation(direction, rotation), true);
            way += direction;
        }
        var speeds = Global.GodModeConfig;
        MoveContext.SetSpeedMove(speeds[0] * (keys.GetButton(InputActionIds.Dash) ? speeds[1] : 1), way, 0, true);
        SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
    }
}
