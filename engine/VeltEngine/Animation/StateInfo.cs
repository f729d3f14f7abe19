namespace VeltEngine;

/// <summary>What a layer of an animator plays.</summary>
/// <param name="Length">Seconds that one round takes at the present speed.</param>
public readonly record struct StateInfo(string? Name, float Length, float NormalizedTime)
{
    public bool IsName(string name) => Name == name;
}
