/*
 * Puts the camera at the position and rotation in the context's state data until its request is
 * released.
 */
using Orvex.Utility;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Stands where its templates say.</summary>
public sealed class CameraStatePosition() : CameraStateVirtual(ECameraState.Position)
{
    protected override void InitTransitions() => ReturnWhenReleased();

    protected override void OnStateUpdate(float deltaTime)
    {
        // Written at every update, so changed data shows at once; without data the camera stays
        // where it is.
        if (Context.StateData is { } data && VirtualCamera is { } camera)
            ZMathExtension.SafeSetPositionAndRotation(camera.Transform, data.CameraPos, data.CameraRot);
    }
}
