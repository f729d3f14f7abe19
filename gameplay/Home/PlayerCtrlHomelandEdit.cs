using Orvex.Hud;
using Orvex.ZGame.Home;
using Tiderun;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Furnishes a home, and sees it from above. The server begins and ends it.</summary>
public sealed class PlayerCtrlHomelandEdit : PlayerCtrlBase
{
    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStateHomelandEdit;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => fromState == EActorState.ActorStateDefault ? AskStatus() : ECheckEnterResult.EFailed;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        if (fromState == EActorState.ActorStateHomelandEdit)
            return;
        LookFrom(ECameraState.Home, isFromCamera: true);
        GlobalBroker.GetPublisher<PlayerEnterHomelandEditState>().Publish(default);
    }

    public override void OnExit(EActorState toState)
    {
        base.OnExit(toState);
        if (toState == EActorState.ActorStateHomelandEdit)
            return;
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
