/*
 * Keeps the limb bones as rig indices, and checks them together by reading the whole struct as a
 * row of ints.
 */
using System.Runtime.InteropServices;

namespace Orvex.ZGame;

/// <summary>The bones of limbs, by their places in the rig.</summary>
public struct TwoBoneIKData
{
    public record struct ArmBones(int Hand, int Elbow, int Shoulder);
    public record struct LegBones(int Ankle, int Knee, int Hip, int Toes);

    public int bodyBoneIndex;

    /// <summary>From the ankle to the sole.</summary>
    public float leftFeetBottomHeight, rightFeetBottomHeight;
    public LegBones leftLegIndex, rightLegIndex;
    public ArmBones leftHandIndex, rightHandIndex;

    internal readonly bool IsSound(int boneCount)
    {
        // The two heights lie at places 1 and 2 and are skipped; place 0 is the body bone, and
        // limb indices start at 3.
        const int floats = 2;
        // This needs fields of four bytes each in declared order; a float added elsewhere would be
        // checked as an index.
        var numbers = MemoryMarshal.Cast<TwoBoneIKData, int>(new ReadOnlySpan<TwoBoneIKData>(in this));
        for (var i = 0; i < numbers.Length; i++)
            if (i is 0 or > floats && (uint)numbers[i] >= (uint)boneCount)
                return false;
        return true;
    }
}
