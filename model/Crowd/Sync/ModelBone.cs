namespace Orvex.ZGame;

/// <param name="Bone">by the hash of its name; zero for the body itself</param>
public readonly record struct ModelBone(uint Uid, Hash128 Bone)
{
    /// <summary>Names are hashes already.</summary>
    public override int GetHashCode() => (int)Uid ^ (int)Bone.Low;
}
