/*
 * Turns a camera state on or off when the action begins. OnInitConfig puts the parameters into the
 * config data, and OnBegin hands them to CameraManager. This class undoes nothing at the end.
 */
using Orvex.ZGame.DI;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Shows it in another way, or no longer.</summary>
[RegisterService]
public sealed class InteractionActionCameraInvoke : InteractionActionLogicBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionCameraInvoke;

    public override InteractionActionConfigDataBase NewConfigData() => new InteractionActionCameraInvokeConfigData();

    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        var config = (InteractionActionCameraInvokeConfigData)configData;
        // Parameters 1 and 2 are required; a switch value other than 1 means off.
        if (!config.TryGet(1, out var isOpen) || !config.TryGet(2, out var camera))
            return false;
        (config.IsOpen, config.CameraId) = (isOpen == 1, camera);
        // Without parameter 3, the state is the enum's zero value.
        config.CameraState = config.TryGet(3, out var state) ? (ECameraState)state : default;
        return true;
    }

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        var config = (InteractionActionCameraInvokeConfigData)data.ActionConfigData;
        CameraManager.Instance.CameraInvoke(config.CameraState, config.IsOpen, config.CameraId);
    }
}
