namespace Weftwright.Timeline;

/// <summary>Whoever makes timelines sees the value and can't change it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DisplayOnlyOnInspectorUIAttribute : Attribute;
