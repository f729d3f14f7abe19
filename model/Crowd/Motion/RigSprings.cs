/*
 * Lets a spring chain move bones after the clips have posed them. Swing first reads how each bone
 * stands to its parent, hands that to the chain to simulate in the world, and writes the swung
 * turns back into the body-space places. Carry brings along whatever hangs below.
 */
namespace Orvex.ZGame;

/// <summary>Takes bones of a body that clips have moved to where they swing.</summary>
static class RigSprings
{
    /// <param name="places">seen from the body, as everywhere</param>
    public static void Swing(ref RigDefinitionBlob rig, Span<Matrix4x4> places, in Matrix4x4 world, ref DynamicbonejobComponent one, Span<SpringBone> bones, ReadOnlySpan<SpringCollider> shapes, float dt)
    {
        Span<Vector3> scales = stackalloc Vector3[bones.Length];
        // Finished for all bones before any place changes, so the chain gets the pose of the
        // clips. Tips have no bone to read.
        for (var i = 0; i < bones.Length; i++)
            if (bones[i].Bone != SpringBone.Tip)
            {
                var local = places[rig.bones[bones[i].Bone].parentBoneIndex].Inverse * places[bones[i].Bone];
                (bones[i].LocalPosition, bones[i].LocalRotation, scales[i]) = (local.GetColumn(3), local.Rotation, local.LossyScale);
            }
        var root = world * places[one.headRootTransform];
        one.chain.Begin(bones, world.GetColumn(3), root.GetColumn(3), root.Rotation, MathF.Abs(root.LossyScale.X));
        one.chain.Swing(dt, bones, shapes);
        for (var i = 0; i < bones.Length; i++)
            if (bones[i].Bone is not SpringBone.Tip and var bone)
            {
                // The parent's place is read afresh, so a parent earlier in the list has already
                // swung.
                var place = places[rig.bones[bone].parentBoneIndex] * Matrix4x4.Trs(bones[i].LocalPosition, one.chain.TurnOf(bones, i), scales[i]);
                // Needs the bone's old place, so it comes before the overwrite.
                Carry(ref rig, places, bone, place * places[bone].Inverse);
                places[bone] = place;
            }
    }

    /// <summary>What hangs on a bone goes along.</summary>
    static void Carry(ref RigDefinitionBlob rig, Span<Matrix4x4> places, int bone, in Matrix4x4 by)
    {
        foreach (var child in rig.bones[bone].childIndex.AsSpan())
        {
            // Places share one space, so the same matrix fits the whole subtree.
            places[child] = by * places[child];
            Carry(ref rig, places, child, by);
        }
    }
}
