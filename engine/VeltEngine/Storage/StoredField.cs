using System.Reflection;

namespace VeltEngine;

/// <summary>A field that templates, scenes and data assets keep, under its stored name.</summary>
sealed class StoredField(FieldInfo info, StoredType type)
{
    public FieldInfo Info => info;
    public StoredType Type => type;

    /// <summary>The field's name; for the hidden field of a property "CastShadows" it is "castShadows_".</summary>
    public string Name { get; } = info.Name is ['<', var first, .. var rest]
        ? char.ToLowerInvariant(first) + rest[..rest.IndexOf('>')] + "_"
        : info.Name;
}
