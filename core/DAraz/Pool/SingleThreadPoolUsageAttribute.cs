namespace DAraz.Pool;

/// <summary>Pools of the marked class are used from one thread only and take no lock.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SingleThreadPoolUsageAttribute : Attribute;
