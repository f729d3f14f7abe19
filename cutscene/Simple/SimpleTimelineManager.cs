/*
 * Plays one show at a time and reports to whoever asked for it. Play stops the current show,
 * copies the request into a pooled record, loads and deserializes the asset and passes it to
 * Begin. Update then drives the show's clock until the asset calls Complete, and Stop recycles the
 * record. Because loading is asynchronous, the token life tells Play whether the record is still
 * its own.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using Orvex.Utility;
using VeltEngine;

namespace SimpleTimeline;

/// <summary>Plays shows that last long, one at a time: whoever comes late joins in where they are.</summary>
public sealed class SimpleTimelineManager : ZSingleton<SimpleTimelineManager>, ILifecycle, IUpdate
{
    /// <summary>
    /// Set as soon as Play begins, so while the asset loads there is a current show but IsPlaying
    /// is false.
    /// </summary>
    SimpleTimelineDesc? _currentTimeline;

    public SimpleTimelineDesc? CurrentTimeline => _currentTimeline;

    public bool IsPlaying => _currentTimeline?.TimelineAsset is { IsPlaying: true };

    public void Init() { }

    public void UnInit() { }

    public void Update(float deltaTime) => _currentTimeline?.TimelineAsset?.OnUpdate(deltaTime);

    /// <param name="desc">stays with the caller, who may give it back at once</param>
    public async VeltTask Play(SimpleTimelineDesc desc)
    {
        // Recycling the old record also returns its cancel source, which is how a load still under
        // way learns that it was replaced.
        Stop();
        var own = _currentTimeline = ZObjectPool<SimpleTimelineDesc>.Shared.Rent();
        own.CopyFrom(desc);
        // Once this is cancelled the record belongs to somebody else.
        var life = own.CancelSource!.CreateToken();
        LoadedText? file = null;
        try
        {
            file = await GameFiles.Source.LoadTextAsync(own.Address ?? "", own.CancelSource.CreateToken());
            // The record may have been recycled during the wait; this has to throw before own is
            // read again.
            ZCancelSource.EnsureNotCanceled(life);
            if (file == null)
                Fail("binaryAsset");
            else if (MemoryPack.MemoryPackSerializer.Deserialize<SimpleTimelineAsset>(file.Bytes) is not { } timeline)
                Fail("TimelineAsset");
            else
                Begin(own, timeline, life);
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"{e.Message}\n{e.StackTrace}");
            // If the record was given up meanwhile, the current show may be a newer one, which
            // must not be stopped here.
            if (!ZCancelSource.IsCanceled(life))
                Stop();
        }
        finally
        {
            ZCancelSource.ReleaseToken(life);
            if (file != null)
                GameFiles.Source.ReleaseText(file);
        }

        void Fail(string what)
        {
            ZDebug.LogError("[{0}]SimpleTimelineManager.Play address:{1} {2} is null", Time.FrameCount, own.Address, what);
            Stop();
        }
    }

    public void Stop()
    {
        if (_currentTimeline is not { } ended)
            return;
        // Cleared before the callbacks, so an OnStop that calls Stop or Play does not end this
        // record twice. Recycle comes last because it wipes OnStop and the asset.
        _currentTimeline = null;
        ended.TimelineAsset?.Stop();
        ended.OnStop?.Invoke();
        ended.Recycle();
    }

    /// <summary>The show is over.</summary>
    public void Complete()
    {
        if (_currentTimeline is not { } ended)
            return;
        ended.OnComplete?.Invoke();
        // OnComplete may have called Stop itself; then the current show is null and nothing is
        // left to do.
        if (_currentTimeline == ended)
            Stop();
    }

    static void Begin(SimpleTimelineDesc own, SimpleTimelineAsset timeline, uint life)
    {
        // Must be set before Play, which can complete the show at once; Stop then reaches the
        // asset through this record. In that case OnStop is called and OnPlay is not.
        own.TimelineAsset = timeline;
        timeline.Play(own.StartTime);
        // It may have been over at once.
        if (!ZCancelSource.IsCanceled(life))
            own.OnPlay?.Invoke();
    }
}
