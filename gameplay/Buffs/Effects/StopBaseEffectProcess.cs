/*
 * Reads an effect id from the data and stops the stage with that id in this buff's show on the
 * host, if there are both a buff and a show.
 */
using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Ends a stage of the buff's show.</summary>
public sealed class StopBaseEffectProcess : BuffEffectProcess
{
    public override void Recycle() => ZObjectPool<StopBaseEffectProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        var effect = new BuffEffectLogicStopEffect();
        effect.MergeFrom(data);
        if (Buff is { } buff)
            Host.Buff?.StopBuffStage(buff.BuffBaseId, buffUuid_, effect.EffectId);
    }
}
