namespace Orvex.ZGame.Pure;

/// <summary>
/// Tells one life of a pooled entity object from the next. Whoever keeps an entity keeps the version with it.
/// </summary>
public struct LifetimeComponent : IResettable
{
    /// <summary>The entity is fully created and has not left its collection.</summary>
    public bool IsAlive { get; internal set; }

    public int Version { get; internal set; }

    public readonly bool IsValid(int version) => IsAlive && Version == version;

    public void Reset() => Version++;
}
