namespace Benchmarks;

/// <summary>Marks a static method without parameters that returns a <see cref="Result"/>. Names are "area/what".</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MeasureAttribute(string name) : Attribute
{
    public string Name => name;
}
