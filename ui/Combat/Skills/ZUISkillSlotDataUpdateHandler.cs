/*
 * Ties a skill button to its slot. Init registers for slot changes and key presses, SetSlotKey
 * then binds a slot and draws it, and onSkillUpdate redraws when that slot's data changes. Update
 * follows what has no event here: the actor's state, the auto battle switch and the time left for
 * the click effect. UnInit undoes the registration and sets slotKey_ to Unbound, by which
 * OnDestroy knows that the work is done.
 */
using Orvex.ZGame;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZUi;

/// <summary>The button of a skill slot: it follows what lies in the slot, whether it can be used now, and each press of its key.</summary>
public sealed partial class ZUISkillSlotDataUpdateHandler : VeltBehaviour
{
    const float EFFECT_SHOW_TIME = 0.6f, rootDisableAlpha = 0.64f, rootNormalAlpha = 1;
    const int HidesWhole = 10, Unbound = -1;

    static readonly Color onDisableColor = new(1, 1, 1, 0.2f), onNormalColor = Color.White;

    [SerializeField] ZImage? skillIcon_, skillBgColorImg_, battleSelectBg_, chargeProgress_;
    [SerializeField] ZRawImage? skillIconRaw_;
    [SerializeField] ZSdftText? skillLabelText_, skillNameText_, chargeNum_;
    [SerializeField] ZUIComp? autoBattleRoot_, longPressTag_, continueTag_, exInfoPointDown_, exInfoPointUp_, alphaRoot_;
    [SerializeField] List<string> battleSelectBgsPath_ = [], allClickEffectStylePath_ = [], commonSkillStyleLoopEffect_ = [], skillBgColor = [];
    [SerializeField] List<ZImage> skillBgs_ = [];
    [SerializeField] List<Vector2> skillIconSize_ = [];
    [SerializeField] string resonanceSkillBgImagePath_ = "ui/atlas/skill/skill_main/weap_skill_bg_on_";
    [SerializeField] RectTransform? effectGroup_;
    [SerializeField] ZUIEffect? clickEffect_, loopEffect_, normalEffect_;
    [SerializeField] ZUICountDownHandler? skillCD_, continuousCD_;

    /// <summary>
    /// Kept in fields because UnInit must hand over the same handlers that Init registered.
    /// </summary>
    readonly ZEventHandler<int, int> onSkillSlotChanged_;
    readonly ZEventHandler<int, bool> onInputAttackEvent_;
    int slotKey_, beforeWeaponId_ = Unbound, elementalId_ = 1;
    bool isDisable_, isInCd_, showSkillLabel_, isHideUI_, checkFlowCanUseFlag_, isAutoBattle_, stateEndableUsed_ = true;
    float curClickEffectShowTime_;
    EActorState beforeFrameState_;
    EUISkillSlotStyle btnSlotStyle_;
    /// <summary>
    /// The style the present effects were made for, or null if there are none yet.
    /// </summary>
    EUISkillSlotStyle? effectStyle;
    ZVeltEvent? onRefused_;

    ZUIComp? rootUIComp_;
    RectTransform? rootRect_;

    public ZUISkillSlotDataUpdateHandler() => (onSkillSlotChanged_, onInputAttackEvent_) = (new(onSkillUpdate), new(onInputAttack));

    static ZEntity? Player => ZEntityMgr.Instance.PlayerEnt;

    static bool IsAutoBattle => Player?.GetAttr<bool>(EAttrLocalType.EAutoBattleSwitch) == true;

