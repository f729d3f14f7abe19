namespace Orvex.ZGame;

/// <summary>A place that the player has yet to break. Within the outer circle insight leads there; within the inner one he is told to look around.</summary>
readonly record struct PivotCheckData(float InnerRadius, float OuterRadius, Vector3 Position);
