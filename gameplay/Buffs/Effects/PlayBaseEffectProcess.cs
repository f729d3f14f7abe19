using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Plays a stage of the buff's show.</summary>
public sealed class PlayBaseEffectProcess : BuffEffectProcess
{
    public override void Recycle() => ZObjectPool<PlayBaseEffectProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        if (Buff is not { } buff)
            return;
        var effect = new BuffEffectLogicPlayEffect();
        effect.MergeFrom(data);
        // What comes from the scene comes from nobody.
        var isOfScene = buff.FightSource is >= EFightSource.EFightSourceScene and < EFightSource.EFightSourceOther;
        Host.Buff?.PlayBuff(buff.BuffBaseId, buffUuid_, effect.EffectId, isOfScene ? 0 : buff.FireUuid, buff.PartId);
    }

    protected override void Stop() => StopShow();
}
