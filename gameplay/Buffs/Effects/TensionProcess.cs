/*
 * Ties the player to the host if the host is a player or the data names the player as target; Stop
 * unties him.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Ties the player to the one who has the buff.</summary>
public sealed class TensionProcess : BuffEffectProcess
{
    public override void Recycle() => ZObjectPool<TensionProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        var tension = Read<BuffEffectLogicTension>(data);
        // There is one tie for each host, and the first stays: a second buff of the same host adds
        // nothing.
        if (Player is { } player && (Host.IsPlayer || tension.TargetUuid == player.Uuid) && !player.ContainTensionData(Host.Uuid))
            player.AddTensionData(Host.Uuid, buffUuid_, tension);
        tension.Recycle();
    }

    protected override void Stop()
    {
        // The tie may come from another buff of this host, which must not lose it when this one
        // stops.
        if (Player is { } player && player.GetTensionDatas()?.TryGetValue(Host.Uuid, out var tie) == true && tie.BuffUuid == buffUuid_)
            player.RemoveTensionData(Host.Uuid);
    }
}
