namespace Orvex.ZUi;

/// <summary>Marks a part of a view that has styles.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UIStyleableAttribute : Attribute;
