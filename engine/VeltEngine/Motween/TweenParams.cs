/*
 * Holds tween settings as plain fields without checking them; the initial values match those a new
 * Tween starts with.
 */
namespace VeltEngine.Motween;

/// <summary>Settings that several tweens share.</summary>
public sealed class TweenParams
{
    public float Delay;
    public EaseKind Ease;
    public KeyframeCurve? Curve;
    public int Loops = 1;
    public LoopKind LoopKind;
    public bool Relative, AutoKill = true, Unscaled;
    public UpdateKind Update;
    public object? Target;
}
