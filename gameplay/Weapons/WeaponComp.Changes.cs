/*
 * Switches profession, weapon and skin by writing attributes to the host and its model.
 * ChangeProfession leads into ChangeWeapon and that into ChangeWeaponSkin, which ends in
 * setWeaponModelAttr with whatever CurWeaponData then picks. AddWeaponDataChanged and
 * RemoveWeaponChangedData keep the overlays, which outrank a skin. Where the profession has no row
 * or there is no weapon, noWeapon strips the model instead.
 */
using DAraz;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

// Another profession, weapon or skin, and what shows lay over them.
partial class WeaponComp
{
    const int Original = 1;

    public void ChangeProfession(int professionId, int talentID)
    {
        if (!ProfessionTableBase.Rows.TryGetValue(professionId, out var profession, false))
        {
            noWeapon();
            return;
        }
        // Overlays and skin data come from the former profession; kept, they would still win in
        // CurWeaponData.
        DropWeaponData();
        var weaponId = WeaponId;
        // This has to come before the player's branch: noWeapon sets the dodge window to zero, and
        // the branch then fills it from the profession.
        if (weaponId == 0)
            noWeapon();
        if (Host.IsPlayer)
        {
            CallLuaBridge.DispatchEvent("OnPorfessionChange", professionId);
            Host.Skill?.OnProfessionChanged(professionId);
            Host.GetComponent<TargetComp>()?.OnPrfessionChange(professionId, talentID);
            Host.GetComponent<AIComp>()?.OnProfessionChanged(professionId);
            ZIndicatorMgr.Instance.TryCancelIndicator(true, true);
            // A window takes a start and an end, so a row with fewer than two numbers gives 0 to
            // 0.
            var isWindow = profession.DodgeStartTime.Length >= 2;
            SetDodgeWindow(isWindow ? profession.DodgeStartTime[0] : 0, isWindow ? profession.DodgeStartTime[1] : 0);
        }
        if (weaponId == 0)
            return;
        ChangeWeapon(weaponId);
        // Breaks off a running skill whose row forbids changing weapons. A skill without a row
        // goes on.
        if (Host.IsPlayer && Host.GetLocalAttrState() == (int)EActorState.ActorStateSkill
            && SkillTableBase.Rows.TryGetValue(Host.GetSkillId(), out var skill, false) && !skill.ChangeWpInSkill)
            Host.CtrlComp?.ForceSwitchState(EActorState.ActorStateDefault);
    }

    public void ChangeWeapon(int weaponId)
    {
        if (weaponId == 0)
        {
            noWeapon();
            return;
        }
        Host.Model?.SetAttrModelWeaponId(weaponId);
        ChangeWeaponSkin(Host.GetAttr<int>(EAttrType.AttrProfessionSkinId));
    }

    public void ChangeWeaponSkin(int skinId)
    {
        if (Host.Model != null)
            Host.SetAttr(EAttrModelType.EModelWeaponSkinId, skinId);
        // Skin 0 forgets the skin data and still refreshes the model. A skin that TakeSkin refuses
        // leaves the former data and mounts in place, though its id has been written by then.
        if (skinId == 0)
            curSkinWeaponData_ = null;
        else if (Profession == 0 || WeaponId == 0 || !TakeSkin(skinId))
            return;
        setWeaponModelAttr(CurWeaponData);
    }

    /// <returns>null for another weapon than the one carried</returns>
    public WeaponOriginData? CopyWeaponControlData(int weaponId)
    {
        if (weaponId == Profession)
            return CurWeaponData?.Copy();
        ZDebug.LogError("[CopyWeaponControlData]武器Id与当前装载的武器Id不匹配，curWeaponId={0}, weaponId={1}", Profession, weaponId);
        return null;
    }

    public void AddWeaponDataChanged(int weaponId, WeaponOriginData data)
    {
        if (weaponId == 0 || data.ProfessionId == 0)
            return;
        // The last entry is the one CurWeaponData returns, so the new data can go straight to the
        // model.
        weaponDataChanged_.Add(data);
        setWeaponModelAttr(data);
    }

    public void RemoveWeaponChangedData(int weaponId, int uid)
    {
        if (weaponId == 0 || uid <= 0 || weaponDataChanged_.Count == 0)
            return;
        // Takes out the first entry with this uid. What shows afterwards is again CurWeaponData's
        // choice: with overlays 1 and 2, removing 1 leaves 2 on show, and removing 2 brings back
        // 1.
        var at = weaponDataChanged_.FindIndex(data => data.Uid == uid);
        if (at >= 0)
            weaponDataChanged_.RemoveAt(at);
        setWeaponModelAttr(CurWeaponData);
    }

    /// <returns>false for a skin that the profession cannot wear</returns>
    bool TakeSkin(int skinId)
    {
        if (!ZBattleDataMgr.Instance.TryGetCacheWeaponData(Profession, skinId, out var data))
        {
            ZDebug.LogError("[ChangeWeaponSkin]weaponData is null, professionId={0}", Profession);
            return false;
        }
        if (!WeaponSkinTableBase.Rows.TryGetValue(skinId, out var skin, false))
            return false;
        if (skin.ProfessionId != Profession)
        {
            ZDebug.LogError("[ChangeWeaponSkin]该皮肤不属于当前职业nowprofessionId={0}, skinWeaponId={1}, skinId={2}!!!", Profession, skin.ProfessionId, skinId);
            return false;
        }
        // Null stands for an original skin, which makes CurWeaponData fall through to the cached
        // data for the host's skin attribute.
        curSkinWeaponData_ = skin.Original == Original ? null : data;
        return true;
    }

    void noWeapon()
    {
        Host.SetLocalAttrInBattleShow(false);
        SetDodgeWindow(0, 0);
        Host.SetAttr(EAttrLocalType.EAttrIsInDodge, false);
        if (Host.Model is not { } model)
            return;
        if (Host.GetIsInShapeShift())
        {
            // In another shape the mounts come from the model's table and are not emptied; a
            // shapeshift profession of -1 resets the weapon id, while other values set it to none.
            if (Host.GetAttr<int>(EAttrType.AttrShapeshiftProfessionId) == -1)
                model.ReSetAttrModelWeaponId();
            else
                model.SetAttrModelWeaponNone();
            ZModelTableMgr.Instance.InitMountAttrByTable(model);
        }
        else
        {
            model.SetAttrModelWeaponNone();
            model.SetAttr(EAttrModelType.EModelCMountWeaponR, "");
            model.SetAttr(EAttrModelType.EModelCMountWeaponL, "");
        }
        model.SetAttrAnimBattleTemplate("", "");
    }

    void SetDodgeWindow(float start, float end)
    {
        Host.SetAttr(EAttrLocalType.EAttrDodgeStartTime, start);
        Host.SetAttr(EAttrLocalType.EAttrDodgeEndTime, end);
    }
}
