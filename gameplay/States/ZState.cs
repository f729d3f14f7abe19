using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>How one actor state is shown.</summary>
public abstract class ZState(EActorState state)
{
    ZStateComponent? mover_;
    LastAnimation last_;

    public EActorState State => state;

    /// <summary>The one that it belongs to for good.</summary>
    public ZStateMachine Machine { get; private set; } = null!;

    protected ZEntity Host => Machine.Host;

    public void Init(ZStateMachine machine) => Machine = machine;

    public virtual void OnEnter(EActorState lastState) { }

    public virtual void OnExit(EActorState toState) { }

    /// <summary>Plays it unless it does so already. Who carries others lets them join in here.</summary>
    /// <param name="normalizedTime">where to begin; from 0 on it begins there even if it plays already</param>
    public void Play(EAnimBase animation, Vector2 param = default, float normalizedTime = -1, float fadeDuration = -1, bool stayLastFrame = false)
    {
        if (last_.Take(animation, param, normalizedTime))
            Host.SetAttrAnimBaseWithLevel(AnimBaseData.Rent(animation, normalizedTime, param, fadeDuration, stayLastFrame), EAnimBaseLevel.ENormal);
    }

    /// <summary>The next animation plays in any case.</summary>
    public void ForgetAnimation() => last_ = default;

    /// <summary>Lets the mover in charge go on from here.</summary>
    protected void StartMover(ZStateComponent? mover, EActorState fromState) => (mover_ = mover)?.Init(fromState);

    /// <summary>Ends the one that was started, whoever is in charge by now.</summary>
    protected void EndMover(EActorState toState)
    {
        mover_?.UnInit(toState);
        mover_ = null;
    }
}
