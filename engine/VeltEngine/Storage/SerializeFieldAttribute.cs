namespace VeltEngine;

/// <summary>Has a field stored that is not public.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SerializeFieldAttribute : Attribute;
