namespace VeltEngine;

/// <summary>Values that are taken over as they are. Curves and gradients are shared: whoever changes one replaces it.</summary>
sealed class StoredValue(Type type) : StoredType(type, StoredKind.Value)
{
    public override object? Copy(object? value) => value;
}
