using Orvex.Hud;
using Orvex.ZGame.Home;
using Tiderun;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Furnishes a home, and sees it from above. The server begins and ends it.</summary>
public sealed class PlayerCtrlHomelandEdit : PlayerCtrlBase
{
    /// <summary>So many frames after the end, what wasn't kept is back in its place.</summary>
    const int Returning = 3;

    const KeyCode RightStick = KeyCode.Pad18;

    bool turns_;

    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStateHomelandEdit;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => fromState == EActorState.ActorStateDefault ? AskStatus() : ECheckEnterResult.EFailed;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        if (fromState == EActorState.ActorStateHomelandEdit)
            return;
        // He may have jumped before the server's word came.
        Comp<MoveComp>().StickOnGround(true);
        LookFrom(ECameraState.Home, isFromCamera: true);
        GlobalBroker.GetPublisher<PlayerEnterHomelandEditState>().Publish(default);
    }

    /// <summary>The right button turns the camera, as does a gamepad's stick while it is pressed, the wheel brings it nearer.</summary>
    public override void OnUpdate(float deltaTime)
    {
        CharCtrl.StandFast(Returning);
        var mouse = ZMouseManager.Instance;
        // The pointer that is away knows of no button.
        var turns = mouse.PlayerMousePointer.GetMouseButton(1) || turns_ && Input.GetMouseButton(1) || Input.GetKey(RightStick);
        if (turns != turns_)
            mouse.SetMouseVisibleSource(EMouseLockSource.UI, !(turns_ = turns));
        if (!turns && mouse.PlayerMousePointer.mouseScrollDelta.Y is var notches and not 0 && !mouse.IsClickingUI())
            PlayerInputController.Instance.Zoom(notches);
    }

    public override void OnExit(EActorState toState)
    {
        base.OnExit(toState);
        if (toState == EActorState.ActorStateHomelandEdit)
            return;
        turns_ = false;
        // The screens may have given the pointer back before the button was let go.
        CallLuaBridge.SendEvent("UI_UPDATE_CAMERA_STATE");
        LookFrom(ECameraState.Default, isFromCamera: false);
        HouseRenderMgr.Instance.OnExitEdit();
        GlobalBroker.GetPublisher<PlayerExitHomelandEditState>().Publish(default);
    }

    static void LookFrom(ECameraState camera, bool isFromCamera)
    {
        CameraManager.Instance.ForceToTransit(camera);
        ZModelLodManager.Instance.UseCameraForCenter = ZViewMgr.Instance.UseCameraForCenter = HudRenderMgr.Instance.UseCameraForCenter = isFromCamera;
    }
}
