/*
 * Holds the state of one learned skill for its slot and keeps it current through callbacks. Create
 * rents an object from the pool and Init looks up its rows, joins a running cooldown and
 * subscribes to temporary attributes, costs and conditions. Changes arrive in handlers that update
 * stateTag_ or IsDisable and request a redraw through ForceUpdate. UnInit undoes the
 * subscriptions, and OnRecycle also clears what UnInit leaves.
 */
using DAraz;
using DAraz.Pool;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A skill that the player has learned: in which slot it lies, and whether it can be used now.</summary>
public sealed partial class SkillControlData : IBattleResBind, IObjPooled
{
    public const int NoSlot = -1;

    /// <summary>
    /// Kept in fields so that the same delegate is registered and unregistered.
    /// </summary>
    readonly Action tempAttrChargeHandler_;
    readonly Action tempAttrDisableFlagHandler_;
    readonly Action tempAttrFightResSubHandler_;
    TempAttrComp? tempAttrComp_;
    /// <summary>
    /// Bits of ESkillControlStateBit. They change through SetStateBit, apart from UnInit, which
    /// zeroes them without asking for a redraw.
    /// </summary>
    int stateTag_;

    /// <summary>
    /// Handlers that refer to instance methods cannot be made in field initializers. They are built
    /// once here and serve each later use of the pooled object.
    /// </summary>
    public SkillControlData()
    {
        (tempAttrChargeHandler_, tempAttrDisableFlagHandler_, tempAttrFightResSubHandler_) = (chargeCountChanged, setSkillDisableFlag, fightResSubChanged);
        (cdHandler_, continousHandler_, clickCdHandler_) = (new(OnSkillCDLayerChanged), new(onContinuousEnd), new(onClickCdChange));
        beginContinuous_ = beginContinuous;
    }

    public int SkillId { get; private set; }
    public int SkillLevel { get; private set; }
    public int SkillRemodelLevel { get; private set; }
    public int SkillEffectId { get; private set; }
    public ESlotType SlotType { get; private set; }
    public ESkillType SkillType { get; private set; }
    public SkillTableBase? SkillRow { get; private set; }
    public SkillFightLevelTableBase? SkillLevelRow { get; private set; }
    public SkillEffectTableBase? SkillEffectRow { get; private set; }

    /// <summary>Taken away for a while.</summary>
    public bool IsDisable { get; private set; }

    /// <summary>As the server says of its slot.</summary>
    public bool IsReplace { get; set; }
    public bool ShowEffect { get; set; }

    /// <summary>-1 for none.</summary>
    public int BelongSlotIdx { get; set; } = NoSlot;

    public bool CanPlayInSky => SkillRow?.CanPlayInSky == true;

    public bool IsVehicleSkill => SkillRow?.VehicleSkillType == (int)EVehicleSkillType.EVehicle;

    static TempAttrComp? PlayersTempAttrs => ZEntityMgr.Instance.PlayerEnt?.TempAttrComp;

    public static SkillControlData Create(int skillId, int level, int remodelLevel)
    {
        var data = ZObjectPool<SkillControlData>.Shared.Rent();
        data.Init(skillId, level, remodelLevel);
        return data;
    }

    /// <summary>Binds the skill to all that it depends on of the player who is there now.</summary>
    public void Init(int skillId, int level, int remodelLevel)
    {
        (SkillId, SkillLevel, SkillRemodelLevel) = (skillId, level, remodelLevel);
        // The component is remembered, so that UnInit unsubscribes from the same one even if the
        // player has been replaced meanwhile.
        tempAttrComp_ = PlayersTempAttrs;
        // Comes before the row lookups, so the subscription exists on the early returns too and
        // UnInit can remove it in each case.
        ListenToTempAttrs(true);
        // Without a skill row the object keeps its id but has no level row, so
        // CheckSkillResCanUsed refuses it.
        if (!SkillTableBase.Rows.TryGetValue(skillId, out var row, false))
        {
            ZDebug.LogError("[SkillControlData Init] 技能 {0} 缺少技能配置！", skillId);
            ForceUpdate();
            return;
        }
        (SkillRow, SlotType, SkillType, IsDisable) = (row, (ESlotType)row.SlotType, (ESkillType)row.SkillType, false);
        // TakeCooldown builds the keys that later cooldowns use. Both it and chargeCountChanged
        // rely on the fields set just above.
        TakeCooldown();
        chargeCountChanged();
        if (!SkillFightLevelTableBase.Rows.TryGetValue(ZBattleUtils.GetSkillLevelId(skillId, level, true), out var levelRow, false))
        {
            ZDebug.LogError("[SkillControlData Init] 技能 {0} 缺少技能等级配置！", skillId);
            setSkillDisableFlag();
            ForceUpdate();
            return;
        }
        (SkillLevelRow, SkillEffectId) = (levelRow, levelRow.SkillEffectId);
        SkillEffectRow = SkillEffectTableBase.Rows.TryGetValue(SkillEffectId, out var effect, false) ? effect : null;
        // From here on the rows are complete, which the next calls need: the resource check fails
        // without a level row, and the ban check finds tags by SkillEffectId.
        BindCosts(levelRow, true);
        OnSilentChanged();
        OnBattleResChanged();
        setSkillDisableFlag();
        ForceUpdate();
    }

