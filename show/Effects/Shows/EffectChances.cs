/*
 * Varies scales and angles at random; a chance near 0 changes nothing.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lets no two effects look alike.</summary>
static class EffectChances
{
    /// <summary>
    /// One factor serves the three axes, keeping proportions: 0.2 gives 0.8 to 1.2.
    /// </summary>
    public static Vector3 Scale(Vector3 scale, float chance) => Mathf.Approximately(chance, 0) ? scale : scale * (1 + EngineRandom.Range(-1f, 1f) * Mathf.Clamp01(chance));

    public static Vector3 Turn(Vector3 angles, Vector3 chance) => angles + new Vector3(Of(chance.X), Of(chance.Y), Of(chance.Z));

    static float Of(float chance) => Mathf.Approximately(chance, 0) ? 0 : EngineRandom.Range(-MathF.Abs(chance), MathF.Abs(chance));
}
