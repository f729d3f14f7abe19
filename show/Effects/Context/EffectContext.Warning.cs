/*
 * Keeps the look of a warning area in a pooled part, rented when WarningData is first read or when
 * the context becomes of type Warning.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

partial class EffectContext
{
    /// <summary>For areas that show where a blow will fall.</summary>
    public sealed class WarningDataComp : IObjPooled
    {
        public float WarningPercent, WarningAlpha;
        public Color WarningOverlayColor;
        public WarningEffectData? WarningEffectData;

        WarningDataComp() => OnRecycle();

        public void OnRent() { }
        /// <summary>
        /// The default overlay is a yellow of about (1, 0.92, 0.016). The constructor calls this
        /// too, so new and reused parts agree.
        /// </summary>
        public void OnRecycle() => (WarningPercent, WarningAlpha, WarningOverlayColor, WarningEffectData) = (0, 0, new Color(1, 235 / 255f, 4 / 255f), null);
        public void Recycle() => ZObjectPool<WarningDataComp>.Shared.Recycle(this);
    }

    /// <summary>There from its first use on.</summary>
    public WarningDataComp WarningData => warningDataComp_ ??= Take<WarningDataComp>();
}
