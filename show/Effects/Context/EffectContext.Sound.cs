/*
 * Keeps the sound of an effect in a pooled part that is rented when SoundData is first read, so a
 * silent effect needs none.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

partial class EffectContext
{
    /// <summary>What one hears with it.</summary>
    public sealed class SoundDataComp : IObjPooled
    {
        public string? SoundFx, SoundFxTag;
        public bool SoundFxLoop;
        public float SoundFxFade = 0.2f;

        public void OnRent() { }
        /// <summary>
        /// The fade goes back to 0.2, the value a new part has.
        /// </summary>
        public void OnRecycle() => (SoundFx, SoundFxTag, SoundFxLoop, SoundFxFade) = (null, null, false, 0.2f);
        public void Recycle() => ZObjectPool<SoundDataComp>.Shared.Recycle(this);
    }

    /// <summary>There from its first use on.</summary>
    public SoundDataComp SoundData => soundDataComp_ ??= Take<SoundDataComp>();
}
