/*
 * Ties the pool numbers stored in files to the element sizes needed to measure an entry.
 */
namespace Halvor.Table;

/// <summary>The pools of a table file, numbered as in the file.</summary>
public enum PoolKind
{
    IntArrayPool = 1,
    Int64ArrayPool = 2,
    NumberArrayPool = 3,
    MapIntIntPool = 4,
    MapIntNumberPool = 5,
    StringPool = 6,
    Vector2ArrayPool = 7,
    Vector3ArrayPool = 8,
    MapIntVector2Pool = 9,
    MapIntVector3Pool = 10,
}

public static class PoolKinds
{
    /// <summary>
    /// Also the highest kind, so arrays indexed by kind need Count + 1 slots; a new kind must raise
    /// it and get a size below.
    /// </summary>
    public const int Count = 10;

    /// <summary>
    /// A map element is a four-byte key plus its value, so a 3D vector map takes 4 + 12 = 16;
    /// string entries count single bytes.
    /// </summary>
    public static int ElementSize(this PoolKind kind) => kind switch
    {
        PoolKind.StringPool => 1,
        PoolKind.IntArrayPool or PoolKind.NumberArrayPool => 4,
        PoolKind.Int64ArrayPool or PoolKind.MapIntIntPool or PoolKind.MapIntNumberPool or PoolKind.Vector2ArrayPool => 8,
        PoolKind.Vector3ArrayPool or PoolKind.MapIntVector2Pool => 12,
        PoolKind.MapIntVector3Pool => 16,
        _ => throw new ArgumentOutOfRangeException(nameof(kind)),
    };
}
