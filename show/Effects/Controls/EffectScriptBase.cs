using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>Changes an effect for good while something about its owner is so.</summary>
public abstract class EffectScriptBase : VeltBehaviour
{
    public EEffectChangeState State { get; protected set; }
    public double BeginTime { get; private set; } = -1;

    public virtual void SetState(EEffectChangeState state, double beginTime) => (State, BeginTime) = (state, beginTime);

    public void Release()
    {
        OnRelease();
        (State, BeginTime) = (EEffectChangeState.EDefault, -1);
    }

    public abstract void OnRelease();

    protected override void OnDisable() => Release();
}
