/*
 * Stops the show of this buff on the host by passing AllStages as the stage; the data is not read.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Ends all stages of the buff's show.</summary>
public sealed class StopAllBaseEffectProcess : BuffEffectProcess
{
    public override void Recycle() => ZObjectPool<StopAllBaseEffectProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        if (Buff is { } buff)
            Host.Buff?.StopBuffStage(buff.BuffBaseId, buffUuid_, ZBuffShow.AllStages);
    }
}
