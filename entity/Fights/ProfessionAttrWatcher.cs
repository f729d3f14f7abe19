/*
 * Passes changes of profession and weapon to WeaponComp. setWeaponAttr runs on creation and after
 * a change, compares both ids with the remembered ones and stores them last. For a PlayerEnt the
 * talent is written first, since ChangeProfession takes its id.
 */
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What a character fights as, and with which weapon.</summary>
public sealed class ProfessionAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrProfessionId), ZAttrCreator.ToIndex(EAttrLocalType.EWeaponId)];

    /// <summary>
    /// The ids last handled. They start at 0 and return to it on destruction, so the next nonzero
    /// profession counts as a change.
    /// </summary>
    int professionId_, weaponId_;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => setWeaponAttr();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        (professionId_, weaponId_) = (0, 0);
    }

    public override void OnAttrChanged() => setWeaponAttr();

    void setWeaponAttr()
    {
        var talentId = Host is PlayerEnt ? SetTalent() : 0;
        var (professionId, weaponId) = (Host.GetAttr<int>(EAttrType.AttrProfessionId), Host.GetAttr<int>(EAttrLocalType.EWeaponId));
        // A new profession goes first and covers the weapon: from profession 1 with weapon 10 to 2
        // with 20, only ChangeProfession is called.
        if (professionId != professionId_)
            Host.GetComponent<WeaponComp>()?.ChangeProfession(professionId, talentId);
        else
        {
            if (weaponId != weaponId_)
                Host.GetComponent<WeaponComp>()?.ChangeWeapon(weaponId);
            // Holds also when the weapon was 0 before, so each such run cancels the indicator
            // again.
            if (weaponId == 0 && Host.IsPlayer)
            {
                ZIndicatorMgr.Instance.TryCancelIndicator(true, true);
                // Nobody fights by himself with bare hands.
                if (Host.GetAttr<bool>(EAttrLocalType.EAutoBattleSwitch))
                    ZSettingUtility.SetSettingValueBool((int)EnumSettingID.AutoBattle, false);
                Host.SetAttr(EAttrLocalType.EAutoBattleSwitch, false);
            }
        }
        (professionId_, weaponId_) = (professionId, weaponId);
    }

    int SetTalent()
    {
        using var writer = Host.PureComponents.Write<PlayerTalentComponent>();
        // The assignment yields the id, so it is stored and returned in one step.
        return writer.Value.TalentID = ZBattleUtils.BuildTalentId(Host, Host.PureComponents.Get<PlayerTalentInfoComponent>().ProfessionTalents);
    }
}
