/*
 * Wraps one VideoPlayer and remembers volume, muting and aspect, so that they can be set before it
 * exists. Init creates the player and hooks its events, Prepare resets the last video and sets up
 * the next, and the player's events are passed on to the bound listeners. Prepare drops the
 * listeners and the target texture unless told otherwise, so bind them after it, or before it with
 * clearEvents and clearRt false.
 */
using DAraz;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Plays videos of the resources or from the network into a texture, one at a time.</summary>
public sealed class ZVideoManager : ZMonoSingleton<ZVideoManager>
{
    Action? onPrepareComplete_, onCompleted_;
    Action<string>? onError_;
    bool autoPlay_, muted_;
    float volume_ = 1;
    VideoAspect aspectRatio_ = VideoAspect.FitHorizontally;

    public VideoPlayer? Player { get; private set; }

    /// <summary>As it was asked for last.</summary>
    public bool IsLoop { get; private set; }

    public bool IsPlaying => Player && Player!.IsPlaying;

    /// <summary>The video is ready to be played.</summary>
    public bool IsPreparing => Player && Player!.IsPrepared;

    public float Volume
    {
        get => Player ? Player!.Volume : volume_;
        set
        {
            // Kept as well, because Prepare copies it into the player; a value set before Init is
            // not lost.
            volume_ = value;
            if (Player)
                Player!.Volume = value;
        }
    }

    public bool Muted
    {
        get => Player ? Player!.Muted : muted_;
        set
        {
            muted_ = value;
            if (Player)
                Player!.Muted = value;
        }
    }

    public VideoAspect AspectRatio
    {
        get => Player ? Player!.Aspect : aspectRatio_;
        set
        {
            // Unlike volume and muting, this reaches a new player in Init and not in Prepare.
            aspectRatio_ = value;
            if (Player)
                Player!.Aspect = value;
        }
    }

    public override bool Init()
    {
        Player = Scenode.AddComponent<VideoPlayer>();
        Player.SkipOnDrop = true;
        Player.Aspect = aspectRatio_;
        Player.Prepared += OnPrepared;
        Player.LoopPointReached += OnEnd;
        Player.Error += OnError;
        return base.Init();
    }

    public override void UnInit()
    {
        clear(true, true);
        base.UnInit();
    }

    /// <summary>Updates come before what is installed; addresses stay as they are.</summary>
    public static string GetAbsolutePathOrURL(string path) =>
        path.Contains("://") ? path : ZPath.GetHotUpdatePath() + path is var updated && File.Exists(updated) ? updated : ZPath.GetResourcesPath() + path;

    /// <param name="prepare">Reports when the video can be played. Otherwise that is reported at once.</param>
    public bool Prepare(string path, bool prepare = true, bool looping = false, bool autoPlay = false, bool clearRt = true, bool clearEvents = true)
    {
        clear(clearRt, clearEvents);
        // True is returned here too, so the result does not tell whether a video was set.
        if (!Player)
            return true;
        Player!.Url = GetAbsolutePathOrURL(path);
        Player.IsLooping = IsLoop = looping;
        (Player.Volume, Player.Muted) = (volume_, muted_);
        // Has to follow clear, which resets it. OnPrepared reads it later.
        autoPlay_ = autoPlay;
        if (prepare)
            Player.Prepare();
        else if (autoPlay)
        {
            // No Prepared event is awaited on this path, so the listener is called by hand, within
            // Prepare. It hears this only if it was bound before and clearEvents is false.
            onPrepareComplete_?.Invoke();
            Player.Play();
        }
        return true;
    }

    public void BindListener(Action? onPrepare, Action? onComplete, Action<string>? onError)
    {
        // Listeners add up: one that is bound twice is called twice, until ClearListener. Null
        // adds nothing.
        onPrepareComplete_ += onPrepare;
        onCompleted_ += onComplete;
        onError_ += onError;
    }

    public void ClearListener() => (onPrepareComplete_, onCompleted_, onError_) = (null, null, null);

    public void BindingRenderTexture(RenderTexture? rt)
    {
        if (Player)
            Player!.Target = rt;
    }

    public void PlayCurrent(bool fromBegin)
    {
        // A video that is playing goes on where it is, even with fromBegin.
        if (!Player || Player!.IsPlaying)
            return;
        if (fromBegin)
            Player.Frame = 0;
        Player.Play();
    }

    public void Stop(bool clearRt, bool clearEvents)
    {
        if (Player)
            clear(clearRt, clearEvents);
    }

    void clear(bool clearRt, bool clearEvents)
    {
        if (clearEvents)
            ClearListener();
        // Keeps a Prepared event that arrives after a stop from starting the video.
        autoPlay_ = false;
        if (!Player)
            return;
        Player!.Stop();
        // IsLoop is left alone, since it tells what was asked for.
        Player.IsLooping = false;
        if (clearRt)
            Player.Target = null;
    }

    void OnPrepared(VideoPlayer player)
    {
        onPrepareComplete_?.Invoke();
        // Read after the listener has run, so a listener that calls Stop prevents the start.
        if (autoPlay_)
            player.Play();
    }

    void OnEnd(VideoPlayer player) => onCompleted_?.Invoke();

    void OnError(VideoPlayer player, string message)
    {
        ZDebug.LogError(message);
        onError_?.Invoke(message);
    }
}
