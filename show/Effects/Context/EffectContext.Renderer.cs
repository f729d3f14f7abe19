/*
 * Holds how an effect is drawn: its grade limit, alpha, dissolution, layer mask, colours and
 * change state. The values lie in a pooled part which the context takes in OnRent and gives back
 * in OnRecycle, and the properties forward to it. MaxLod alone works out its answer, from the kind
 * of effect, the stored grade and the culling flag.
 */
using DAraz.Pool;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZEffect;
using VeltEngine;

namespace Orvex.ZGame;

partial class EffectContext
{
    /// <summary>How much of it shows, and in which colours.</summary>
    public sealed class RendererDataComp : IObjPooled
    {
        public EEffectLod MaxLod;
        public bool IgnoreCullingLimit, NeedResetRenderer;
        public float Alpha, DissolutionValue;
        public uint RenderLayerMask;
        public Color DissolutionColor, SelectColor;
        public EEffectChangeState EffectChangeState;

        /// <summary>
        /// Runs the reset so that a new part starts with the same values as a reused one; bare
        /// field defaults would leave Alpha at 0, and so on.
        /// </summary>
        RendererDataComp() => OnRecycle();

        public void OnRent() { }

        public void OnRecycle()
        {
            (MaxLod, IgnoreCullingLimit, NeedResetRenderer, Alpha, DissolutionValue) = (EEffectLod.EVeryHigh, false, false, 1, 0);
            (RenderLayerMask, DissolutionColor, SelectColor, EffectChangeState) = (ZRenderingLayerUtils.RENDERING_LAYER_MASK_DEFAULT, Color.White, Color.White, EEffectChangeState.EDefault);
        }

        public void Recycle() => ZObjectPool<RendererDataComp>.Shared.Recycle(this);
    }

    /// <summary>Grades above it are never shown. The relation to the player decides it for common effects alone.</summary>
    public EEffectLod MaxLod
    {
        // Effects that are not common ignore the stored grade and get HighestLod. For common ones
        // a stored ECulling becomes EVeryLow when IgnoreCullingLimit is set, so they still show at
        // the lowest cost; without the flag ECulling stays, and other grades pass unchanged.
        get => LodType != EEffectLodType.ECommon ? HighestLod
            : rendererDataComp_!.MaxLod == EEffectLod.ECulling && rendererDataComp_.IgnoreCullingLimit ? EEffectLod.EVeryLow
            : rendererDataComp_.MaxLod;
        // Stores the raw grade; reading the property back may give another one.
        set => rendererDataComp_!.MaxLod = value;
    }

    /// <summary>The highest that this kind of machine shows.</summary>
    internal static EEffectLod HighestLod => QualityGradeSetting.CurrentPlatform == EQualityPlatform.Standalone ? EEffectLod.EVeryHigh : EEffectLod.EHigh;

    /// <summary>
    /// Has no getter, because it takes effect only through MaxLod.
    /// </summary>
    public bool IgnoreCullingLimit { set => rendererDataComp_!.IgnoreCullingLimit = value; }
    public float Alpha { get => rendererDataComp_!.Alpha; set => rendererDataComp_!.Alpha = value; }
    public uint RenderLayerMask { get => rendererDataComp_!.RenderLayerMask; set => rendererDataComp_!.RenderLayerMask = value; }
    public float DissolutionValue { get => rendererDataComp_!.DissolutionValue; set => rendererDataComp_!.DissolutionValue = value; }
    public Color DissolutionColor { get => rendererDataComp_!.DissolutionColor; set => rendererDataComp_!.DissolutionColor = value; }
    public Color SelectColor { get => rendererDataComp_!.SelectColor; set => rendererDataComp_!.SelectColor = value; }
    public bool NeedResetRenderer { get => rendererDataComp_!.NeedResetRenderer; set => rendererDataComp_!.NeedResetRenderer = value; }
    public EEffectChangeState EffectChangeState { get => rendererDataComp_!.EffectChangeState; set => rendererDataComp_!.EffectChangeState = value; }
}
