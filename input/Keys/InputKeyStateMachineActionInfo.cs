namespace Orvex.ZInput;

/// <summary>What a key does for an action.</summary>
/// <param name="Direction">The half of an axis that it moves.</param>
/// <param name="Vector2Axis">The part of a direction that it moves.</param>
public readonly record struct InputKeyStateMachineActionInfo(int ActionId, InputDirection Direction, Vector2Axis Vector2Axis);
