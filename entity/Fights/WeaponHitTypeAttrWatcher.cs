/*
 * Sets EWeaponHitType from the entity's own hit type if that is above zero, and otherwise from the
 * BasicHitTag of its profession's row. If neither can be had, the attribute keeps its last value.
 */
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What the entity strikes with, as one sees and hears it.</summary>
public sealed class WeaponHitTypeAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrProfessionHitType)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    public override void OnAttrChanged()
    {
        if (Host.GetAttr<int>(EAttrType.AttrProfessionHitType) is > 0 and var type)
            Host.SetAttr(EAttrLocalType.EWeaponHitType, type);
        else if (Host.GetAttr<int>(EAttrType.AttrProfessionId) is > 0 and var profession && ProfessionTableBase.Rows.TryGetValue(profession, out var row))
            Host.SetAttr(EAttrLocalType.EWeaponHitType, row.BasicHitTag);
    }
}
