namespace DAraz.Pool;

/// <summary>Refers to a pooled object for as long as its present rental lasts.</summary>
public readonly struct ZPooledRef<T>(T obj) : IEquatable<ZPooledRef<T>> where T : class, IObjPooled, IPooledRef
{
    readonly T? ref_ = obj;
    readonly ulong refUid_ = obj.Uid;

    /// <summary>The object, or null once it was given back.</summary>
    public T? Obj => ref_ != null && ref_.Uid == refUid_ ? ref_ : null;

    public bool Equals(ZPooledRef<T> other) => ReferenceEquals(ref_, other.ref_) && refUid_ == other.refUid_;

    public override bool Equals(object? obj) => obj is ZPooledRef<T> other && Equals(other);

    public override int GetHashCode() => refUid_.GetHashCode();
}
