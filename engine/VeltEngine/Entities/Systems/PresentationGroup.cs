namespace VeltEngine.Entities;

/// <summary>Runs last before the frame is drawn.</summary>
public sealed class PresentationGroup : SystemGroup;
