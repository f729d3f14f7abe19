namespace VeltEngine.Behaviors;

/// <summary>A value that tasks have in common by its name, or that one task has for itself.</summary>
public abstract class SharedVariable
{
    public string Name { get; internal set; } = "";

    internal abstract void Take(in TreeValue value);

    /// <summary>Remembers the value, and later brings it back.</summary>
    internal abstract void Save();
    internal abstract void Restore();
}

/// <inheritdoc/>
public class SharedVariable<T> : SharedVariable
{
    T saved = default!;

    public SharedVariable() { }

    public SharedVariable(T value) => Value = value;

    public T Value { get; set; } = default!;

    internal override void Take(in TreeValue value) => Value = (T)value.As(typeof(T))!;
    internal override void Save() => saved = Value;
    internal override void Restore() => Value = saved;
}
