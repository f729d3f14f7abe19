/*
 * Keeps the host's model in step with the weapon data in force. CurWeaponData picks that data: the
 * newest overlay, else the skin's, else what is cached for the profession and its skin attribute.
 * setWeaponModelAttr writes it out as mounts, animation templates and weapon states, while
 * updateWeaponState decides whether the weapon is in the hand, on the ChangeWeaponOnHand event and
 * from OnExitSkill. OnDestroy takes off the handler that OnCreate registered and drops overlays
 * and skin data.
 */
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows the weapon that a character's profession and skin name, in its hand or put away.</summary>
public sealed partial class WeaponComp : ZComponent
{
    const float Fade = 0.2f;

    /// <summary>What shows lay over the weapon, the newest last.</summary>
    readonly List<WeaponOriginData> weaponDataChanged_ = [];

    /// <summary>
    /// Held in a field so that OnDestroy can unregister the very object that OnCreate registered.
    /// </summary>
    readonly ZEventHandler<bool> changeWeaponOnHand_;
    WeaponOriginData? curSkinWeaponData_;

    public WeaponComp() => changeWeaponOnHand_ = new(isInBattle => updateWeaponState(isInBattle, false));

    /// <summary>Null for who carries none.</summary>
    public WeaponOriginData? CurWeaponData => Profession == 0 || WeaponId == 0 ? null
        : weaponDataChanged_.Count > 0 ? weaponDataChanged_[^1]
        : curSkinWeaponData_ ?? (ZBattleDataMgr.Instance.TryGetCacheWeaponData(Profession, Host.GetAttr<int>(EAttrType.AttrProfessionSkinId), out var data) ? data : null);

    int Profession => Host.GetAttr<int>(EAttrType.AttrProfessionId);

    int WeaponId => Host.GetAttr<int>(EAttrLocalType.EWeaponId);

    public override void OnCreate() => Host.RegEvent(EEventLocalType.ChangeWeaponOnHand, changeWeaponOnHand_);

    public override void OnDestroy()
    {
        Host.UnregEvent(EEventLocalType.ChangeWeaponOnHand, changeWeaponOnHand_);
        DropWeaponData();
    }

    public void ChangeWeaponVisible(bool isShow, EModelAlphaSourceType sourceType)
    {
        if (Profession != 0)
            ZModelHelper.SetAlpha(Host.Model, EModelRenderMask.Weapon, isShow ? 1 : 0, sourceType, true);
    }

    /// <summary>The profession alone decides again whether the weapon stays in the hand.</summary>
    public void OnExitSkill() => updateWeaponState(Host.GetLocalAttrInBattleShow(), true);

    public override void OnShapeShiftFinished() => OnShapeChanged();

    public override void OnResetShapeShiftFinished() => OnShapeChanged();

    /// <summary>
    /// Runs after taking on a shape and after giving it up. Without weapon data the first call
    /// changes nothing, but the battle resources are told all the same.
    /// </summary>
    void OnShapeChanged()
    {
        setWeaponModelAttr(CurWeaponData);
        Host.GetComponent<BattleResComp>()?.OnBattleResChanged();
    }

    /// <summary>
    /// Touches the data only. The model keeps its look until setWeaponModelAttr or noWeapon runs.
    /// </summary>
    void DropWeaponData()
    {
        weaponDataChanged_.Clear();
        curSkinWeaponData_ = null;
    }

