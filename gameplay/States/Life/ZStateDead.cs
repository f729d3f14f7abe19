using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Drowned bodies stay in the water, others fall.</summary>
sealed class ZStateDead() : ZState(EActorState.ActorStateDead)
{
    ZStateComponent? shown_;

    public override void OnEnter(EActorState lastState)
    {
        shown_ = Host.GetLocalAttrDeadType() == (int)EDeathType.EDeathTypeDrowning && Host.GetComponent<ZStateSwimComp>() is { } water
            ? water : Host.GetComponent<ZStateDeadComp>();
        shown_?.Init(shown_ is ZStateDeadComp ? State : lastState);
        ZColliderMgr.Instance.SetColliderEnabled(Host, false, EPhysicsEnabledSource.EDead);
        Tell(new ConditionEvent(EGlobalConditionType.GlobalConditionTypeMonsterDead, 0));
        Tell(new ConditionEvent(EGlobalConditionType.GlobalConditionTypeMonsterDeadGroup, 0));
        Tell(new OnHpChangeEvent(Host));
    }

    public override void OnExit(EActorState toState)
    {
        ZColliderMgr.Instance.SetColliderEnabled(Host, true, EPhysicsEnabledSource.EDead);
        Tell(new OnReviveEvent(Host, false));
        shown_?.UnInit(toState);
        shown_ = null;
        Tell(new OnHpChangeEvent(Host));
    }

    static void Tell<T>(T message) => GlobalBroker.GetPublisher<T>().Publish(message);
}
