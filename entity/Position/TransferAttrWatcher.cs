/*
 * For characters other than the player, moves the entity straight to its server position on two
 * kinds of arrival and copies the transfer type to a local attribute. This happens on creation as
 * on change.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Others who arrive by a transfer stand there at once.</summary>
public sealed class TransferAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrTransferType)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (Host.IsPlayer)
            return;
        var type = (TransferAttrType)Host.GetAttr<int>(EAttrType.AttrTransferType);
        if (type is TransferAttrType.TransferAttrTypeCommonEnter or TransferAttrType.TransferAttrTypePassLineEnter)
            ZWorld.Instance.ForceSyncEntPosAndRot(Host, Host.GetAttrPos(), false, true);
        // Set for all types, not just the two above, and after the move, so that whoever reacts
        // finds the entity in place.
        Host.SetAttr(EAttrLocalType.ETransferEffectType, (int)type);
    }
}
