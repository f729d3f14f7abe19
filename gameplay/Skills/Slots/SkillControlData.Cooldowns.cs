/*
 * Handles the waits of a skill: its cooldown or recharge, the gap between two charged uses, the
 * window of a chain, and a client-side wait until the server answers. The first three run as
 * CDData under keys built from the skill id, each with its own handler that calls back into this
 * class to update flags and state bits. OnCDBegin starts the main cooldown from the server's
 * message, and TakeCooldown joins one that is already running when the skill is set up. A handler
 * is unregistered before it is given to a new CDData, and LeaveCooldowns releases them all.
 */
using DAraz.Timer;
using Halvor;
using Halvor.Table;
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

// What the player has to wait for between two uses.
partial class SkillControlData
{
    public const string SKILL_CD_KEY_ = "_skill_cd_key";

    const int Milliseconds = 1000;

    readonly CDCallbackHandler cdHandler_;
    readonly CDCallbackHandler continousHandler_;
    readonly CDCallbackHandler clickCdHandler_;
    readonly ZTimerCallback0 beginContinuous_;
    ulong continousDelayTimer_;
    /// <summary>
    /// Kept here because the timer calls beginContinuous without arguments.
    /// </summary>
    float continuousLength_;

    /// <summary>Frame time; 0 for none.</summary>
    double fallBackCD_;

    public string CdKey { get; private set; } = "";

    /// <summary>Of the time in which the next skill of a chain can be used.</summary>
    public string ContinousKey { get; private set; } = "";

    /// <summary>Of the short time between two uses that are both there.</summary>
    public string ClickCdKey { get; private set; } = "";

    public int MaxChargeLayer { get; private set; }

    /// <summary>Ten-thousandths: below them the skill waits for something else than time.</summary>
    public int AlwaysCdPct { get; private set; }

    public bool IsInSkillCd { get; private set; }

    public bool IsInClickCd { get; private set; }

    bool IsCharged => SkillType == ESkillType.SkillCharge;

    /// <summary>The server's word on the cooldown.</summary>
    public void OnCDBegin(SkillCD cd)
    {
        // Any word from the server ends the client's own wait, even a duration of 0, which starts
        // nothing. A negative duration marks a wait that does not run on time.
        fallBackCD_ = 0;
        if (cd.Duration > 0)
            onCdBegin(cd);
        else if (cd.Duration < 0)
            alwaysCd(cd);
    }

    /// <summary>After a use: the next one has to wait a little even if it is there.</summary>
    public void OnCheckSetClickCd()
    {
        // Only a charged skill with a positive PVECoolTime has this gap; for other skills that
        // value is checked as the cooldown itself.
        if (!IsCharged || SkillLevelRow is not { PVECoolTime: > 0 and var length })
            return;
        clickCdHandler_.UnRegisterSelf();
        ZBattleUtils.CreateCDData(ClickCdKey, length, ESkillCDType.ESkillCDNormal, ECdAttrPackType.ENone, 0, 1, 0, clickCdHandler_);
        IsInClickCd = true;
        SetStateBit(ESkillControlStateBit.EClickCDNow, true);
    }

    /// <summary>Opens the time in which this skill, the next of a chain, can be used.</summary>
    /// <param name="key">of the chain</param>
    public void CreateContinuousCD(float delay, float length, string key)
    {
        // An empty key keeps the skill's own key from TakeCooldown.
        if (key.Length > 0)
            ContinousKey = key;
        // A pending opening is dropped, so that only the latest call opens the window.
        ZTimer.GloabalTimer.Cancel(ref continousDelayTimer_);
        continuousLength_ = length;
        if (delay <= 0)
        {
            beginContinuous();
            return;
        }
        SetStateBit(ESkillControlStateBit.EContinuousDelay, true);
        // The delay is multiplied by 1000 for the timer: 0.5 becomes 500.
        continousDelayTimer_ = ZTimer.GloabalTimer.Schedule(beginContinuous_, (ulong)(delay * Milliseconds));
    }

