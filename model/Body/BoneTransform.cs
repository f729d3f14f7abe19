namespace Orvex.ZGame;

/// <summary>Where a bone is in the world.</summary>
public struct BoneTransform
{
    public Vector3 pos;
    public Quaternion rot;
    public Vector3 scale;

    public static readonly BoneTransform Default = new() { rot = Quaternion.Identity, scale = Vector3.One };
}
