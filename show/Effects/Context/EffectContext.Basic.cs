/*
 * Keeps the basic values of an effect in a pooled record and offers them as properties of the
 * context. The record gets a new number when rented and its defaults when recycled. Once the
 * record is gone Uid still answers with 0, while the other properties need it and throw.
 */
using DAraz.Pool;
using Orvex.Utility;
using Orvex.ZEffect;

namespace Orvex.ZGame;

partial class EffectContext
{
    /// <summary>Who it is, how fast it plays and how much it matters.</summary>
    public sealed class BasicDataComp : IObjPooled
    {
        public long Uid;
        public uint Addr;
        public int Layer;
        public float Speed, SpeedScale;
        public bool IsVisible, IsFreeze, IsImportant;
        public EEffectLodType LodType;

        /// <summary>
        /// Runs the same reset as recycling, so a new record and a reused one start with equal
        /// values.
        /// </summary>
        BasicDataComp() => OnRecycle();

        public void OnRent() => Uid = ZEffectManager.Instance.GenEffectUuid();

        public void OnRecycle()
        {
            (Uid, Addr, Layer, Speed, SpeedScale) = (0, 0, ZLayerUtils.LAYER_FX, 1, 1);
            (IsVisible, IsFreeze, IsImportant, LodType) = (true, false, false, EEffectLodType.ECommon);
        }

        public void Recycle() => ZObjectPool<BasicDataComp>.Shared.Recycle(this);
    }

    /// <summary>0 once it was given back.</summary>
    public long Uid => basicDataComp_?.Uid ?? 0;
    public uint Addr { get => basicDataComp_!.Addr; set => basicDataComp_!.Addr = value; }
    public uint DebugAddr => Addr;
    public int Layer { get => basicDataComp_!.Layer; set => basicDataComp_!.Layer = value; }

    /// <summary>Reads as what it comes to: with its scale, and 0 while frozen.</summary>
    public float Speed { get => basicDataComp_!.Speed * SpeedScale; set => basicDataComp_!.Speed = value; }
    /// <inheritdoc cref="Speed"/>
    public float SpeedScale { get => IsFreeze ? 0 : basicDataComp_!.SpeedScale; set => basicDataComp_!.SpeedScale = value; }
    /// <summary>
    /// Changes no stored speed, only what is read. A speed of 2 with a scale of 0.5 reads as 1, as
    /// 0 while frozen, and as 1 again afterwards.
    /// </summary>
    public bool IsFreeze { get => basicDataComp_!.IsFreeze; set => basicDataComp_!.IsFreeze = value; }
    public bool IsVisible { get => basicDataComp_!.IsVisible; set => basicDataComp_!.IsVisible = value; }
    /// <summary>
    /// The asset can make an effect important by itself; setting false here does not take that
    /// away.
    /// </summary>
    public bool IsImportant { get => basicDataComp_!.IsImportant || AssetConfigData.Important; set => basicDataComp_!.IsImportant = value; }
    public EEffectLodType LodType { get => basicDataComp_!.LodType; set => basicDataComp_!.LodType = value; }
}
