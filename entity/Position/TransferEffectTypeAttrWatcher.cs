/*
 * Marks entities other than the player with a client buff by their transfer type. The common leave
 * value adds the leave buff; each other value removes it, and the common enter value then adds the
 * enter buff. Creation takes the same path as a change, so a value present from the start counts
 * too.
 */
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows how others go to another place and come from there.</summary>
public sealed class TransferEffectTypeAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrLocalType.ETransferEffectType)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (Host.IsPlayer)
            return;
        var (type, shows) = ((TransferAttrType)Host.GetAttr<int>(EAttrLocalType.ETransferEffectType), ZGlobalMgr<Global>.Instance);
        if (type == TransferAttrType.TransferAttrTypeCommonLeave)
        {
            ZEntityHelper.AddClientBuff(Host, shows.ModelTransferLeaveCfg.Key);
            return;
        }
        ZEntityHelper.DeleteClientBuff(Host, shows.ModelTransferLeaveCfg.Key);
        if (type == TransferAttrType.TransferAttrTypeCommonEnter)
            ZEntityHelper.AddClientBuff(Host, shows.ModelTransferInCfg.Key);
    }
}
