namespace VeltEngine.Container;

/// <summary>The container fills this property once the object is constructed.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class InjectAttribute : Attribute;
