namespace VeltEngine;

/// <summary>References into the copied hierarchy lead to the copies; all others stay.</summary>
sealed class StoredReference(Type type) : StoredType(type, StoredKind.Reference)
{
    public override object? Copy(object? value) => Follow((VeltObject?)value);

    public static VeltObject? Follow(VeltObject? original) => original is null ? null : original.Twin ?? original;
}
