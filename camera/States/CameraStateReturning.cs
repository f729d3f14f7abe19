/*
 * Remembers how far the view point is from the followed point and fades that distance at each
 * update, so that the view glides home.
 */
using Orvex.Utility;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Whatever was looked at before, the view comes back to what the camera follows.</summary>
public abstract class CameraStateReturning(ECameraState state) : CameraStateBase(state)
{
    Vector3 targetCmLookAtOffset_;

    protected override void OnEnter(ECameraState lastState)
    {
        // Only if this same camera was the last one does its view point show what was seen before,
        // and only then is there a distance worth fading.
        if (VirtualCamera is { LookAt: { } lookAt, Follow: { } follow } && ReferenceEquals(Context.LastVirtualCamera, VirtualCamera))
            targetCmLookAtOffset_ = lookAt.Position - follow.Position;
    }

    protected override void FollowAndLookAtUpdate(float deltaTime)
    {
        if (VirtualCamera is not { LookAt: { } lookAt, Follow: { } follow })
            return;
        targetCmLookAtOffset_ = Fade(targetCmLookAtOffset_);
        // An offset longer than FarthestTarget counts as none: the view point goes straight to the
        // followed point.
        ZMathExtension.SafeSetPosition(lookAt, follow.Position + (targetCmLookAtOffset_.Length > FarthestTarget ? default : targetCmLookAtOffset_));
        correctFocusPos();
    }
}
