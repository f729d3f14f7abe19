using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

/// <summary>Shows its record in each frame of its clip, and undoes it in the end: also when whatever played it is gone.</summary>
[Serializable]
public abstract class LastingBehaviour<T> : RecordBehaviour<T> where T : class, new()
{
    bool isOn;

    private protected static MagicMessageComponent Preview => MagicMessageComponent.Instance;

    /// <summary>What the track is bound to.</summary>
    private protected VeltObject? Binding => director && track ? director!.GetBinding(track!) : null;

    private protected virtual void Begin() { }

    private protected abstract void Show(T data, float progress);

    private protected virtual void End() { }

    protected sealed override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        isOn = true;
        Begin();
        Update();
    }

    protected sealed override void PrepareFrameCallback(Playable p, FrameInfo f) => Update();

    protected sealed override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (isOn)
            End();
        isOn = false;
    }

    void Update()
    {
        if (isOn && data != null && !float.IsNaN(progress))
            Show(data, progress);
    }
}
