namespace VeltEngine;

public struct BoneWeight
{
    public float Weight0, Weight1, Weight2, Weight3;
    public int Bone0, Bone1, Bone2, Bone3;

    /// <summary>For a vertex that follows only the bone that moves it most, or the two that do.</summary>
    internal readonly BoneWeight Strongest(int count)
    {
        Span<(float Weight, int Bone)> all = [(Weight0, Bone0), (Weight1, Bone1), (Weight2, Bone2), (Weight3, Bone3)];
        all.Sort(static (a, b) => b.Weight.CompareTo(a.Weight));
        var second = count > 1 ? all[1] : default;
        var sum = all[0].Weight + second.Weight;
        return sum > 0 ? new() { Weight0 = all[0].Weight / sum, Bone0 = all[0].Bone, Weight1 = second.Weight / sum, Bone1 = second.Bone } : this;
    }
}
