using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A block of material values for one use; it is empty when it is rented.</summary>
public sealed class ZMaterialPropertyBlock : IObjPooled
{
    static readonly ZObjectPool<ZMaterialPropertyBlock> pool_ = new(() => new ZMaterialPropertyBlock(), 0, 0);

    ZMaterialPropertyBlock() { }

    public MaterialPropertyBlock Mpb { get; } = new();

    public static ZMaterialPropertyBlock Rent() => pool_.Rent();
    public static void Return(ref ZMaterialPropertyBlock? value) => pool_.Return(ref value);

    public void Clear() => Mpb.Clear();
    public void OnRent() { }
    public void OnRecycle() => Clear();
    public void Recycle() => pool_.Recycle(this);
}
