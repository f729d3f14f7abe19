/*
 * Publishes one HUD tip for each attribute in the buff's data whose id has a row in the fight
 * attribute table; ids without a row are skipped.
 */
using DAraz.Pool;
using Halvor;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tells the player what a buff gives or takes.</summary>
public sealed class BuffHudEffectProcess : BuffEffectProcess
{
    public override void Recycle() => ZObjectPool<BuffHudEffectProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        // The caster must still be found, even when the host is the player. After that it is
        // enough that one of the two is the player.
        if (ZEntityMgr.Instance.GetEntity(Buff?.FireUuid ?? 0) is not { } caster || !Host.IsPlayer && !caster.IsPlayer)
            return;
        var effect = Read<BuffAttrEffect>(data);
        // A gain takes AttrIcon[0] and a loss AttrIcon[1].
        foreach (var shown in effect.AttrShowInfo)
            if (FightAttrTableBase.Rows.TryGetValue(shown.Id, out var row))
                GlobalBroker.GetPublisher<OnHudBuffTipsEvent>().Publish(new(Host, new(shown.IsGain, false, row.AttrIcon[shown.IsGain ? 0 : 1],
                    OnHudBuffTipsData.TextOf(shown.IsGain, row.OfficialName))));
        effect.Recycle();
    }
}
