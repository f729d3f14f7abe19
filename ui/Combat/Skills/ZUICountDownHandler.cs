/*
 * Draws the cooldown named by cdKey_ and, over it, a short one named by clickCdKey_. ChangeCdKey
 * and ChangeCdSkillKey choose the keys and fetch running records; OnCDBegin events bring in later
 * ones for cdKey_. Update then redraws from cdData_ and clickCdData_, the click one second so that
 * it wins. The end told by onCDLayerChanged, or a main record whose key no longer fits, leads to
 * CDEnd, which empties the display and drops both records.
 */
using Cysharp.Text;
using Orvex.ZGame;
using Zproto;

namespace Orvex.ZUi;

/// <summary>
/// Shows how long something of the player's takes until it is ready again, by the name of its cooldown: drained, turned and in
/// seconds. The short time after a press, in which no other counts, lies over it.
/// </summary>
public sealed class ZUICountDownHandler : VeltBehaviour
{
    public ZImage? ProgressBg, NormalCDProgress, ChargeCDProgress;
    public RectTransform? Ring;
    public ZUIEffect? LightPoint, CDBeginEffect, CDEndEffect;
    public bool IsOpenLightPoint;
    /// <summary>
    /// Seconds the end effect stays visible. Init sets it to 0.6 again, so another value has to be
    /// given after Init.
    /// </summary>
    public float CDEffectShowTime = 0.6f;
    public ECDShowTextType ShowTextType;
    public ZSdftText? ShowProgressText;
    public ZUIComp? HideUINode;

    // For a cooldown that a script begins.
    public float CDLen, Progress;
    public ESkillCDType SkillCDType;
    public ECdAttrPackType CdAttrPackType;
    public int MaxLayer;

    readonly ZEventHandler<CDData> onCDBegin_;
    readonly CDCallbackHandler cdHandler_;
    ZUIComp? uiComp_;
    string? cdKey_, clickCdKey_;
    CDData? cdData_, clickCdData_;
    float curCDEndEffectTime_;

    public ZUICountDownHandler() => (onCDBegin_, cdHandler_) = (new(onCDBegin), new(onCDLayerChanged));

    public void Init()
    {
        ZWorld.Instance.RegWorldEvent(EEventLocalType.OnCDBegin, onCDBegin_);
        Follow(cdKey_);
        Find(cdKey_, out cdData_);
        uiComp_.Show(cdData_ != null);
        HideUINode.Show(cdData_ != null);
        CDEffectShowTime = 0.6f;
        ShowLight();
    }

