/*
 * Holds the parameters of InteractionActionSwitchCameraTemplate; the numbers are passed on as they
 * were read.
 */
namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionSwitchCameraTemplateConfigData : InteractionActionConfigDataBase
{
    public int CameraId { get; set; }
    public int IsOpen { get; set; }

    /// <summary>-1 for the present one.</summary>
    public int CameraState { get; set; } = -1;
}
