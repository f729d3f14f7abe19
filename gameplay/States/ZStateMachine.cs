using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What an actor is seen doing.</summary>
public sealed class ZStateMachine : IObjPooled
{
    ZEntity? host;

    public EActorState CurrentState { get; private set; }

    public static ZStateMachine Rent() => ZObjectPool<ZStateMachine>.Shared.Rent();

    public static void Return(ref ZStateMachine? value) => ZObjectPool<ZStateMachine>.Shared.Return(ref value);

    public void Init(ZEntity host) => this.host = host;

    public void Update(float deltaTime) { }

    public void OnPreDestroy() { }

    /// <summary>Enters the current state anew, with another body.</summary>
    public void OnShapeShift() { }

    public void OnRent() { }

    public void OnRecycle() => (host, CurrentState) = (null, EActorState.ActorStateDefault);

    public void Recycle() => ZObjectPool<ZStateMachine>.Shared.Recycle(this);
}
