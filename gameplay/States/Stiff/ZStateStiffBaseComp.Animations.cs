/*
 * Chooses the animation for the stage and kind of a reaction. The stage handler calls playAnim
 * after it has loaded StiffStage and motion_, on which the choice rests together with IsDead. The
 * cases are tried from the top, so the dead are dealt with before the living. Where no case fits,
 * nothing new is played.
 */
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

// Each stage of each reaction has animations of its own.
partial class ZStateStiffBaseComp
{
    /// <summary>Where animations begin: those that fall by themselves, and one of a body that lies already.</summary>
    const float Running = -1, Lying = 1;

    protected override EAnimBaseLevel AnimationLevel => EAnimBaseLevel.EHighHighHigh;

    /// <summary>Whoever lies goes on lying until he gets up.</summary>
    void playAnim()
    {
        var direction = new Vector2(motion_.IsDirDown ? 1 : 0, 0);
        switch (StiffStage, StiffType)
        {
            // One fall, to the way in which the dead lie: those who get up again may lie otherwise.
            case (EStiffStage.Stiffing or EStiffStage.StiffEnd, EBehitType.BehitStiffDown or EBehitType.BehitStiffAir or EBehitType.BehitStiffFlow or EBehitType.BehitStiffAction) when IsDead:
                // With Running, the fall that began in Stiffing goes on when StiffEnd asks for the
                // same animation; a start from 0 on would begin it again.
                Play(EAnimBase.EDead, direction, Running, true);
                break;
            case (EStiffStage.Stiffing, EBehitType.BehitStiff) when checkPlayStiffAnim():
                Play(EAnimBase.EStiff, ZBattleUtils.GetStiffAnimParam(Host, -motion_.Direction));
                break;
            case (EStiffStage.Stiffing, EBehitType.BehitStiffBack):
                var force = Host.EntType == EEntityType.EntMonster ? ZBattleUtils.GetStiffForce(Host, ZBattleUtils.GetStiffDamageStrength(Host)) : 0;
                // Beginning at 0 restarts the animation even if it plays already. The force is 0
                // for all but monsters.
                Play(EAnimBase.EStiffBack, new(force, 0), 0);
                break;
            case (EStiffStage.Stiffing, EBehitType.BehitStiffDown):
                // The fall runs from its start; the other two begin at their end and so only hold
                // a lying pose.
                Play([(EAnimBase.EStiffDown, direction), (EAnimBase.EStiffDownEnd, direction), (EAnimBase.EDead, direction)], [Running, Lying, Lying], true);
                break;
            case (EStiffStage.Stiffing, EBehitType.BehitStiffAir):
                Play([(EAnimBase.EStiffAir, direction), (EAnimBase.EStiffAirLoop, direction)], [Running, Lying], true);
                break;
            case (EStiffStage.Stiffing, EBehitType.BehitStiffFlow):
                Play([(EAnimBase.EStiffFlow, default), (EAnimBase.EStiffAirLoop, direction)], [Running, Lying], true);
                break;
            case (EStiffStage.Stiffing, EBehitType.BehitStiffAction):
                Play([(EAnimBase.EStiffAction, direction), (EAnimBase.EDead, direction)], [Running, Lying], true);
                break;
            case (EStiffStage.StiffEnd, EBehitType.BehitStiffDown):
                Play(EAnimBase.EDead, direction, Lying, true);
                break;
            // A living character needs no case here, as AfterFall sends him straight to
            // StiffStandup.
            case (EStiffStage.StiffEnd, EBehitType.BehitStiffAir) when Host.EntType != EEntityType.EntChar:
            case (EStiffStage.StiffEnd, EBehitType.BehitStiffFlow):
                Play([(EAnimBase.EStiffAirEnd, direction), (EAnimBase.EDead, direction)], [Lying, Lying], true);
                break;
            case (EStiffStage.StiffStandup, _) when !IsDead:
                // The "or" belongs to the pattern, so the character test covers both kinds. A
                // character hit by BehitStiffFlow gets up with the plain animation.
                var isQuick = Host.EntType == EEntityType.EntChar && StiffType is EBehitType.BehitStiffDown or EBehitType.BehitStiffAir;
                Play(isQuick ? EAnimBase.EStiffStandUpQuick : EAnimBase.EStiffStandup, direction);
                break;
        }
    }

    /// <summary>A light blow of the player has been shown already, when he struck.</summary>
    bool checkPlayStiffAnim()
    {
        if (ZEntityMgr.Instance.GetEntity(motion_.Target) is not { } attacker)
            return false;
        // Blows of other attackers are shown whatever came before. For the player and what belongs
        // to him the state before decides: after ActorStateAction the blow is left out, and after
        // the stiff state it is left out if the last blow was below BehitStiffBack.
        return !attacker.IsPlayer && !attacker.IsBelongPlayer || fromState_ switch
        {
            EActorState.ActorStateDefault or EActorState.ActorStateBreaking or EActorState.ActorStateAction => false,
            EActorState.ActorStateStiff => Host.StateMachine.Current is not ZStateStiff { OldBehitType: < EBehitType.BehitStiffBack },
            _ => true,
        };
    }
}
