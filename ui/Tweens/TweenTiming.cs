namespace Orvex.ZUi;

/// <summary>What all tweens of one target have in common.</summary>
/// <param name="TimeScale">The duration is multiplied by it.</param>
/// <param name="Relative">End values count from where the tween starts.</param>
public readonly record struct TweenTiming(float Duration, float TimeScale, float Delay, int Loops, LoopKind LoopType, bool Relative);
