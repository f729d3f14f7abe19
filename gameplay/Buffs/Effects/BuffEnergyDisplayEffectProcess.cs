/*
 * Tells Lua which icon and layer to show for a buff of the player, and sends layer 0 when the buff
 * ends.
 */
using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

/// <summary>An icon of the player's profession that grows with a buff.</summary>
public sealed class BuffEnergyDisplayEffectProcess : BuffEffectProcess
{
    const string Event = "ProfessionBuffChange";

    /// <summary>
    /// What was last sent, used to skip repeats and to name the buff at its end.
    /// </summary>
    int buffBaseId_, buffResIconId_, buffLayer_;

    public override void Recycle() => ZObjectPool<BuffEnergyDisplayEffectProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        if (!Host.IsPlayer || Buff is not { } buff)
            return;
        var display = new BuffEnergyDisplayInfo();
        display.MergeFrom(data);
        // Layer 2 to 3 is sent; another 3 with the same icon is not.
        if (display.EffectId == buffResIconId_ && buff.Layer == buffLayer_)
            return;
        (buffBaseId_, buffResIconId_, buffLayer_) = (buff.BuffBaseId, display.EffectId, buff.Layer);
        CallLuaBridge.DispatchEvent(Event, buffBaseId_, buffResIconId_, buffLayer_);
    }

    protected override void Stop()
    {
        if (Host.IsPlayer)
            CallLuaBridge.DispatchEvent(Event, buffBaseId_, buffResIconId_, 0);
        // Otherwise the next user of this pooled object could take its first display for a repeat.
        buffBaseId_ = buffResIconId_ = buffLayer_ = 0;
    }
}
