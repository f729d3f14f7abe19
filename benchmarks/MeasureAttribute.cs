namespace Benchmarks;

/// <summary>Marks a static method without parameters that returns a <see cref="Result"/>. Names are "area/what".</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MeasureAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>What a graphics card would do is left out: the driver takes all draws and drops them.</summary>
    public bool DropsDraws { get; init; }
}
