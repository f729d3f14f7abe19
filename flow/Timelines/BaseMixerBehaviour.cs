/*
 * Sorts a track's clips in each frame and hands the result to methods that subclasses override.
 * ProcessFrame calls OnFirstFrame once, looks for the nearest ended and coming clips, calls
 * OnSingleUpdate for each clip with weight, and then either OnActiveFrame or OnInactiveFrame.
 */
using VeltEngine.Timeline;

namespace Weftwright.Timeline;

/// <summary>What a track does as a whole. It knows the clips around the present time.</summary>
public class BaseMixerBehaviour<T> : PlayableBehaviour where T : BaseStateBehaviour, new()
{
    /// <summary>The inputs that count in this frame.</summary>
    readonly List<int> m_ActivePlayable = [];

    public TrackAsset? theTrack;

    /// <summary>The clip that has ended last, and the one that begins next.</summary>
    protected T? previousBehaviour, nextBehaviour;

    bool m_FirstFrameHappened;

    public override void ProcessFrame(Playable p, FrameInfo f, object? playerData)
    {
        if (!m_FirstFrameHappened)
        {
            OnFirstFrame(p, f, playerData);
            m_FirstFrameHappened = true;
        }
        m_ActivePlayable.Clear();
        (previousBehaviour, nextBehaviour) = (null, null);
        var now = p.Time;
        double sinceEnd = double.MaxValue, untilStart = double.MaxValue;
        for (var i = 0; i < p.InputCount; i++)
        {
            if (p.Input(i).Behaviour<T>() is not { } clip)
                continue;
            // Exactly at its start or end a clip is neither coming nor ended. With clips from 0 to
            // 2 and 3 to 5, at 2.5 the first is previous and the second next; at 3 there is no
            // next.
            if (now - (clip.startTime + clip.durationTime) is > 0 and var passed && passed < sinceEnd)
                (previousBehaviour, sinceEnd) = (clip, passed);
            if (clip.startTime - now is > 0 and var left && left < untilStart)
                (nextBehaviour, untilStart) = (clip, left);
            if (!(p.InputWeight(i) > 0))
                continue;
            // The search is still going on here, so previousBehaviour and nextBehaviour are final
            // only in the calls after the loop.
            OnSingleUpdate(p.Input(i));
            m_ActivePlayable.Add(i);
        }
        if (m_ActivePlayable.Count > 0)
            OnActiveFrame(p, f, playerData, m_ActivePlayable);
        else
            OnInactiveFrame(p, f, playerData);
    }

    public override void OnPlayableDestroy(Playable p)
    {
        m_ActivePlayable.Clear();
        // Lets OnFirstFrame run again if frames are processed after this.
        m_FirstFrameHappened = false;
        OnDestroy(p);
    }

    protected virtual void OnFirstFrame(Playable p, FrameInfo f, object? playerData) { }
    protected virtual void OnSingleUpdate(Playable p) { }
    protected virtual void OnActiveFrame(Playable p, FrameInfo f, object? playerData, List<int> active) { }
    protected virtual void OnInactiveFrame(Playable p, FrameInfo f, object? playerData) { }
    protected virtual void OnDestroy(Playable p) { }
}
