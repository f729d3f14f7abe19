/*
 * Holds eight curves whose textures ZColorGradingRenderPass binds while a scene is played.
 */
namespace Halvor.Rendering;

/// <summary>Curves from old to new brightness, hue and saturation.</summary>
public sealed class ZColorCurvesVolume : VolumeComponent, IVolumeComponent
{
    public CurveParameter master = Straight(), red = Straight(), green = Straight(), blue = Straight();
    public CurveParameter hueVsHue = Flat(loop: true), hueVsSat = Flat(loop: true), satVsSat = Flat(loop: false), lumVsSat = Flat(loop: false);

    public bool IsActive() => true;

    /// <summary>
    /// Two keys of slope 1, from (0, 0) to (1, 1), give back what comes in: 0.25 stays 0.25.
    /// </summary>
    static CurveParameter Straight() => new(new TextureCurve(
        new KeyframeCurve(new Keyframe { InTangent = 1, OutTangent = 1 }, new Keyframe { Time = 1, Value = 1, InTangent = 1, OutTangent = 1 }), 0, false, new Vector2(0, 1)));

    /// <summary>
    /// Without keys the curve has only its resting height of 0.5; the hue curves loop because hue 1
    /// meets hue 0.
    /// </summary>
    static CurveParameter Flat(bool loop) => new(new TextureCurve(new KeyframeCurve([]), 0.5f, loop, new Vector2(0, 1)));
}
