/*
 * Works out a bone's matrix relative to bone 0 from the rig's resting poses and the body's
 * pinches, without reading the pose that is being played.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Where bones are, seen from their body.</summary>
static class BonePlaces
{
    public static Matrix4x4 Find(EntityStore store, Entity body, int bone)
    {
        ref var rig = ref store.Lookup<RigDefinitionComponent>()[body].rigBlob.Value;
        var pinches = store.Buffer<PinchComponent>(body).AsSpan();
        var place = Matrix4x4.Identity;
        // Bone 0 itself is not multiplied in, so 0 or a negative index gives the identity.
        for (var at = bone; at > 0; at = rig.bones[at].parentBoneIndex)
        {
            var pose = rig.bones[at].refPose;
            foreach (ref var pinch in pinches)
                if (pinch.boneIndex == at)
                    pinch.ApplyTo(ref pose);
            place = Matrix4x4.Trs(pose.pos, pose.rot, pose.scale) * place;
        }
        return place;
    }
}
