using Orvex.ZGame;
using static Orvex.ZInput.InputActionIds;

namespace Orvex.ZInput;

// Buttons of skills press slots. What lies in them is the business of the skills.
partial class PlayerInputController
{
    const int NormalAttack = 1, None = -1;

    /// <summary>The actions that stand for slots, and of which slot each does.</summary>
    static readonly (int Action, int Slot)[] slots_ =
    [
        (ComAttack, NormalAttack), (SpecialSkill, 2), (Skill1, 3), (Skill2, 4), (Skill3, 5), (UltimateSkill, 6), (SupportSkill1, 7), (SupportSkill2, 8), (Skill4, 9), (ExtraSkillSlot, 10),
    ];

    int attackPressIdx_;
    int longPressAttackIdx_ = None;
    float longPressAttackTime_;

    public bool IsAttackPress => attackPressIdx_ > 0;

    /// <summary>The slot whose button is down, -1 for none.</summary>
    public int AttackPressIdx { get => attackPressIdx_; set => attackPressIdx_ = value; }

    /// <summary>The held slot that repeats, -1 for none.</summary>
    public int LongPressAttackIdx { get => longPressAttackIdx_; set => longPressAttackIdx_ = value; }

    /// <summary>Presses a slot, or lets it go.</summary>
    public void Attack(int idx, bool isPressed)
    {
        attackPressIdx_ = isPressed ? idx : None;
        if (isPressed && idx == NormalAttack)
        {
            CallLuaBridge.DispatchEvent("NormalAttackClicked", idx);
            EndInteractionAction();
        }
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAttack, idx, isPressed);
    }

    /// <summary>A tap by the scripts, which ends the automatic battle.</summary>
    public void FlagSkill(int idx, bool isFire)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        player.SetAttr(EAttrLocalType.EAutoBattleSwitch, false);
        if (!isFire)
        {
            ZIndicatorMgr.Instance.TryCancelIndicator(true, true);
            return;
        }
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAttack, idx, true);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAttack, idx, false);
    }

    public void StopSkill(int skillId) => ZWorld.Instance.FireWorldEvent(EEventLocalType.InputStopSkill, skillId);

    /// <summary>The player has pressed a prompt in time.</summary>
    public void QteSkillUsedEvent(int qteId, int skillId)
    {
        if (skillId > 0 && ZEntityMgr.Instance.PlayerEnt is { PlayerCtrlComp: { } control } player && control.CanSwitchToSkillState(skillId))
            ZBattleUtils.InputSkillNoSlot(player, skillId, false);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.QTESucess, qteId);
    }

    void processAttacksPressed(InputActionEventArgs args) => processAttacks(args, true);
    void processAttacksReleased(InputActionEventArgs args) => processAttacks(args, false);

    void processAttacks(InputActionEventArgs args, bool isPress)
    {
        foreach (var (action, slot) in slots_)
            // What was pressed can be let go anywhere.
            if (action != args.ActionId || (isPress || slot != attackPressIdx_) && (IsFlyingAsGod || action == ComAttack && !IsMeantForAttack(args.ActiveDevice)))
                continue;
            else if (ZIndicatorMgr.Instance.IsEnable)
                Indicator(slot, isPress);
            else
            {
                if (isPress && action == ComAttack)
                    GlideFlowSwitch();
                Attack(slot, isPress);
                if (isPress && ZBattleUtils.CheckSkillCanLongPressAttack(slot, out _))
                    longPressAttackIdx_ = slot;
                else if (!isPress && longPressAttackIdx_ == slot)
                    longPressAttackIdx_ = None;
            }
    }

    /// <summary>While the player aims, the skill's own button and the attack let it go; any other skill takes its place.</summary>
    public void Indicator(int idx, bool isPress)
    {
        var indicator = ZIndicatorMgr.Instance;
        if (isPress == indicator.IsPCUpRelease)
        {
            if (idx == attackPressIdx_ && !isPress)
                Attack(idx, false);
            return;
        }
        if (idx == indicator.SlotId || isPress && idx == NormalAttack)
        {
            CallLuaBridge.DispatchEvent("NormalAttackClicked", idx);
            var aimed = indicator.SlotId;
            indicator.FireSkill();
            // Using it has pressed its slot again.
            if (!isPress || idx != aimed)
                Attack(aimed, false);
        }
        else if (isPress)
        {
            indicator.TryCancelIndicator(true, true);
            Attack(idx, true);
        }
    }

    /// <summary>Some skills are pressed again and again while their button is held.</summary>
    void longPressAttack(float deltaTime)
    {
        if (longPressAttackIdx_ == None)
        {
            longPressAttackTime_ = 0;
            return;
        }
        ZBattleUtils.CheckSkillCanLongPressAttack(longPressAttackIdx_, out var time);
        if (time == 0 || (longPressAttackTime_ += deltaTime) <= time)
            return;
        longPressAttackTime_ = 0;
        Attack(longPressAttackIdx_, true);
    }

    /// <summary>Keys have no attack, and a click on a screen is none.</summary>
    static bool IsMeantForAttack(EInputDeviceType device) => device switch
    {
        EInputDeviceType.Joystick => true,
        EInputDeviceType.Mouse => Core.GameContext.IsPlayInPCMode && ZInputMapModeMgr.Instance.InputMode != EInputMode.UI && !ZMouseManager.Instance.IsClickingUI(),
        EInputDeviceType.CustomDevice => !Core.GameContext.IsPlayInPCMode,
        _ => false,
    };
}
