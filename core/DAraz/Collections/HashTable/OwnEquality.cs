namespace DAraz.Pool.Collections;

/// <summary>
/// The equality that a value type defines itself. As a type argument of the table's operations it is compiled into them,
/// which a comparer object cannot be.
/// </summary>
readonly struct OwnEquality<TKey> : IEqualityComparer<TKey>
{
    public bool Equals(TKey? x, TKey? y) => EqualityComparer<TKey>.Default.Equals(x, y);

    public int GetHashCode(TKey key) => key!.GetHashCode();
}
