/*
 * Stores a mesh's placement as whole numbers beside its path and materials, so that IsEqual can
 * compare exactly.
 */
using DAraz;

namespace Halvor.HLOD;

/// <summary>A mesh of a proxy, where it stands and what it looks like.</summary>
[Serializable]
public sealed class RMHLodRenderInfo
{
    public const int T_MIN_EQUAL_NUM = 100_000;

    /// <summary>Row by row.</summary>
    public int[]? matrix4x4;

    public string? meshPath;
    public RMHLodMaterial[]? texInfos;

    /// <summary>
    /// Must have run before IsEqual can give true, since a missing matrix equals nothing.
    /// </summary>
    public void SetMatrix(in Matrix4x4 matrix)
    {
        matrix4x4 = new int[16];
        // Entry 7 is row 1, column 3.
        for (var i = 0; i < matrix4x4.Length; i++)
            matrix4x4[i] = (int)MathF.Round(matrix[i / 4, i % 4] * T_MIN_EQUAL_NUM);
    }

    public bool IsEqual(RMHLodRenderInfo info)
    {
        if (matrix4x4 == null || info.matrix4x4 == null || !matrix4x4.AsSpan().SequenceEqual(info.matrix4x4) || meshPath != info.meshPath)
            return false;
        // Null counts as empty, and the order of materials matters.
        RMHLodMaterial[] own = texInfos ?? [], other = info.texInfos ?? [];
        if (own.Length == other.Length && own.Zip(other).All(pair => pair.First.IsEqual(pair.Second)))
            return true;
        ZDebug.LogInfo("texInfos is not euqal ");
        return false;
    }
}
