namespace VeltEngine;

/// <summary>Behaviours with a lower order get their events first; without the attribute it is 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ExecutionOrderAttribute(int order) : Attribute
{
    public int Order => order;
}