    public void UnInit()
    {
        // The costs are unbound while the row is still there, and the attributes while
        // tempAttrComp_ is; both are cleared only afterwards. A skill whose Init found no level
        // row has no costs to unbind.
        if (SkillLevelRow is { } row)
            BindCosts(row, false);
        ListenToTempAttrs(false);
        LeaveCooldowns();
        tempAttrComp_ = null;
        (SkillRow, SkillLevelRow, SkillEffectRow) = (null, null, null);
        (SkillId, SkillLevel, SkillEffectId, stateTag_, BelongSlotIdx, IsDisable) = (0, 0, 0, 0, NoSlot, false);
    }

    public bool HasStateBit(ESkillControlStateBit bit) => (stateTag_ & (int)bit) != 0;

    /// <summary>The slot has to be drawn anew.</summary>
    public void ForceUpdate() => SkillControlDataMgr.Instance.AddUpdateDict(BelongSlotIdx, SkillId);

    public bool IsSilent() => HasStateBit(ESkillControlStateBit.ESilent);

    public void OnSilentChanged()
    {
        // A skill that cannot be silenced keeps its bit untouched.
        if (SkillRow is { CanBeSilence: false })
            return;
        SetStateBit(ESkillControlStateBit.ESilent, ZEntityMgr.Instance.PlayerEnt?.GetSkillIsSilent() == true);
        ForceUpdate();
    }

    /// <summary>Skills of a profession need its weapon.</summary>
    public bool SkillInPorfessionCanUse() => ZEntityMgr.Instance.PlayerEnt is { } player
        && (!SkillControlDataMgr.Instance.CheckSkillBelongProfessid(player.GetAttr<int>(EAttrType.AttrProfessionId), SkillId) || player.GetAttr<int>(EAttrLocalType.EWeaponId) != 0);

    public bool IsSameSkillLevelID(int skillLevelId) => skillLevelId == ZBattleUtils.GetSkillLevelId(SkillId, SkillLevel, false);

    public void OnRent() { }

    public void OnRecycle()
    {
        // UnInit alone leaves IsReplace, ShowEffect, the remodel level and the cooldown keys, so
        // these survive an UnInit followed by Init. They are cleared here so that the next user of
        // the object does not inherit them.
        UnInit();
        (IsReplace, ShowEffect, SkillRemodelLevel) = (false, false, 0);
        ForgetCooldowns();
    }

    public void Recycle() => ZObjectPool<SkillControlData>.Shared.Recycle(this);

    void SetStateBit(ESkillControlStateBit bit, bool isSet)
    {
        // An unchanged bit causes no redraw, so callers that need one anyway call ForceUpdate
        // themselves.
        if (HasStateBit(bit) == isSet)
            return;
        // Only the given bit changes: clearing 4 in a tag of 5 leaves 1.
        stateTag_ = isSet ? stateTag_ | (int)bit : stateTag_ & ~(int)bit;
        ForceUpdate();
    }

    void setSkillDisableFlag()
    {
        // Bans from the global, skill and tag levels are added up, and the skill is disabled while
        // the sum is above 0. With one global and one tag ban the sum is 2, so lifting either of
        // them still leaves it disabled.
        var bans = BanOf(ETempAttrType.TempAttrGlobal, 0) + BanOf(ETempAttrType.TempAttrSkill, SkillId);
        if (TagManager.Instance.TryGetSkillTags(SkillEffectId, out var tags))
            foreach (var tag in tags)
                bans += BanOf(ETempAttrType.TempAttrTag, tag);
        if (IsDisable == bans > 0)
            return;
        IsDisable = bans > 0;
        ForceUpdate();
    }

    /// <summary>
    /// A missing component or attribute counts as no ban.
    /// </summary>
    int BanOf(ETempAttrType type, int param) =>
        tempAttrComp_?.TryGetTempAttrByType(ETempAttrEffectType.TempAttrSkillBanSwitch, type, param, out var value) == true ? value : 0;

    /// <summary>
    /// One list serves both directions, so each registration has its matching removal. No skill id
    /// or tag is handed over, so the handlers look up the values for their own skill again.
    /// </summary>
    void ListenToTempAttrs(bool isListening)
    {
        // Without a player's component at Init nothing was registered, and nothing has to be
        // undone.
        if (tempAttrComp_ == null)
            return;
        Listen(ETempAttrEffectType.TempAttrChargeCountAdd, ETempAttrType.TempAttrGlobal, tempAttrChargeHandler_);
        Listen(ETempAttrEffectType.TempAttrChargeCountAdd, ETempAttrType.TempAttrSkill, tempAttrChargeHandler_);
        Listen(ETempAttrEffectType.TempAttrSkillBanSwitch, ETempAttrType.TempAttrGlobal, tempAttrDisableFlagHandler_);
        Listen(ETempAttrEffectType.TempAttrSkillBanSwitch, ETempAttrType.TempAttrSkill, tempAttrDisableFlagHandler_);
        Listen(ETempAttrEffectType.TempAttrSkillBanSwitch, ETempAttrType.TempAttrTag, tempAttrDisableFlagHandler_);
        Listen(ETempAttrEffectType.TempAttrFightResSubRate, ETempAttrType.TempAttrSkill, tempAttrFightResSubHandler_);

        void Listen(ETempAttrEffectType effect, ETempAttrType type, Action handler)
        {
            if (isListening)
                tempAttrComp_.RegChangedCallback(effect, type, handler);
            else
                tempAttrComp_.UnregChangedCallback(effect, type, handler);
        }
    }
}
