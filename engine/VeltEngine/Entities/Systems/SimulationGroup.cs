namespace VeltEngine.Entities;

/// <summary>Runs after the behaviours' updates.</summary>
public sealed class SimulationGroup : SystemGroup;
