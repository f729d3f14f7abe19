/*
 * Turns listed bones so that the body's forward, as each bone carries it, swings towards a target
 * in the world. Aim brings the target into body space and takes the bones in order, reading the
 * pose anew for each. The angle eased so far is kept in the bone's component between calls.
 */
namespace Orvex.ZGame;

/// <summary>Turns bodies to what they look at, each bone by its share of what is left.</summary>
static class RigLooks
{
    /// <summary>Of the way that is left, in each frame.</summary>
    const float Pace = 0.328f;
    const float Straight = 0.99999f;

    public static void Aim(in AnimationDynamicboneStream pose, ref AimIKComponent aim, Span<AimIKAffectedBoneComponent> bones, in Matrix4x4 world)
    {
        // Put this way round, the test turns away NaN as well.
        if (!(aim.weight > 0))
            return;
        aim.aimPositionOld += (aim.aimPosition - aim.aimPositionOld) * Pace;
        var target = world.Inverse.MultiplyPoint3x4(aim.aimPosition);
        foreach (ref var bone in bones)
        {
            // Taking out the rest turn makes the bone's own axes irrelevant.
            var ahead = pose.TurnOf(bone.boneIndex) * Quaternion.Inverse(RestTurnOf(ref pose.Rig, bone.boneIndex)) * Vector3.Forward;
            var way = (target - pose[bone.boneIndex]).Normalized;
            // Parallel directions have no cross product to turn about.
            if (!(MathF.Abs(Vector3.Dot(ahead, way)) < Straight))
                continue;
            var angle = Math.Clamp(MathF.Acos(Vector3.Dot(ahead, way)), aim.angleLimits.X, aim.angleLimits.Y);
            // In radians; from 0 towards a steady 1 it goes 0.328, then 0.548.
            bone.angleOld += (angle - bone.angleOld) * Pace;
            pose.Turn(bone.boneIndex, Quaternion.AngleAxis(bone.angleOld * aim.weight * bone.weight * Mathf.Rad2Deg, Vector3.Cross(ahead, way)));
        }
    }

    static Quaternion RestTurnOf(ref RigDefinitionBlob rig, int bone)
    {
        var turn = Quaternion.Identity;
        // Parents multiply from the left; bone 0 is left out.
        for (; bone > 0; bone = rig.bones[bone].parentBoneIndex)
            turn = rig.bones[bone].refPose.rot * turn;
        return turn;
    }
}
