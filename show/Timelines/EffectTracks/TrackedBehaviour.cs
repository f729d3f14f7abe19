using VeltEngine;
using VeltEngine.Timeline;

namespace QJX.TimeLine;

/// <summary>A clip on an effect's own timeline. What its track is bound to follows the time since the clip began.</summary>
[Serializable]
public abstract class TrackedBehaviour : PlayableBehaviour
{
    bool isInit_;
    float lastUpdateTime_;

    /// <summary>The object whose director plays the clip.</summary>
    public Scenode? Owner { get; private set; }

    protected sealed override bool CanPlayAgain => true;

    public sealed override void OnPlayableCreate(Playable p) => Owner = (p.Graph.Resolver as TimelineDirector)?.Scenode;

    public sealed override void ProcessFrame(Playable p, FrameInfo f, object? playerData)
    {
        if (isInit_)
            return;
        Init(playerData);
        isInit_ = true;
        onUpdateFrame(p, f);
    }

    public sealed override void PrepareFrame(Playable p, FrameInfo f)
    {
        if (isInit_)
            onUpdateFrame(p, f);
    }

    public sealed override void OnPlayableDestroy(Playable p)
    {
        Clear();
        (Owner, isInit_, lastUpdateTime_) = (null, false, 0);
    }

    void onUpdateFrame(Playable p, FrameInfo f)
    {
        if (!CanUpdate())
            return;
        var (now, last) = ((float)p.Time, lastUpdateTime_);
        if (last == 0 || last > now)
            OnRestart();
        lastUpdateTime_ = now;
        OnUpdate(now, f.DeltaTime, (float)p.Duration);
    }

    /// <summary>What the track is bound to, or has on the object that it is bound to.</summary>
    private protected static T? Find<T>(object? playerData) where T : Component => playerData as T ?? (playerData as Scenode)?.GetComponent<T>();

    /// <param name="playerData">null for a track that is bound to nothing</param>
    private protected abstract void Init(object? playerData);

    /// <summary>False while nobody could see a difference.</summary>
    private protected abstract bool CanUpdate();

    /// <summary>Forgets all but the settings.</summary>
    private protected abstract void Clear();

    /// <summary>The clip begins, or its time went back.</summary>
    protected virtual void OnRestart() { }

    private protected abstract void OnUpdate(float currentTime, float deltaTime, float duration);
}
