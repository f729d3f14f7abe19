/*
 * Decides when a rush may begin and end, and limits how many follow one another. CanEnterFrom
 * refuses at the maximum, OnEnter starts CtrlRushComp, counts the rush and starts a timer, and the
 * timer's callback sets the count back to 0. The count is a host attribute that leaving the state
 * doesn't touch, so it spans several rushes.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>A burst where the stick points, or a leap back. After some in a row the player has to wait.</summary>
public sealed class PlayerCtrlRush : PlayerCtrlBase
{
    readonly CDCallbackHandler cdHandler_;

    public PlayerCtrlRush() => cdHandler_ = new(clearRushCount);

    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStateRush;

    int Count
    {
        get => Host.GetAttr<int>(EAttrLocalType.EAttrRushCount);
        set => Host.SetAttr(EAttrLocalType.EAttrRushCount, value);
    }

    int MaxCount => Host.GetAttr<int>(EAttrType.AttrRushMaxCount);

    bool CanBreakOff => Host.GetAttr<int>(EAttrLocalType.EAttrRushStage) == (int)ERushStage.ERushCanBreakOff;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState)
    {
        if (Host.GetAttr<int>(EAttrType.AttrCantRush) != 0)
            return ECheckEnterResult.EAttrCantEnter;
        if (!EnergyMgr.CheckAbilityStartable(EMotionAbility.ERush, EJumpType.EDefault, 0))
            return ECheckEnterResult.EEnergyNotEnough;
        if (Count >= MaxCount)
            return ECheckEnterResult.EFailed;
        // A new rush may cut off the present one only in its break stage. The status is asked
        // last, once the former state agrees.
        return fromState switch
        {
            EActorState.ActorStateDefault or EActorState.ActorStateAction or EActorState.ActorStateBorn or EActorState.ActorStateGlide => !Host.IsRiding,
            EActorState.ActorStateRush => CanBreakOff,
            EActorState.ActorStateStiff => PlayerCtrlStiff.IsOpenFor(Host, EStiffInterruptStage.EStiffEndInterruptByRush),
            EActorState.ActorStateSkill => HasSkillState(ESkillLogicState.ESkillAfter) || HasSkillState(ESkillLogicState.ERushCanInterrupt)
                || CheckSkillSwitchToOtherForce(EActorState.ActorStateRush, 0),
            _ => false,
        } ? AskStatus() : ECheckEnterResult.EFailed;
    }

    /// <summary>
    /// A held stick ends the rush from the break stage on; without it the rush plays out its full
    /// time.
    /// </summary>
    public override bool CheckExit(float deltaTime) =>
        CanBreakOff && PlayerInputController.Instance.InputDir != Vector2.Zero || Comp<CtrlRushComp>().RushRemainTime <= 0;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        Host.SetAttr(EAttrLocalType.ECanChangeWeapon, !Host.GetLocalAttrInBattleShow());
        Comp<CtrlRushComp>().Init(fromState);
        Count++;
        // One handler serves each timer in turn, so it is taken off the former one before it goes
        // to the next.
        cdHandler_.UnRegisterSelf();
        // With a maximum of 2, the first rush starts the interval after which the count is
        // forgotten, and the second starts the cooldown; a third is refused until that has run
        // out.
        var (key, seconds) = Count >= MaxCount ? ("rushCD", EAttrType.AttrRushCD) : ("rushContinue", EAttrType.AttrRushCountClearInterval);
        ZBattleUtils.CreateCDData(key, Host.GetAttr<float>(seconds), ESkillCDType.ESkillCDNormal, ECdAttrPackType.ENone, 0, 1, 0, cdHandler_);
    }

    public override void OnExit(EActorState toState)
    {
        Comp<CtrlRushComp>().UnInit(toState);
        base.OnExit(toState);
    }

    void clearRushCount(CDData data)
    {
        Count = 0;
        cdHandler_.UnRegisterSelf();
    }
}
