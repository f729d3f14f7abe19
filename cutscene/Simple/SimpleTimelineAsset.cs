/*
 * Runs the clips of a show by its own clock. Play rents the lists and the cancel source and fills
 * the waiting list; OnUpdate moves clips from waiting to playing and then drops them, calling
 * OnPlay and OnPause on the way. When the time is up it tells SimpleTimelineManager, whose Stop
 * leads back to the one here.
 */
using DAraz;
using DAraz.Pool.Collections;

namespace SimpleTimeline;

/// <summary>A show: things that begin and end at their times.</summary>
public partial class SimpleTimelineAsset
{
    bool _isPlaying;
    double _time;
    ZCancelSource? _cancelSource;
    ZList<BaseClipAsset>? _playingClips, _pausedClips;

    [MemoryPack.MemoryPackIgnore] public bool IsPlaying => _isPlaying;

    public void Play(double time)
    {
        (_time, _isPlaying, _cancelSource) = (time, true, ZCancelSource.Rent());
        (_playingClips, _pausedClips) = (ZList<BaseClipAsset>.Rent(8), ZList<BaseClipAsset>.Rent(8));
        foreach (var clip in Clips ?? [])
            if (clip is BaseClipAsset each)
                _pausedClips.Add(each);
        // A step of 0 starts the clips that are already running at the given time, or completes
        // the show if that time is past its end.
        OnUpdate(0);
    }

    /// <summary>Each clip has one turn: a time that is passed over does not come again.</summary>
    public void OnUpdate(double deltaTime)
    {
        if (!_isPlaying)
            return;
        _time += deltaTime;
        if (_time >= Duration)
        {
            SimpleTimelineManager.Instance.Complete();
            // Complete can lead to Stop, which gives the lists back, so they must not be touched
            // after it.
            return;
        }
        // Backwards, so that RemoveAt does not shift clips still to be visited.
        for (var i = _playingClips!.Count - 1; i >= 0; i--)
            if (_time > _playingClips[i].EndTime)
            {
                _playingClips[i].OnPause();
                _playingClips.RemoveAt(i);
            }
        // Both bounds are strict. A clip from 2 to 2.1 is not played if the clock steps from 1.9
        // to 2.2.
        for (var i = _pausedClips!.Count - 1; i >= 0; i--)
            if (_pausedClips[i] is var clip && clip.StartTime < _time && _time < clip.EndTime)
            {
                _pausedClips.RemoveAt(i);
                _playingClips.Add(clip);
                clip.OnPlay(_cancelSource!).Forget();
            }
    }

    public void Stop()
    {
        if (!_isPlaying)
            return;
        _isPlaying = false;
        ZCancelSource.Return(ref _cancelSource);
        foreach (var clip in _playingClips!)
            clip.OnPause();
        ZList<BaseClipAsset>.Return(ref _playingClips);
        ZList<BaseClipAsset>.Return(ref _pausedClips);
    }
}
