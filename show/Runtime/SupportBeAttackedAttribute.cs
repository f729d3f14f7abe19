namespace Orvex.ZGame;

/// <summary>Marks show components that play the hits which an entity takes.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SupportBeAttackedAttribute : Attribute;
