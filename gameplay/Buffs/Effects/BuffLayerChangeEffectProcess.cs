/*
 * Copies the layer from the data into the buff and reports the buff as changed; without a buff
 * nothing happens.
 */
using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

public sealed class BuffLayerChangeEffectProcess : BuffEffectProcess
{
    public override void Recycle() => ZObjectPool<BuffLayerChangeEffectProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        if (Buff is not { } buff)
            return;
        var change = new BuffLayerChange();
        change.MergeFrom(data);
        buff.Layer = change.Layer;
        // Comes after the new layer is set, so that whoever hears of the change reads the new
        // number.
        buffComp_.SetBuffChanged(buff);
    }
}
