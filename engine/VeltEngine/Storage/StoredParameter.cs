namespace VeltEngine;

/// <summary>A setting of a volume. The object stays, since it knows its limits; only what it holds is stored.</summary>
sealed class StoredParameter(Type type, StoredType value) : StoredType(type, StoredKind.Parameter)
{
    public override StoredType Element => value;

    public override object? Copy(object? value) => (value as VolumeParameter)?.Clone();
}
