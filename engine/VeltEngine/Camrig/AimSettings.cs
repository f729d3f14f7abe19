namespace VeltEngine.Camrig;

/// <param name="Screen">Where the target belongs, from the left and from the top.</param>
/// <param name="Dead">Inside nothing turns.</param>
/// <param name="Soft">The target never leaves it.</param>
readonly record struct AimSettings(Vector2 Screen, Vector2 Dead, Vector2 Soft, Vector2 Damping)
{
    public static AimSettings Lerp(in AimSettings a, in AimSettings b, float t) => new(
        a.Screen + (b.Screen - a.Screen) * t, a.Dead + (b.Dead - a.Dead) * t, a.Soft + (b.Soft - a.Soft) * t, a.Damping + (b.Damping - a.Damping) * t);
}
