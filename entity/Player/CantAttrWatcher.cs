/*
 * Has ZIgnoreMgr work out the ignored input anew whenever one of the listed attributes changes,
 * and once at creation for those already set. The values are not read here.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Takes from the player the keys for what the server or a buff forbids.</summary>
public sealed class CantAttrWatcher : ZEntityAttrWatcher
{
    /// <summary>
    /// The cast gives the list a type, without which Select could not be called on it.
    /// </summary>
    static readonly uint[] sCheckAttrIndex_ = [.. ((EAttrType[])
    [
        EAttrType.AttrCantTurn, EAttrType.AttrCantJump, EAttrType.AttrCantNormalAttack, EAttrType.AttrCantSkill, EAttrType.AttrCantMove,
        EAttrType.AttrCantRush, EAttrType.AttrCantJumpInput, EAttrType.AttrCantNormalAttackInput, EAttrType.AttrCantSkillInput,
        EAttrType.AttrCantMoveInput, EAttrType.AttrCantRushInput,
    ]).Select(ZAttrCreator.ToIndex)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => ZIgnoreMgr.Instance.UpdateInputAttrIgnore();
}
