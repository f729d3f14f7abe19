using VeltEngine.Timeline;

namespace Orvex.ZGame;

/// <summary>A clip that hears when it wakes, when its time begins or goes back, and of each frame.</summary>
public abstract class BasePlayableBehaviour : PlayableBehaviour
{
    float lastUpdateTime;
    bool isAwake;

    protected virtual void OnAwake(Playable p) { }

    protected virtual void OnEnable() { }

    protected virtual void OnUpdate(float currentTime, float deltaTime, Playable p, FrameInfo f) { }

    public sealed override void OnGraphStart(Playable p)
    {
        if (isAwake)
            return;
        isAwake = true;
        OnAwake(p);
    }

    public sealed override void PrepareFrame(Playable p, FrameInfo f)
    {
        var now = (float)p.Time;
        if (lastUpdateTime == 0 || lastUpdateTime > now)
            OnEnable();
        lastUpdateTime = now;
        OnUpdate(now, f.DeltaTime, p, f);
    }
}
