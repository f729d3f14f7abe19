namespace VeltEngine;

/// <summary>A keyword that one compute shader declares.</summary>
public readonly record struct LocalKeyword(string Name);
