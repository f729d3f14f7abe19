namespace VeltEngine.Container;

public enum Lifetime
{
    /// <summary>One object, owned by the scope that registered it.</summary>
    Singleton,
    /// <summary>One object for each scope that asks, owned by that scope.</summary>
    Scoped,
    /// <summary>A new object each time, owned by whoever asked.</summary>
    Transient,
}
