using DAraz;
using Magic;
using VeltEngine.Timeline;
using Action = System.Action;

namespace Cutscene;

/// <summary>Changes something that belongs to others while its clip runs.</summary>
[Serializable]
public abstract class ChangeBehaviour : PlayableBehaviourEx
{
    object? held;

    /// <summary>Equal for clips that change the same. Null where there is nothing to change.</summary>
    private protected abstract object? Changed { get; }

    /// <summary>It is changed from the first moment on, also before the clip begins.</summary>
    private protected virtual bool IsEarly => false;

    /// <summary>What to tell where there should have been something.</summary>
    private protected virtual string? Missing => null;

    /// <returns>brings back what is there now</returns>
    private protected abstract Action Remember();

    private protected abstract void Change();

    /// <summary>Another viewing begins.</summary>
    private protected virtual void Forget() { }

    protected sealed override void OnPlayableCreateCallback(Playable p)
    {
        held = null;
        Forget();
    }

    protected sealed override void OnGraphStartCallback(Playable p) => Foresee();

    protected sealed override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        Go();
        if (held == null && Missing is { } missing)
            ZDebug.LogError(missing);
    }

    protected sealed override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData) => Go();

    protected sealed override void OnBehaviourPauseCallback(Playable p, FrameInfo f) => End();

    protected sealed override void OnGraphStopCallback(Playable p) => End();

    protected sealed override void OnPlayableDestroyCallback(Playable p) => End();

    /// <summary>Begins before the clip does, if it should. A clip that was jumped over has never begun, and would not end.</summary>
    internal void Foresee()
    {
        if (!director || clip == null)
            return;
        if (director!.Time >= clip.End)
            End();
        else if (IsEarly)
            Go();
    }

    void Go()
    {
        if (held == null)
        {
            if (Changed is not { } target)
                return;
            Originals.Keep(held = target, Remember);
        }
        Change();
    }

    void End()
    {
        if (held is not { } target)
            return;
        held = null;
        Originals.Restore(target);
    }
}
