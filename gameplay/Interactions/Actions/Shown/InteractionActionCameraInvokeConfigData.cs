/*
 * Holds the switch, camera id and state that InteractionActionCameraInvoke passes to the camera.
 */
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionCameraInvokeConfigData : InteractionActionConfigDataBase
{
    public int CameraId { get; set; }
    public bool IsOpen { get; set; }
    public ECameraState CameraState { get; set; }
}
