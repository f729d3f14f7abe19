namespace VeltEngine;

/// <summary>Everything with a name and an instance id: scene objects, components, loaded assets. A destroyed one equals null.</summary>
public abstract partial class VeltObject
{
    static int lastId;

    string name = "";

    /// <summary>While a hierarchy is copied: the copy of this object.</summary>
    internal VeltObject? Twin;

    /// <summary>Never 0 and never used twice in a run; grows in order of creation.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name
    {
        get => name;
        set => name = value ?? "";
    }

    /// <summary>52 marks what is never saved.</summary>
    public int HideFlags { get; set; }

    internal bool IsGone { get; private protected set; }

    public static bool operator ==(VeltObject? a, VeltObject? b) =>
        a is null ? b is null || b.IsGone : b is null ? a.IsGone : ReferenceEquals(a, b);

    public static bool operator !=(VeltObject? a, VeltObject? b) => !(a == b);
    public static implicit operator bool(VeltObject? o) => o is { IsGone: false };
    public override bool Equals(object? o) => o is VeltObject or null && this == (VeltObject?)o;
    public override int GetHashCode() => InstanceId;
    public override string ToString() => IsGone ? "null" : $"{Name} ({GetType().Name})";
}
