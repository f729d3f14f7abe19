/*
 * Holds the lens values of a camera with their defaults, and mixes two lenses for a blend.
 */
namespace VeltEngine.Camrig;

[Serializable]
public struct LensSettings
{
    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView;
    public float OrthographicSize, NearClipPlane, FarClipPlane;
    /// <summary>Tilt about the line of sight, in degrees.</summary>
    public float Dutch;
    public RigLensMode ModeOverride;
    public GateFitMode GateFit;
    public float FocusDistance;

    /// <summary>
    /// A lens made with default has a field of view and clip planes of 0, so new lenses start from
    /// here.
    /// </summary>
    public static LensSettings Default => new() { FieldOfView = 47, OrthographicSize = 10, NearClipPlane = 0.1f, FarClipPlane = 2000 };

    public static LensSettings Lerp(in LensSettings a, in LensSettings b, float t)
    {
        // Copies a whole lens first, so the modes, which cannot be mixed, jump from a to b at the
        // half. The numbers are then overwritten one by one: at t 0.25, views of 40 and 60 give
        // 45. A new number needs its own line below, or it jumps too.
        var lens = t < 0.5f ? a : b;
        lens.FieldOfView = Mathf.Lerp(a.FieldOfView, b.FieldOfView, t);
        lens.OrthographicSize = Mathf.Lerp(a.OrthographicSize, b.OrthographicSize, t);
        lens.NearClipPlane = Mathf.Lerp(a.NearClipPlane, b.NearClipPlane, t);
        lens.FarClipPlane = Mathf.Lerp(a.FarClipPlane, b.FarClipPlane, t);
        lens.Dutch = Mathf.Lerp(a.Dutch, b.Dutch, t);
        lens.FocusDistance = Mathf.Lerp(a.FocusDistance, b.FocusDistance, t);
        return lens;
    }
}
