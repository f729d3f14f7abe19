namespace VeltEngine.Entities;

/// <summary>The group that updates a system; <see cref="SimulationGroup"/> without it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class InGroupAttribute(Type group) : Attribute
{
    public Type Group => group;
    public bool First { get; set; }
    public bool Last { get; set; }
}
