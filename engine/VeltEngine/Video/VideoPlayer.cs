/*
 * Drives a VideoPlayback from Update and draws each new picture into Target. Prepare creates the
 * playback, which opens its file in the background; Update polls it, raises Prepared once, and
 * then advances it while IsPlaying is set. Stop throws the playback away, whereas Pause keeps it
 * with its time. IsPrepared is true only while there is a playback, and Update relies on that.
 */
namespace VeltEngine;

/// <summary>Plays a video file into a render texture. Sound in it is not played.</summary>
public sealed class VideoPlayer : VeltBehaviour
{
    [SerializeField] string url_ = "";
    [SerializeField] VideoAspect aspect_;
    [SerializeField] bool isLooping_;
    [SerializeField] bool playOnAwake_;
    [SerializeField] bool skipOnDrop_ = true;

    VideoPlayback? playback;

    public event Action<VideoPlayer>? Prepared;
    public event Action<VideoPlayer>? Started;

    /// <summary>At each end, also when the video stops there.</summary>
    public event Action<VideoPlayer>? LoopPointReached;

    public event Action<VideoPlayer, string>? Error;

    /// <summary>A path, or an address of the web. Takes effect when the player is prepared anew.</summary>
    public string Url { get => url_; set => url_ = value ?? ""; }

    public RenderTexture? Target { get; set; }
    public VideoAspect Aspect { get => aspect_; set => aspect_ = value; }
    public bool IsLooping { get => isLooping_; set => isLooping_ = value; }
    public bool PlayOnAwake { get => playOnAwake_; set => playOnAwake_ = value; }

    /// <summary>Leaves pictures out that would come too late.</summary>
    public bool SkipOnDrop { get => skipOnDrop_; set => skipOnDrop_ = value; }

    public float Volume { get; set; } = 1;
    public bool Muted { get; set; }

    public bool IsPrepared { get; private set; }
    public bool IsPlaying { get; private set; }
    /// <summary>
    /// A prepared video at time 0 does not count as paused, but one that has run to its end without
    /// looping does.
    /// </summary>
    public bool IsPaused => IsPrepared && !IsPlaying && Time > 0;

    /// <summary>In seconds.</summary>
    public double Time
    {
        get => playback?.Time ?? 0;
        set => playback?.Time = value;
    }

    public long Frame
    {
        get => playback?.Frame ?? 0;
        set => playback?.Frame = (int)value;
    }

    /// <summary>
    /// Keeps a playback that exists, so a changed Url is read only after Stop.
    /// </summary>
    public void Prepare() => playback ??= new(url_);

    /// <summary>Prepares first where that was not done.</summary>
    public void Play()
    {
        Prepare();
        // A video at its end starts over; one paused before that goes on where it was.
        if (playback!.IsOver)
            playback.Time = 0;
        IsPlaying = true;
    }

    public void Pause() => IsPlaying = false;

    public void Stop()
    {
        playback?.Dispose();
        playback = null;
        IsPrepared = IsPlaying = false;
    }

    protected override void Awake()
    {
        if (playOnAwake_ && url_.Length > 0)
            Play();
    }

    protected override void OnDestroy() => Stop();

    protected override void Update()
    {
        try
        {
            if (playback?.TryOpen() == true)
            {
                IsPrepared = true;
                Prepared?.Invoke(this);
            }
        }
        catch (Exception e) when (playback != null && !IsPrepared)
        {
            // Stops before it reports, so that a handler can prepare again. Once IsPrepared is set
            // the filter above no longer matches, and what a handler of Prepared throws passes
            // through.
            Stop();
            Error?.Invoke(this, $"{url_} cannot be played: {e.Message}");
        }
        // Asked only now, because a handler of Prepared may have stopped or paused the player.
        if (IsPrepared && IsPlaying)
            Advance(playback!);
    }

    void Advance(VideoPlayback video)
    {
        var begins = video.Time == 0;
        if (video.Advance(VeltEngine.Time.UnscaledDeltaTime, skipOnDrop_))
        {
            Show(video.Picture!);
            if (begins)
                Started?.Invoke(this);
        }
        if (!video.IsOver)
            return;
        if (isLooping_)
            video.Time = 0;
        else
            IsPlaying = false;
        // Raised after the time or IsPlaying was changed, so that what a handler sets stays in
        // force.
        LoopPointReached?.Invoke(this);
    }

    void Show(Texture picture)
    {
        if (!Target)
            return;
        var commands = CommandList.Get("video");
        commands.SetRenderTarget(Target);
        // Done before the viewport is set, so that what the picture leaves uncovered is black.
        commands.Clear(ClearFlag.Color, Color.Black);
        commands.SetViewport(Place(new(picture.Width, picture.Height), new(Target!.Width, Target.Height), aspect_));
        commands.Blit(picture, RenderTargetId.CurrentActive, null, 0);
        Graphics.Execute(commands);
        CommandList.Return(commands);
    }

    internal static Rect Place(Vector2 video, Vector2 target, VideoAspect aspect)
    {
        // The scales that would fill the width and the height. A video of 200 x 100 in a target of
        // 100 x 100 gives 0.5 and 1: FitInside makes it 100 x 50 at (0, 25), FitOutside 200 x 100
        // at (-50, 0), with both sides cut off.
        var (x, y) = (target.X / video.X, target.Y / video.Y);
        var size = aspect switch
        {
            VideoAspect.Stretch => target,
            VideoAspect.FitVertically => video * y,
            VideoAspect.FitHorizontally => video * x,
            VideoAspect.FitInside => video * Math.Min(x, y),
            VideoAspect.FitOutside => video * Math.Max(x, y),
            _ => video,
        };
        return new((target.X - size.X) / 2, (target.Y - size.Y) / 2, size.X, size.Y);
    }
}
