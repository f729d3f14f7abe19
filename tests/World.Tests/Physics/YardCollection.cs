namespace World.Tests.Physics;

/// <summary>There is one engine and one physics scene in a process.</summary>
[CollectionDefinition(nameof(Yard), DisableParallelization = true)]
public class YardCollection;
