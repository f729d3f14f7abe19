using VeltEngine;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

partial class CharCtrlCompBase
{
    /// <summary>Where in the world the player wants to go, of length 1 or zero.</summary>
    public Vector3 GetInputDir() => GetInputDir(out _);

    /// <param name="camForward">where the camera looks, flattened; where the body looks while the camera shows something else</param>
    public Vector3 GetInputDir(out Vector3 camForward)
    {
        var input = PlayerInputController.Instance.InputDir;
        return GetInputDir(input.X, input.Y, out camForward);
    }

    /// <summary>Where a stick that is held so would send him.</summary>
    public Vector3 GetInputDir(float x, float y) => GetInputDir(x, y, out _);

    Vector3 GetInputDir(float x, float y, out Vector3 camForward)
    {
        var followsBody = CameraManager.Instance.Machine is { } cameras && cameras.CurrentState
            is not (ECameraState.Default or ECameraState.Position or ECameraState.Skill or ECameraState.VR or ECameraState.ThreeRD);
        var view = followsBody ? Host.GetLocalAttrVirtualRot() : Camera.Main is { } camera && camera ? camera.Transform.Rotation : Quaternion.Identity;
        camForward = view * Vector3.Forward;
        camForward.Y = 0;
        return (view * Vector3.Right * x + camForward * y).Normalized;
    }
}
