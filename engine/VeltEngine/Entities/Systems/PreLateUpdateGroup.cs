namespace VeltEngine.Entities;

/// <summary>Runs after the animators, before the behaviours' late updates.</summary>
public sealed class PreLateUpdateGroup : SystemGroup;
