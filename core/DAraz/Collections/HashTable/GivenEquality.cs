namespace DAraz.Pool.Collections;

/// <summary>The equality of a comparer object. An absent key has the hash code 0.</summary>
readonly struct GivenEquality<TKey>(IEqualityComparer<TKey>? comparer) : IEqualityComparer<TKey>
{
    public bool Equals(TKey? x, TKey? y) => comparer!.Equals(x, y);

    public int GetHashCode(TKey key) => key == null ? 0 : comparer!.GetHashCode(key);
}
