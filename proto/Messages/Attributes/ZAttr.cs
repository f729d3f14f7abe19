using System.Runtime.CompilerServices;
using DAraz.Pool;

namespace Zproto;

/// <summary>An attribute with its value. A pooled value belongs to the attribute.</summary>
public abstract class ZAttr<T> : WatchedAttr
{
    static readonly bool valueIsPooled_ = typeof(T).IsAssignableTo(typeof(IObjPooled));

    bool isDefault_ = true;

    protected ZAttr() => Value = Initial;

    public sealed override bool IsDefault => isDefault_;

    public sealed override bool HoldsObjects => RuntimeHelpers.IsReferenceOrContainsReferences<T>();

    public T Value { get; private set; }

    /// <summary>What the attribute holds while nothing has set it; a new object at each read if the type is pooled.</summary>
    protected virtual T Initial => default!;

    public virtual void SetValue(T value)
    {
        if (valueIsPooled_ && !ReferenceEquals(Value, value))
            (Value as IObjPooled)?.Recycle();
        Hold(value, false);
    }

    public override void ResetValue(bool markChanged)
    {
        SetValue(Initial);
        isDefault_ = true;
        if (markChanged)
            MarkChanged();
    }

    /// <summary>Takes a value as it is, without giving back the one before.</summary>
    protected void Hold(T value, bool isDefault)
    {
        Value = value;
        isDefault_ = isDefault;
    }
}
