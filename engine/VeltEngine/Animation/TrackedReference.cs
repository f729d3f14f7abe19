namespace VeltEngine;

/// <summary>What scripts know of a value that lives in another object.</summary>
public abstract class TrackedReference;
