/*
 * Asks the world to begin or end floating and gliding. The overloads with isEnter check the mask
 * and fire the event; those without it read the state of the player and ask for the opposite.
 * GlideFlowSwitch first asks the character whether the other state can be entered, and then uses
 * the same overloads, so their masks still count.
 */
using Orvex.ZGame;
using Zproto;

namespace Orvex.ZInput;

partial class PlayerInputController
{
    const int NoEnergyTip = 130042, TooLowToFlowTip = 130035, TooLowToGlideTip = 130036, NotNowTip = 3203;

    public void Flow(bool isEnter)
    {
        if (!IsIgnored(EInputMask.Flow))
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputFlow, isEnter);
    }

    public void Glide(bool isEnter)
    {
        if (!IsIgnored(EInputMask.Glide))
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputGlide, isEnter);
    }

    /// <summary>Begins to float, or ends it.</summary>
    public void Flow()
    {
        if (ZEntityMgr.Instance.PlayerEnt is { } player)
            Flow(StateOf(player) != EActorState.ActorStateFlow);
    }

    /// <summary>Begins to glide, or ends it.</summary>
    public void Glide()
    {
        if (ZEntityMgr.Instance.PlayerEnt is { } player)
            Glide(StateOf(player) != EActorState.ActorStateGlide);
    }

    /// <summary>From gliding to floating and back. Says why, if the character can't.</summary>
    public void GlideFlowSwitch()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { PlayerCtrlComp: { } control } player)
            return;
        switch (StateOf(player))
        {
            // IsPossible shows a tip when it fails, so it must run only after the state has
            // matched. In a state other than these two nothing happens and nothing is shown.
            case EActorState.ActorStateGlide when IsPossible(EActorState.ActorStateFlow, TooLowToFlowTip):
                Flow(true);
                break;
            case EActorState.ActorStateFlow when IsPossible(EActorState.ActorStateGlide, TooLowToGlideTip):
                Glide(true);
                break;
        }

        bool IsPossible(EActorState state, int tooLowTip)
        {
            var answer = control.CanEnterState(state);
            // Lack of height has its own tip for each target state, lack of energy a common one,
            // and other answers get NotNowTip.
            if (answer != ECheckEnterResult.ESuccess)
                CallLuaBridge.ShowTips(answer switch { ECheckEnterResult.EEnergyNotEnough => NoEnergyTip, ECheckEnterResult.ENotHighEnough => tooLowTip, _ => NotNowTip });
            return answer == ECheckEnterResult.ESuccess;
        }
    }

    static EActorState StateOf(ZEntity player) => player.StateMachine.CurrentState;
}
