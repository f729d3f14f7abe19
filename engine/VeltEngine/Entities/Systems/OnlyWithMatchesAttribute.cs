namespace VeltEngine.Entities;

/// <summary>The system rests while none of its queries finds anything.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OnlyWithMatchesAttribute : Attribute;