    /// <summary>
    /// Draws nothing itself: until SetSlotKey brings in a skill, isDisable_ stays true and a press
    /// is refused.
    /// </summary>
    public void Init()
    {
        (isDisable_, stateEndableUsed_, checkFlowCanUseFlag_, beforeWeaponId_) = (true, true, false, Unbound);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.SkillSlotDataChanged, onSkillSlotChanged_);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.InputAttack, onInputAttackEvent_);
        rootUIComp_ = Transform.Parent?.GetComponent<ZUIComp>();
        rootRect_ = Transform.Parent as RectTransform;
        if (normalEffect_)
            normalEffect_!.SetEffectGoVisible(true);
        if (skillCD_)
            skillCD_!.Init();
        if (continuousCD_)
            continuousCD_!.Init();
    }

    public void UnInit()
    {
        // The world may already be gone at shutdown, and then there is nothing to unregister from.
        if (ZWorld.IsCreated)
        {
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.SkillSlotDataChanged, onSkillSlotChanged_);
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputAttack, onInputAttackEvent_);
        }
        if (skillCD_)
            skillCD_!.UnInit();
        if (continuousCD_)
            continuousCD_!.UnInit();
        onRefused_?.RemoveAllListeners();
        if (clickEffect_)
            clickEffect_!.ReleseEffGo();
        if (loopEffect_)
            loopEffect_!.ReleseEffGo();
        (isDisable_, slotKey_, isHideUI_, stateEndableUsed_, curClickEffectShowTime_, effectStyle) = (false, Unbound, false, true, 0, null);
    }

    /// <summary>
    /// Redraws even when the key is the same as before.
    /// </summary>
    public void SetSlotKey(int newKey)
    {
        slotKey_ = newKey;
        Refresh();
    }

    /// <summary>
    /// Off PC this is also true during a cooldown; on PC a cooldown is held in isInCd_ alone. The
    /// value dates from the last redraw and leaves out the actor's state.
    /// </summary>
    public bool IsDisable() => isDisable_;

    /// <param name="func">Called when the key is pressed in vain.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddRefusedListener(LuaFunction? func, bool clear = true) => (onRefused_ ??= new()).AddListener(func, clear);

    public void SetCheckFlowCanUseFlag(bool flag) => checkFlowCanUseFlag_ = flag;

    public void SetAutoBattleHide(bool hide) => autoBattleRoot_.Show(hide);

    public void ResetAutoBattlestatus() => autoBattleRoot_.Show(!SkillControlDataMgr.Instance.IsAISlotLocked(slotKey_));

    public void ShowClickEffect()
    {
        if (!clickEffect_ || !SkillControlDataMgr.Instance.TryGetSkillDataBySlotId(slotKey_, out _))
            return;
        clickEffect_!.SetEffectGoVisible(true);
        // A further press while the effect is showing starts the 0.6 seconds again.
        curClickEffectShowTime_ = EFFECT_SHOW_TIME;
    }

    protected override void OnDestroy()
    {
        // A slot that was never bound has key 0, not Unbound, so it is cleaned up here too.
        if (slotKey_ != Unbound)
            UnInit();
    }

    protected override void Update()
    {
        checkStateEnableUse(false);
        // Comes after checkStateEnableUse, so that on flagged slots its colour is the one that
        // remains.
        checkFlowCtrlEnaleUse();
        if (isAutoBattle_ != IsAutoBattle)
            refreshAutoBattle();
        // Math.Max stops the time at exactly 0, so the comparison holds once, in the frame it runs
        // out: 0.01 left and a frame of 0.016 give 0, not -0.006. The time is above 0 only after
        // ShowClickEffect has found clickEffect_, hence no test for it.
        if (curClickEffectShowTime_ > 0 && (curClickEffectShowTime_ = Math.Max(0, curClickEffectShowTime_ - Time.DeltaTime)) == 0)
            clickEffect_!.SetEffectGoVisible(false);
    }

    void Refresh()
    {
        if (SkillControlDataMgr.Instance.TryGetSkillDataBySlotId(slotKey_, out var data))
            updateSlotUI(data);
        else
        {
            // In this order, because hideSlot leaves the first background showing and showBgStyle
            // then picks the one that suits the slot.
            hideSlot();
            showBgStyle(null);
        }
    }

    void onSkillUpdate(int slotId, int skillId)
    {
        // The event tells of any slot. The skill id is not needed, as Refresh reads the data
        // again.
        if (slotId == slotKey_)
            Refresh();
    }

    void onInputAttack(int idx, bool isPressed)
    {
        if (idx != slotKey_ || !isPressed)
            return;
        // The cooldown is asked for by itself, since on PC isDisable_ doesn't include it.
        if (isDisable_ || isInCd_ || !stateEndableUsed_)
            onRefused_?.Invoke();
        else
            ShowClickEffect();
    }
}
