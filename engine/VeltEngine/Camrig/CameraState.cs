/*
 * Carries a camera's pose and lens through its stages and on to the brain. The raw values and the
 * corrections laid over them are kept apart, and FinalPosition and FinalOrientation join them for
 * readers. Lerp mixes two states into one for a blend.
 */
namespace VeltEngine.Camrig;

/// <summary>Where a camera stands, where it looks and through what lens.</summary>
public struct CameraState
{
    public Vector3 RawPosition, PositionCorrection, ReferenceLookAt, ReferenceUp;
    public Quaternion RawOrientation, OrientationCorrection;
    public LensSettings Lens;
    public bool HasLookAt;

    public static CameraState Default => new()
    {
        ReferenceUp = Vector3.Up, RawOrientation = Quaternion.Identity, OrientationCorrection = Quaternion.Identity, Lens = LensSettings.Default,
    };

    public readonly Vector3 FinalPosition => RawPosition + PositionCorrection;

    public readonly Quaternion FinalOrientation
    {
        get
        {
            // Correction and roll are multiplied on the right, so both turn about the camera's own
            // axes, the roll last.
            var turned = RawOrientation * OrientationCorrection;
            return Lens.Dutch == 0 ? turned : turned * Quaternion.AngleAxis(Lens.Dutch, Vector3.Forward);
        }
    }

    /// <param name="hint">With a hint the way leads round the point that both look at.</param>
    public static CameraState Lerp(in CameraState a, in CameraState b, float t, RigBlendHint hint)
    {
        if (t <= 0)
            return a;
        if (t >= 1)
            return b;
        // Between the ends the corrections are folded into the raw values, so the new state has
        // none; otherwise they would count twice.
        var state = new CameraState
        {
            ReferenceLookAt = Vector3.Lerp(a.ReferenceLookAt, b.ReferenceLookAt, t),
            ReferenceUp = Vector3.Lerp(a.ReferenceUp, b.ReferenceUp, t),
            RawOrientation = Quaternion.Slerp(a.RawOrientation * a.OrientationCorrection, b.RawOrientation * b.OrientationCorrection, t),
            OrientationCorrection = Quaternion.Identity,
            Lens = LensSettings.Lerp(a.Lens, b.Lens, t),
            HasLookAt = a.HasLookAt && b.HasLookAt,
        };
        // The offsets from the two look-at points are turned into each other, which leads round
        // the target. If either side lacks a look-at, the way is straight.
        state.RawPosition = hint == RigBlendHint.SphericalPosition && state.HasLookAt
            ? state.ReferenceLookAt + Vector3.Slerp(a.FinalPosition - a.ReferenceLookAt, b.FinalPosition - b.ReferenceLookAt, t)
            : Vector3.Lerp(a.FinalPosition, b.FinalPosition, t);
        return state;
    }
}
