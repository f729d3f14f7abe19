namespace VeltEngine.Behaviors;

/// <summary>What a change of one of its conditions breaks off: what the composite itself does, or what its parent does after it.</summary>
[Flags]
public enum AbortKind { None, Self, LowerPriority, Both }
