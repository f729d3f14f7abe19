/*
 * Hands a camera template switch to CameraManager when the action begins. OnInitConfig reads it
 * from the parameters into the config data, from which OnBegin takes it unchanged.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Switches one template of the camera.</summary>
[RegisterService]
public sealed class InteractionActionSwitchCameraTemplate : InteractionActionLogicBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionSwitchCameraTemplate;

    public override InteractionActionConfigDataBase NewConfigData() => new InteractionActionSwitchCameraTemplateConfigData();

    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        var config = (InteractionActionSwitchCameraTemplateConfigData)configData;
        // Both parameters are required. The switch is kept as the number it is, not reduced to
        // true or false.
        if (!config.TryGet(1, out var isOpen) || !config.TryGet(2, out var camera))
            return false;
        (config.IsOpen, config.CameraId) = (isOpen, camera);
        // Parameter 3 is optional; storing it only when it was read keeps the default of -1
        // otherwise.
        if (config.TryGet(3, out var state))
            config.CameraState = state;
        return true;
    }

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        var config = (InteractionActionSwitchCameraTemplateConfigData)data.ActionConfigData;
        CameraManager.Instance.SwitchCameraTemplate(config.IsOpen, config.CameraId, config.CameraState);
    }
}
