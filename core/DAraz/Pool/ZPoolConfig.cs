namespace DAraz.Pool;

public static class ZPoolConfig
{
    /// <summary>Lower bounds of the counts of an object pool.</summary>
    public static readonly int MIN_OBJ_COUNT = 8, MAX_OBJ_COUNT = 1024;

    /// <summary>First capacity of a bucket of arrays, and the count above which it takes no more.</summary>
    public static readonly int MIN_ARR_COUNT = 8, MAX_ARR_COUNT = 256;
}
