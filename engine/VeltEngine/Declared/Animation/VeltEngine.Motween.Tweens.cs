/*
 * Creates tweens from a getter, a setter, an end value and a duration, and offers bulk kill and
 * manual stepping.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Motween;

public static class Tweens
{
    public static EaseKind DefaultEase { get; set; }
    public static Tween<T> To<T>(Func<T> get, Action<T> set, T end, float duration) => throw null!;   // float, Vector2, Vector3, Vector4, Color
    /// <summary>
    /// The end is given as Euler angles, although the getter and setter exchange quaternions.
    /// </summary>
    public static Tween<Quaternion> Rotate(Func<Quaternion> get, Action<Quaternion> set, Vector3 eulerEnd, float duration) => throw null!;
    public static int Kill(object target) => throw null!;
    public static void ManualUpdate(float dt, float unscaledDt) => throw null!;
}
