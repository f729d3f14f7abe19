namespace Orvex.Utility;

/// <summary>Hashes of several values together, for the keys of maps.</summary>
public static class HashUtility
{
    const int Start = 17;

    /// <summary>The value's own hash, 0 for none.</summary>
    public static int GetHashCode<T1>(T1 a) => a?.GetHashCode() ?? 0;

    public static int GetHashCode<T1, T2>(T1 a, T2 b) => Add(Add(Start, a), b);

    public static int GetHashCode<T1, T2, T3>(T1 a, T2 b, T3 c) => Add(GetHashCode(a, b), c);

    public static int GetHashCode<T1, T2, T3, T4>(T1 a, T2 b, T3 c, T4 d) => Add(GetHashCode(a, b, c), d);

    public static int GetHashCode<T1, T2, T3, T4, T5>(T1 a, T2 b, T3 c, T4 d, T5 e) => Add(GetHashCode(a, b, c, d), e);

    public static int GetHashCodeAlloc(params object?[] values) => values.Aggregate(Start, Add);

    static int Add<T>(int hash, T value) => unchecked(hash * 23 + GetHashCode(value));
}
