namespace VeltEngine;

/// <summary>The forms in which a field can be stored.</summary>
enum StoredKind
{
    /// <summary>Numbers, texts, enumerations, math types, curves and gradients.</summary>
    Value,
    /// <summary>An engine object.</summary>
    Reference,
    /// <summary>A [Serializable] class or structure, stored in place.</summary>
    Record,
    Array,
    List,
    Dictionary,
    /// <summary>A setting of a volume: its value, whose presence says that it is overridden.</summary>
    Parameter,
}
