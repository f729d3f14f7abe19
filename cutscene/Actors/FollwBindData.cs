/*
 * Puts a source transform at a followed one, with a fixed offset and turn, each time Apply is
 * called.
 */
using VeltEngine;

namespace Orvex.ZGame.Timeline;

/// <summary>Something that goes where something else goes.</summary>
sealed class FollwBindData(Transform followTarget, Vector3 offsetPosition, Quaternion offsetRotation, bool isLocal, bool disableRotate)
{
    public void Apply(Transform source)
    {
        if (!followTarget)
            return;
        // Without the target's rotation, isLocal makes no difference, as identity leaves the
        // offset unturned.
        var rotation = disableRotate ? Quaternion.Identity : followTarget.Rotation;
        source.SetPositionAndRotation(followTarget.Position + (isLocal ? rotation * offsetPosition : offsetPosition), rotation * offsetRotation);
    }
}
