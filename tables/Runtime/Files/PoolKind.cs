namespace Halvor.Table;

/// <summary>The pools of a table file, numbered as in the file.</summary>
public enum PoolKind
{
    IntArray = 1,
    Int64Array = 2,
    NumberArray = 3,
    MapIntInt = 4,
    MapIntNumber = 5,
    String = 6,
    Vector2Array = 7,
    Vector3Array = 8,
    MapIntVector2 = 9,
    MapIntVector3 = 10,
}

public static class PoolKinds
{
    public const int Count = 10;

    public static int ElementSize(this PoolKind kind) => kind switch
    {
        PoolKind.String => 1,
        PoolKind.IntArray or PoolKind.NumberArray => 4,
        PoolKind.Int64Array or PoolKind.MapIntInt or PoolKind.MapIntNumber or PoolKind.Vector2Array => 8,
        PoolKind.Vector3Array or PoolKind.MapIntVector2 => 12,
        PoolKind.MapIntVector3 => 16,
        _ => throw new ArgumentOutOfRangeException(nameof(kind)),
    };
}
