/*
 * Reusable bundle of tween settings for Tween.SetAs. Loops starts at 1 and AutoKill at true; Curve
 * and Target may be null.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Motween;

public sealed class TweenParams { public float Delay; public EaseKind Ease; public KeyframeCurve? Curve; public int Loops = 1; public LoopKind LoopKind; public bool Relative, AutoKill = true, Unscaled; public UpdateKind Update; public object? Target; }