    void setWeaponModelAttr(WeaponOriginData? data)
    {
        // Null means leave everything as it is; emptying the model is the work of noWeapon.
        if (data == null)
            return;
        // These two go to the host even while it has no model; the rest needs one.
        Host.SetAttr(EAttrLocalType.EIsWeaponClose, data.IsWeaponClose);
        Host.SetAttr(EAttrLocalType.EWeaponHitType, data.WeaponHitType);
        if (Host.Model is not { } model)
            return;
        model.SetAttr(EAttrModelType.EModelCMountWeaponR, data.ModelCMountWeaponR);
        model.SetAttr(EAttrModelType.EModelCMountWeaponL, data.ModelCMountWeaponL);
        model.SetAttrAnimBattleTemplate(data.UsedAnimBattleTemplate, data.UsedAnimBattleFadeTemplate);
        setModelAnimWeaponState(data);
        SetList(EAttrModelType.EModelWeaponRMountArray, data.WeaponMountR);
        SetList(EAttrModelType.EModelWeaponLMountArray, data.WeaponMountL);
        SetList(EAttrModelType.EModelWeaponRMountOffsetArray, data.WeaponMountOffsetR);
        SetList(EAttrModelType.EModelWeaponLMountOffsetArray, data.WeaponMountOffsetL);
        SetList(EAttrModelType.EModelWeaponRMountRotArray, data.WeaponMountRotR);
        SetList(EAttrModelType.EModelWeaponLMountRotArray, data.WeaponMountRotL);

        // The list is rented for a single SetAttr and recycled right after it, so it must not be
        // used here any later.
        void SetList<T>(EAttrModelType type, IReadOnlyList<T> values)
        {
            var list = ZList<T>.Rent();
            foreach (var value in values)
                list.Add(value);
            model.SetAttr(type, list);
            list.Recycle();
        }
    }

    void setModelAnimWeaponState(WeaponOriginData data)
    {
        // Reads EModelAnimTakeWeapon to choose between the battle idle and the plain idle states,
        // so a caller that changes the flag must do so first. If both names are empty nothing is
        // played; one name is enough to send the pair.
        var (right, left) = Host.GetAttr<bool>(EAttrModelType.EModelAnimTakeWeapon)
            ? (data.WeaponBattleIdleAnimStateR, data.WeaponBattleIdleAnimStateL) : (data.WeaponIdleAnimStateR, data.WeaponIdleAnimStateL);
        if (right != "" || left != "")
            PlayWeapons(right, left, 0);
    }

    void PlayWeapons(string right, string left, float normalizedTime) =>
        Host.SetAttr(EAttrModelType.EModelAnimWeaponState, AnimWeaponData.Rent(right, left, Fade, normalizedTime, false, Fade, normalizedTime, false));

    void updateWeaponState(bool isInBattle, bool isIgnoreSkillState)
    {
        if (Host.Model == null)
            return;
        var data = CurWeaponData;
        if (!isInBattle || data == null)
        {
            // Unlike setModelAnimWeaponState this sends the pair even when both names are empty,
            // as they are without weapon data.
            PlayWeapons(data?.WeaponIdleAnimStateR ?? "", data?.WeaponIdleAnimStateL ?? "", -1);
            Host.SetAttr(EAttrModelType.EModelAnimTakeWeapon, false);
            return;
        }
        // The flag is set before setModelAnimWeaponState, which reads it. In the skill state the
        // row of the skill effect decides, otherwise that of the profession. OnExitSkill passes
        // true to skip the first case, so a state that still says skill doesn't count.
        Host.SetAttr(EAttrModelType.EModelAnimTakeWeapon,
            !isIgnoreSkillState && Host.GetLocalAttrState() == (int)EActorState.ActorStateSkill ? IsTakenInSkill(Host.GetSkillEffectId()) : IsTakenInBattle());
        setModelAnimWeaponState(data);
    }

    static bool IsTakenInSkill(int skillEffectId)
    {
        // An effect id of 0 means put away and is no error; an id without a row is logged and
        // gives false too.
        if (skillEffectId == 0)
            return false;
        if (SkillEffectTableBase.Rows.TryGetValue(skillEffectId, out var row, false))
            return row.TakeWeaponInSkill;
        ZDebug.LogError("没有找到SkillEffectTable技能配置，id={0}", skillEffectId);
        return false;
    }

    /// <summary>
    /// A profession without a row is logged, and its weapon is put away.
    /// </summary>
    bool IsTakenInBattle()
    {
        if (ProfessionTableBase.Rows.TryGetValue(Profession, out var row, false))
            return row.TakeWeaponInBattle;
        ZDebug.LogError("没有找到WeaponTable武器配置，id={0}", Profession);
        return false;
    }
}
