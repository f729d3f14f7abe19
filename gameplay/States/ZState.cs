using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>How one actor state is shown.</summary>
public abstract class ZState(EActorState state)
{
    public EActorState State => state;

    /// <summary>The one that it belongs to for good.</summary>
    public ZStateMachine Machine { get; private set; } = null!;

    protected ZEntity Host => Machine.Host;

    public void Init(ZStateMachine machine) => Machine = machine;

    public virtual void OnEnter(EActorState lastState) { }

    public virtual void OnExit(EActorState toState) { }

    protected void Play(EAnimBase animation, float fadeDuration = -1) =>
        Host.SetAttrAnimBaseWithLevel(AnimBaseData.Rent(animation, -1, default, fadeDuration), EAnimBaseLevel.ENormal);
}