    public void UnInit()
    {
        (cdKey_, cdData_, clickCdData_) = (null, null, null);
        cdHandler_.UnRegisterSelf();
        if (ZWorld.IsCreated)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.OnCDBegin, onCDBegin_);
    }

    public void ChangeCdKey(string? newKey, string? clickCdKey)
    {
        if (newKey != cdKey_)
            Follow(newKey);
        (cdKey_, clickCdKey_) = (newKey, clickCdKey);
        if (Find(newKey, out cdData_))
        {
            uiComp_.Show(true);
            ShowLight();
        }
        else
            CDEnd();
        // Has to come after the search for the main record, since CDEnd above clears clickCdData_
        // and hides the widget.
        if (Find(clickCdKey, out clickCdData_))
            uiComp_.Show(true);
    }

    public void ChangeCdSkillKey(int skillId)
    {
        // The key is the skill's number followed by SKILL_CD_KEY_; Intern lets equal keys share
        // one string.
        var key = string.Intern($"{skillId}{SkillControlData.SKILL_CD_KEY_}");
        if (key != cdKey_)
            cdHandler_.UnRegisterSelf();
        cdKey_ = key;
        if (Find(cdKey_, out cdData_))
            uiComp_.Show(true);
        else
            CDEnd();
    }

    public int GetChargeLayer() => Current(cdData_, cdKey_)?.CdCurLayer ?? 0;

    public string? GetCurrentKey() => cdKey_;

    public bool CurrentKeyIsInCD() => Current(cdData_, cdKey_) is { Progress: < 1 };

    /// <summary>
    /// Uses the public fields as they stand and needs a key set before; without one nothing begins.
    /// </summary>
    public void CreateCD()
    {
        if (!string.IsNullOrEmpty(cdKey_))
            cdData_ = ZBattleUtils.CreateCDData(cdKey_, CDLen, SkillCDType, CdAttrPackType, Progress, MaxLayer, 0, null);
    }

    protected override void Awake()
    {
        uiComp_ = GetComponent<ZUIComp>();
    }

    protected override void Update()
    {
        updateUIShow();
        updateClickCdUIShow();
        // Max stops the timer at exactly 0, so the test holds in one frame only and the effect is
        // switched off once.
        if (curCDEndEffectTime_ > 0 && (curCDEndEffectTime_ = Math.Max(0, curCDEndEffectTime_ - Time.DeltaTime)) == 0 && CDEndEffect)
            CDEndEffect!.SetEffectGoVisible(false);
    }

    static bool Find(string? key, out CDData? data)
    {
        if (!string.IsNullOrEmpty(key) && ZBattleUtils.TryGetCDData(key, out data))
            return true;
        data = null;
        return false;
    }

    /// <summary>A record that has ended serves another cooldown.</summary>
    static CDData? Current(CDData? data, string? key) => data?.Key == key ? data : null;

    void Follow(string? key)
    {
        // Unregistered first, so that the handler does not stay on the old key; an empty key
        // leaves it on none.
        cdHandler_.UnRegisterSelf();
        if (!string.IsNullOrEmpty(key))
            ZWorld.Instance.FireWorldEvent(EEventLocalType.RegisterCDCallbackHandler, key, cdHandler_);
    }

    void ShowLight()
    {
        if (LightPoint)
            LightPoint!.SetEffectGoVisible(IsOpenLightPoint);
    }

    void onCDBegin(CDData data)
    {
        if (data.Key != cdKey_)
            return;
        cdData_ = data;
        uiComp_.Show(true);
        ShowLight();
    }

    void onCDLayerChanged(CDData data)
    {
        // For a normal cooldown any call means the end. One with charges ends only with all layers
        // full and Progress at 1; before that only the script event goes out.
        if (data.CdType == ESkillCDType.ESkillCDNormal || data.CdCurLayer == data.CdMaxLayer && data.Progress >= 1)
        {
            showCDEndEffect();
            CDEnd();
        }
        CallLuaBridge.DispatchEvent(LuaEventDefine.OnCDLayerChanged, cdKey_);
    }

    void showCDEndEffect()
    {
        if (!CDEndEffect)
            return;
        // Switched off and on again, so that an effect still visible from the last end is shown
        // afresh.
        CDEndEffect!.SetEffectGoVisible(false);
        curCDEndEffectTime_ = CDEffectShowTime;
        CDEndEffect.SetEffectGoVisible(true);
    }

    void CDEnd()
    {
        ChargeCDProgress.Fill(0);
        NormalCDProgress.Fill(0);
        if (Ring)
            Ring!.LocalEulerAngles = new(-180, 0, 0);
        ShowText(false);
        if (LightPoint)
            LightPoint!.SetEffectGoVisible(false);
        (cdData_, clickCdData_) = (null, null);
        uiComp_.Show(false);
    }

    void updateUIShow()
    {
        if (cdData_ == null)
            return;
        if (Current(cdData_, cdKey_) is not { } data)
        {
            CDEnd();
            return;
        }
        // Progress of a charging cooldown runs over all layers together. With 3 layers, 1 full and
        // Progress 0.5, the current layer is (0.5 - 1/3) * 3 = 0.5 done, so fill is 0.5. A missing
        // image leaves fill at 0.
        var fill = 0f;
        if (data.CdType == ESkillCDType.ESkillCDNormal && NormalCDProgress)
            ShowFill(fill = 1 - data.Progress, NormalCDProgress, ChargeCDProgress);
        else if (data.CdType == ESkillCDType.ESkillCDCharge && ChargeCDProgress)
            ShowFill(fill = 1 - (data.Progress - 1f / data.CdMaxLayer * data.CdCurLayer) * data.CdMaxLayer, ChargeCDProgress, NormalCDProgress);
        if (Ring)
        {
            var angles = Ring!.LocalEulerAngles;
            // Turns from -180 at fill 1 to 180 at fill 0; a quarter left gives 90.
            Ring.LocalEulerAngles = new(angles.X, angles.Y, fill * -360 + 180);
        }
        if (!ShowProgressText)
            return;
        // While one use is left nobody has to wait.
        var isShown = ShowTextType != ECDShowTextType.ENone && (data.CdType != ESkillCDType.ESkillCDCharge || data.CdCurLayer == 0);
        ShowText(isShown);
        // ELastTime turns the fraction into time: half of a CdRealLen of 8 is written as 4.0,
        // while other types write 0.5.
        if (isShown)
            Write(ShowTextType == ECDShowTextType.ELastTime ? fill * data.CdRealLen : fill);
    }

    void updateClickCdUIShow()
    {
        if (clickCdData_ == null)
            return;
        if (Current(clickCdData_, clickCdKey_) is not { } data)
        {
            // If the main cooldown is still running, updateUIShow has already drawn it in this
            // frame; otherwise nothing is left to show and all is cleared.
            clickCdData_ = null;
            if (cdData_ == null)
                CDEnd();
            return;
        }
        if (data.Progress <= 0 || !NormalCDProgress)
            return;
        NormalCDProgress.Fill(1 - data.Progress);
        NormalCDProgress.Show(true);
        if (!ShowProgressText)
            return;
        ShowText(true);
        Write((1 - data.Progress) * data.CdRealLen);
    }

    static void ShowFill(float amount, ZImage? shown, ZImage? hidden)
    {
        shown.Fill(amount);
        shown.Show(true);
        hidden.Show(false);
    }

    void ShowText(bool isShown)
    {
        ShowProgressText.Show(isShown);
        HideUINode.Show(isShown);
    }

    void Write(float value)
    {
        // ZString's builder works on a pooled buffer, which the using gives back. Callers check
        // ShowProgressText first.
        using var text = ZString.CreateStringBuilder();
        text.AppendFormat("{0:F1}", value);
        ShowProgressText!.SetText(text.AsSpan());
    }
}
