using DAraz;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A state that one component of the entity shows. The server also chooses it for kinds that have no such component.</summary>
sealed class ZStateOf<T>(EActorState state) : ZState(state) where T : ZStateComponent
{
    static readonly HashSet<Type> without_ = [];

    public override void OnEnter(EActorState lastState)
    {
        if (Host.GetComponent<T>() is { } component)
            component.Init(lastState);
        else if (without_.Add(Host.GetType()))
            ZDebug.LogWarning("[ZState] {0} has no {1} to show {2}", Host.GetType().Name, typeof(T).Name, State);
    }

    public override void OnExit(EActorState toState) => Host.GetComponent<T>()?.UnInit(toState);
}
