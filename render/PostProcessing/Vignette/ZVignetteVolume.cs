namespace Halvor.Rendering;

/// <summary>Tints the top and the bottom of the picture by where the sun is, and paints its sides.</summary>
public sealed class ZVignetteVolume : VolumeComponent, IVolumeComponent
{
    static readonly Color violet = new(0.13295f, 0, 1), blue = new(0, 0.16026f, 0.2f);

    public BoolParameter Enabled = new(true, true);
    /// <summary>How far the tints turn, by the angle to the sun. Without keys they turn evenly.</summary>
    public KeyframeCurveParameter rotateCurve = new(new([]));
    public Vector2Parameter topRange = new(new Vector2(0, 1)), bottomRange = new(new Vector2(0, 1));
    public ClampedFloatParameter topWrap = new(0.345f, 0, 0.5f), bottomWrap = new(0.345f, 0, 0.5f), topCrossParam = new(1.3f, 0, 10), bottomCrossParam = new(1.3f, 0, 10),
        crossTime = new(0.3f, 0, 1), rotateRange = new(0.1f, 0, 0.5f), topRotateSensitivity = new(1, 0, 1), topScreenBlendToMulti = new(0, 0, 1),
        bottomRotateSensitivity = new(1, 0, 1), bottomMultiToScreenBlend = new(0, 0, 1), centerSmooth = new(0.5f, 0, 1), centerRange = new(0.3f, 0, 1);
    public ColorParameter topFrontColor = new(violet, true), topBackColor = new(blue, true), bottomFrontColor = new(violet, true), bottomBackColor = new(blue, true);
    public ClampedFloatParameter leftScreenRimRange = new(0, -1, 1), rightScreenRimRange = new(0, -1, 1);
    public ColorParameter screenRimColor = new(Color.Black, true);

    public bool IsActive() => Enabled.Overridden;
}