    /// <summary>Whether a use of this kind needs the skill to wait for the server's word.</summary>
    public bool NeedCheckFallBackCd(EEnterCoolTimeType enterType) => SkillRow is { } row && SkillLevelRow is { } levelRow && row.CoolTimeType == (int)enterType
        && (IsCharged ? row.EnergyChargeTime > 0 : levelRow.PVECoolTime > 0);

    public void SetClientFallbackCd() => fallBackCD_ = ZTimeUtils.FrameTime;

    /// <summary>
    /// The wait ends when SkillFallBackCD has passed since the stamp, or earlier when OnCDBegin
    /// sets the stamp to 0.
    /// </summary>
    public bool IsClientFallBackCd() => fallBackCD_ > 0 && ZTimeUtils.FrameTime - fallBackCD_ < ZGlobalMgr<Global>.Instance.SkillFallBackCD;

    /// <summary>
    /// A charged skill that is recharging can still be used while a charge is left, so only an
    /// empty count or an unmet threshold blocks it. The click gap blocks in either case.
    /// </summary>
    public bool SlotIsInCD() => IsInClickCd
        || (IsCharged ? HasStateBit(ESkillControlStateBit.ENoChargeCount) || HasStateBit(ESkillControlStateBit.EAlwaysCDNow) : IsInSkillCd);

