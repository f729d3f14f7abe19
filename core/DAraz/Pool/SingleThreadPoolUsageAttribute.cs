namespace DAraz.Pool;

/// <summary>
/// Tells that the pools of the marked class are used from one thread only. It is for readers: a lock that no other
/// thread wants costs a pool next to nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SingleThreadPoolUsageAttribute : Attribute;
