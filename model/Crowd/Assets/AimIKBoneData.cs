/*
 * Names one aiming bone by its place in the rig, which AimIKData checks against the bone count.
 */
namespace Orvex.ZGame;

public struct AimIKBoneData
{
    public int boneIndex;
    public float weight;
}
