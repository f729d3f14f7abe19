using VeltEngine;

namespace Orvex.ZGame;

partial class CharCtrlCompBase
{
    /// <summary>Where in the world the player wants to go, of length 1 or zero.</summary>
    public Vector3 GetInputDir() => GetInputDir(out _);

    /// <param name="camForward">where the camera looks, flattened</param>
    public Vector3 GetInputDir(out Vector3 camForward)
    {
        var input = PlayerInputController.Instance.InputDir;
        var view = Camera.Main is { } camera && camera ? camera.Transform.Rotation : Quaternion.Identity;
        camForward = view * Vector3.Forward;
        camForward.Y = 0;
        return (view * Vector3.Right * input.X + camForward * input.Y).Normalized;
    }
}
