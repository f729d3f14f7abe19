namespace DAraz.Pool.Collections;

/// <summary>The value that a set stores with each item.</summary>
public readonly struct Nothing;