    void onCdBegin(SkillCD cd)
    {
        var layers = IsCharged ? SkillRow!.MaxEnergyChargeNum : 1;
        // Progress is counted over all layers: 3000 of 6000 with 2 layers gives 0.5 / 2 = 0.25.
        // The cast prevents integer division, and Max keeps a layer count of 0 from dividing.
        var progress = cd.ValidCDTime / (float)cd.Duration / Math.Max(layers, 1);
        // A normal cooldown that is already over and has no running data needs no start; if data
        // is still there, it is replaced below.
        if (cd.SkillCDType == ESkillCDType.ESkillCDNormal && progress >= 1 && !ZBattleUtils.TryGetCDData(CdKey, out _))
            return;
        // Both accelerations are in ten-thousandths: 1500 from the player and 500 from the skill
        // give 0.2. A missing source counts as 0.
        var pace = ((ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrType.AttrCdAcceleratePct) ?? 0)
            + (tempAttrComp_?.TryGetTempAttrByType(ETempAttrEffectType.TempAttrSkillAccelerate, ETempAttrType.TempAttrSkill, SkillId, out var value) == true ? value : 0)) / Whole;
        cdHandler_.UnRegisterSelf();
        ZBattleUtils.CreateCDData(CdKey, cd.Duration / (float)Milliseconds, cd.SkillCDType, ECdAttrPackType.EUsingSkillCD, progress, layers, pace, cdHandler_)
            .ParamPairs.Set(CDData.PARAM_KEY_SKILLID, SkillId);
        (IsInSkillCd, AlwaysCdPct) = (true, 0);
        // Set for uncharged skills too; CheckSkillResCanUsed refuses a use until
        // OnSkillCDLayerChanged clears it.
        SetStateBit(ESkillControlStateBit.ENoChargeCount, true);
        SetStateBit(cd.SkillCDType == ESkillCDType.ESkillCDCharge ? ESkillControlStateBit.EChargeNow : ESkillControlStateBit.ECDNow, true);
        SetStateBit(ESkillControlStateBit.EAlwaysCDNow, false);
    }

    /// <summary>
    /// Here ValidCDTime is a share and not a time: 4000 sets the waiting bit, 10000 clears it. The
    /// update is forced because the share can change while the bit stays the same.
    /// </summary>
    void alwaysCd(SkillCD cd)
    {
        cdHandler_.UnRegisterSelf();
        (IsInSkillCd, AlwaysCdPct) = (false, cd.ValidCDTime);
        SetStateBit(ESkillControlStateBit.EAlwaysCDNow, AlwaysCdPct < (int)Whole);
        ForceUpdate();
    }

    void OnSkillCDLayerChanged(CDData data)
    {
        if (data.CdType == ESkillCDType.ESkillCDCharge)
        {
            // One regained layer makes the skill usable again, although the recharge goes on until
            // progress reaches 1.
            if (data.CdCurLayer > 0)
                SetStateBit(ESkillControlStateBit.ENoChargeCount, false);
            if (data.Progress >= 1)
            {
                SetStateBit(ESkillControlStateBit.EChargeNow, false);
                cdHandler_.UnRegisterSelf();
            }
        }
        else
        {
            // For any other kind the first callback counts as the end, without a look at the
            // progress.
            IsInSkillCd = false;
            SetStateBit(ESkillControlStateBit.ECDNow, false);
            SetStateBit(ESkillControlStateBit.ENoChargeCount, false);
            cdHandler_.UnRegisterSelf();
        }
        // Must follow the bit changes, because the check behind it reads ENoChargeCount.
        OnBattleResChanged();
        ForceUpdate();
    }

    void onClickCdChange(CDData data)
    {
        if (data.Progress >= 1)
        {
            IsInClickCd = false;
            SetStateBit(ESkillControlStateBit.EClickCDNow, false);
            clickCdHandler_.UnRegisterSelf();
        }
        ForceUpdate();
    }

    /// <summary>
    /// Runs from the timer or directly from CreateContinuousCD. The timer id is zeroed first, as
    /// nothing is pending any more.
    /// </summary>
    void beginContinuous()
    {
        continousDelayTimer_ = 0;
        SetStateBit(ESkillControlStateBit.EContinuousDelay, false);
        continousHandler_.UnRegisterSelf();
        ZBattleUtils.CreateCDData(ContinousKey, continuousLength_, ESkillCDType.ESkillCDNormal, ECdAttrPackType.ENone, 0, 1, 0, continousHandler_);
    }

    void onContinuousEnd(CDData data)
    {
        continousHandler_.UnRegisterSelf();
        SkillControlDataMgr.Instance.OnContinuousTimerEnd(SkillId);
    }

    void chargeCountChanged()
    {
        // A charged skill adds the temporary bonus to its configured number, so 2 and a bonus of 1
        // give 3; any other skill has 1.
        MaxChargeLayer = !IsCharged ? 1 : (SkillRow?.MaxEnergyChargeNum ?? 0) + (tempAttrComp_?.GetTempAttrTotalValue(ETempAttrEffectType.TempAttrChargeCountAdd, SkillId) ?? 0);
        ForceUpdate();
    }

    /// <summary>A cooldown goes on while the skill is learned anew.</summary>
    void TakeCooldown()
    {
        (CdKey, ContinousKey, ClickCdKey) = ($"{SkillId}{SKILL_CD_KEY_}", $"{SkillId}_continuous_enable_key", $"{SkillId}_click_skill_cd_key");
        // The data is found by key and not through this object, so a cooldown started earlier can
        // be taken up again. The handler is registered to it below without restarting it.
        if (!ZBattleUtils.TryGetCDData(CdKey, out var data))
            return;
        IsInSkillCd = true;
        SetStateBit(ESkillControlStateBit.ENoChargeCount, data.CdCurLayer == 0);
        SetStateBit(data.CdType == ESkillCDType.ESkillCDCharge ? ESkillControlStateBit.EChargeNow : ESkillControlStateBit.ECDNow, true);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.RegisterCDCallbackHandler, CdKey, cdHandler_);
    }

    /// <summary>
    /// Stops callbacks and the pending opening before the skill's data is emptied; a late one would
    /// otherwise act on a skill that is gone.
    /// </summary>
    void LeaveCooldowns()
    {
        cdHandler_.UnRegisterSelf();
        continousHandler_.UnRegisterSelf();
        clickCdHandler_.UnRegisterSelf();
        ZTimer.GloabalTimer.Cancel(ref continousDelayTimer_);
        // Nobody would tell that it has ended.
        IsInSkillCd = IsInClickCd = false;
    }

    /// <summary>
    /// The keys and the fallback stamp outlast UnInit and go only when the object is recycled.
    /// </summary>
    void ForgetCooldowns() => (fallBackCD_, AlwaysCdPct, CdKey, ContinousKey, ClickCdKey) = (0, 0, "", "", "");
}
