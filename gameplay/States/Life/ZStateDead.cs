using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Drowned bodies stay in the water, others fall. Nobody bumps into a dead creature; players can still be found.</summary>
sealed class ZStateDead() : ZState(EActorState.ActorStateDead)
{
    ZStateComponent? shown_;

    public override void OnEnter(EActorState lastState)
    {
        SetBodyEnabled(false);
        shown_ = Host.GetLocalAttrDeadType() == (int)EDeathType.EDeathTypeDrowning && Host.GetComponent<ZStateSwimComp>() is { } water
            ? water : Host.GetComponent<ZStateDeadComp>();
        shown_?.Init(shown_ is ZStateDeadComp ? State : lastState);
        Tell(new ConditionEvent(EGlobalConditionType.GlobalConditionTypeMonsterDead, 0));
        Tell(new ConditionEvent(EGlobalConditionType.GlobalConditionTypeMonsterDeadGroup, 0));
        Tell(new OnHpChangeEvent(Host));
    }

    public override void OnExit(EActorState toState)
    {
        SetBodyEnabled(true);
        Tell(new OnReviveEvent(Host, false));
        shown_?.UnInit(toState);
        shown_ = null;
        Tell(new OnHpChangeEvent(Host));
    }

    void SetBodyEnabled(bool isEnabled)
    {
        if (Host.EntType != EEntityType.EntChar)
            ZColliderMgr.Instance.SetColliderEnabled(Host, isEnabled, EPhysicsEnabledSource.EDead);
    }

    static void Tell<T>(T message) => GlobalBroker.GetPublisher<T>().Publish(message);
}
