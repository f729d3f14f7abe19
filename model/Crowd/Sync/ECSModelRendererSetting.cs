/*
 * Carries changes to a render filter, where null means not set.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>What is not set stays.</summary>
public struct ECSModelRendererSetting
{
    public int? layer;
    public uint? renderingLayerMask;
    public ShadowCasting? shadowCastMode;
    public MotionVectorMode? motionMode;

    /// <summary>
    /// Zero counts as set: a layer of 0 replaces a filter's 5, while null leaves the 5.
    /// </summary>
    public readonly RenderFilter ApplyTo(RenderFilter filter) => filter with
    {
        Layer = layer ?? filter.Layer,
        RenderingLayerMask = renderingLayerMask ?? filter.RenderingLayerMask,
        Shadows = shadowCastMode ?? filter.Shadows,
        Motion = motionMode ?? filter.Motion,
    };
}
