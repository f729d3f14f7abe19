/*
 * Sorts the targets in the data into three lists, for ids, places and delays, and hands them to
 * the host's buff show in one PlayBuff call. Stop ends that show.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Hits that take their time to arrive, each at a target of its own.</summary>
public sealed class DelayHitEffectProcess : BuffEffectProcess
{
    public override void Recycle() => ZObjectPool<DelayHitEffectProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        if (Buff is not { } buff)
            return;
        var info = Read<DelayHitInfo>(data);
        // The same index means the same target in all three lists, so they must be filled
        // together.
        var (targets, places, times) = (ZList<long>.Rent(), ZList<Vector3>.Rent(), ZList<float>.Rent());
        foreach (var target in info.TargetInfos)
        {
            targets.Add(target.TargetUuid);
            places.Add(target.HitPos);
            times.Add(target.DelayTime);
        }
        if (targets.Count > 0)
        {
            // The play time goes in after the last delay, which makes this list one longer than
            // the others: two targets give three times.
            times.Add(info.PlayTime);
            Host.Buff?.PlayBuff(buff.BuffBaseId, buffUuid_, info.EffectId, buff.FireUuid, buff.PartId,
                new() { CustomParamLongList = targets, CustomParamFloatList = times, CustomParamVector3List = places });
        }
        // What was rented here goes back here, also when there was no target to show.
        targets.Recycle();
        places.Recycle();
        times.Recycle();
        info.Recycle();
    }

    protected override void Stop() => StopShow();
}
