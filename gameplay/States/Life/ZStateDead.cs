/*
 * Takes an entity through death: OnEnter picks the component that shows the dying, DeadBegin hands
 * over to Lying, and OnExit ends whichever still runs and reports the revival. shown_ is the
 * component playing in place of Lying, and null once Lying has taken over. Colliders of entities
 * other than characters stay off from entry to exit.
 */
using Orvex.Define;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Suffers the last blow to its end, and lies then. Drowned bodies stay in the water. Nobody bumps into a dead creature; players can
/// still be found.
/// </summary>
sealed class ZStateDead() : ZState(EActorState.ActorStateDead)
{
    ZStateComponent? shown_;

    ZStateDeadComp Lying => Host.GetComponent<ZStateDeadComp>()!;

    public override void OnEnter(EActorState lastState)
    {
        SetBodyEnabled(false);
        var (deadType, stiffType) = ((EDeathType)Host.GetLocalAttrDeadType(), (EBehitType)Host.GetAttr<int>(EAttrLocalType.EAttrStiffType));
        // A blow plays on only if the body is not down yet, the stiffness is not the normal one
        // and its stage is not past StiffEnd. Otherwise this is null and the body goes straight to
        // Lying.
        shown_ = deadType switch
        {
            EDeathType.EDeathTypeDrowning => Host.GetComponent<ZStateSwimComp>(),
            EDeathType.EDeathTypeSkill or EDeathType.EDeathTypeFall
                when !Lying.IsDown && stiffType != EBehitType.BehitNormal && Host.GetAttr<int>(EAttrLocalType.EAttrStiffStage) <= (int)EStiffStage.StiffEnd =>
                ZStateStiff.ComponentFor(Host, stiffType, true),
            _ => null,
        };
        if (shown_ != null)
            shown_.Init(lastState);
        else
            Lying.Init(lastState);
        if (Host.EntType == EEntityType.EntChar)
            MoveEffects.Show(Host, StringConstDefine.EFFECT_DEATH);
        Tell(new ConditionEvent(EGlobalConditionType.GlobalConditionTypeMonsterDead, 0));
        Tell(new ConditionEvent(EGlobalConditionType.GlobalConditionTypeMonsterDeadGroup, 0));
        Tell(new OnHpChangeEvent(Host));
    }

    /// <summary>The last blow is over.</summary>
    public void DeadBegin()
    {
        // Passing the dead state as the one before tells Lying that a blow came first, so a thrown
        // body starts at the end of its fall.
        Lying.Init(State);
        shown_?.UnInit(State);
        shown_ = null;
    }

    public override void OnExit(EActorState toState)
    {
        SetBodyEnabled(true);
        Tell(new OnReviveEvent(Host, false));
        shown_?.UnInit(toState);
        shown_ = null;
        // Lying has not begun if the revival comes while shown_ still plays.
        if (Lying.Enabled)
            Lying.UnInit(toState);
        Tell(new OnHpChangeEvent(Host));
    }

    void SetBodyEnabled(bool isEnabled)
    {
        if (Host.EntType != EEntityType.EntChar)
            ZColliderMgr.Instance.SetColliderEnabled(Host, isEnabled, EPhysicsEnabledSource.EDead);
    }

    static void Tell<T>(T message) => GlobalBroker.GetPublisher<T>().Publish(message);
}
