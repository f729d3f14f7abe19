namespace Weftwright.Logic;

/// <summary>Marks kinds whose numbers stay taken.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ReservedAttribute : Attribute;
