/*
 * Declares a video player: source, target and playback options are settable properties, while the
 * prepared, playing and paused states are read-only and change through Prepare, Play, Pause and
 * Stop.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public sealed class VideoPlayer : Behaviour
{
    public string Url { get; set; } = "";
    public RenderTexture? Target { get; set; }
    public VideoAspect Aspect { get; set; }
    public bool IsLooping { get; set; }
    public bool PlayOnAwake { get; set; }
    public bool WaitForFirstFrame { get; set; }
    public bool SkipOnDrop { get; set; }
    /// <summary>
    /// Position is offered twice, as a double here and as a whole frame number in Frame.
    /// </summary>
    public double Time { get; set; }
    public long Frame { get; set; }
    public float Volume { get; set; }
    public bool Muted { get; set; }
    public bool IsPrepared => throw null!;
    public bool IsPlaying => throw null!;
    public bool IsPaused => throw null!;
    public void Prepare() => throw null!;
    public void Play() => throw null!;
    public void Pause() => throw null!;
    public void Stop() => throw null!;
    /// <summary>
    /// The events pass the player itself, so one handler can serve several players; Error adds a
    /// string.
    /// </summary>
    public event Action<VideoPlayer>? Prepared { add { } remove { } }
    public event Action<VideoPlayer>? Started { add { } remove { } }
    public event Action<VideoPlayer>? LoopPointReached { add { } remove { } }
    public event Action<VideoPlayer, string>? Error { add { } remove { } }
}
