/*
 * Turns decibels into amplitude factors: -20 gives 0.1, -96 exactly 0.
 */
namespace Sonvex;

static class Decibels
{
    const float Silence = -96;

    public static float ToFactor(float decibels) => decibels <= Silence ? 0 : MathF.Pow(10, decibels / 20);
}
