namespace VeltEngine.Entities;

/// <summary>Runs at the beginning of a frame, before input is read.</summary>
public sealed class InitializationGroup : SystemGroup;
