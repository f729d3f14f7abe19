/*
 * Plays a video into a temporary render texture that a RawImage on the same object shows. Awake
 * finds or adds the player and the image and subscribes to the player's events. OnEnable rents the
 * texture and OnDisable gives it back, so it is held only while the object is enabled. Prepare
 * loads a path, and OnPrepared starts it when AutoPlay is set. VideoPlayerType decides how
 * looping, replaying and stopping work.
 */
using Orvex.Core;
using Orvex.ZGame;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Plays a video in a view.</summary>
public sealed class MovieImage : VeltBehaviour, IWidget, ILifecycle
{
    public const string DEFAULT_NAME = "ZVideo";
    public const string SHORT_NAME = "ZVideo";

    const string DeviceWithoutOther = "Harmony";
    const int MostWidth = 1280, MostHeight = 720;

    /// <summary>One player serves both kinds.</summary>
    public VideoPlayerType VideoPlayerType = VideoPlayerType.Reelix;
    public string RelativePath = "";
    public bool FullScreen, AutoPlay, Loop;
    VideoPlayer? player;
    RawImage? image;
    Action? onStarted_, onCompleted_;
    Action<string>? onError_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public bool isPlaying => player is { IsPlaying: true };
    public bool isPasued => player is { IsPaused: true };
    public double curTime => player?.Time ?? 0;

    public void Init() { }
    public void UnInit() { }
    public void ClearAll() { }
    public void PauseSeek(double time) { }

    protected override void Awake()
    {
        // Overrides the authored type before any other method reads it.
        if (GameContext.IsEmulator || GameContext.OSBrand == DeviceWithoutOther)
            VideoPlayerType = VideoPlayerType.VeltDefault;
        if (FullScreen)
            (GetComponent<ZAspectFitter>() ?? Scenode.AddComponent<ZAspectFitter>()).CurFitType = ScreenFitType.FullScreenOutSide;
        image = GetComponent<RawImage>() ?? Scenode.AddComponent<RawImage>();
        player = GetComponent<VideoPlayer>() ?? Scenode.AddComponent<VideoPlayer>();
        (player.Aspect, player.IsLooping, player.PlayOnAwake, player.SkipOnDrop, player.Muted) = (VideoAspect.FitOutside, Loop, AutoPlay, true, true);
        player.Prepared += OnPrepared;
        player.Started += OnStarted;
        player.LoopPointReached += OnCompleted;
        player.Error += OnError;
        if (RelativePath.Length > 0)
            player.Url = ZVideoManager.GetAbsolutePathOrURL(RelativePath);
    }

    protected override void OnEnable()
    {
        // A height of 0, or of 720 and more, gives the full 1280 by 720. A smaller one keeps that
        // ratio: 360 gives 360 / 720 * 1280 = 640 wide.
        var height = (int)image!.RectTransform.Rect.Height;
        var target = RenderTexture.GetTemporary(new()
        {
            Width = height is 0 or >= MostHeight ? MostWidth : (int)((float)height / MostHeight * MostWidth), Height = height is 0 or >= MostHeight ? MostHeight : height,
            Format = GraphicsDevice.DefaultFormat(DefaultFormat.Ldr),
        });
        // Somebody else drew into it before.
        var clear = CommandList.Get();
        clear.SetRenderTarget(target, RenderTargetId.None);
        clear.Clear(ClearFlag.Color, default);
        Graphics.Execute(clear);
        CommandList.Return(clear);
        image.Texture = player!.Target = target;
        if (AutoPlay && RelativePath.Length > 0)
            Prepare(RelativePath, player.IsLooping, true);
    }

    protected override void OnDisable()
    {
        // Playback ends while the player still has its target; only then is the texture taken
        // away.
        Stop();
        if (player?.Target is not { } target)
            return;
        // Both references go before the release, since the pool may hand the texture to another
        // user.
        image!.Texture = player.Target = null;
        RenderTexture.ReleaseTemporary(target);
    }

    protected override void OnDestroy()
    {
        RemoveAllListeners();
        if (player is null)
            return;
        player.Prepared -= OnPrepared;
        player.Started -= OnStarted;
        player.LoopPointReached -= OnCompleted;
        player.Error -= OnError;
    }

    /// <summary>
    /// An empty path is logged and leaves the current video alone. Otherwise autoPlay is kept in
    /// the field, because OnPrepared reads it only once loading is done. A Reelix player takes its
    /// looping from Loop and ignores the argument.
    /// </summary>
    public void Prepare(string? path, bool looping, bool autoPlay)
    {
        if (string.IsNullOrEmpty(path))
        {
            ZDebug.LogError("[VideoPlayer]path is empty");
            return;
        }
        AutoPlay = autoPlay;
        Stop();
        (player!.Url, player.IsLooping) = (ZVideoManager.GetAbsolutePathOrURL(path), VideoPlayerType == VideoPlayerType.Reelix ? Loop : looping);
        player.Prepare();
    }

    /// <summary>Only a <see cref="VideoPlayerType.Reelix"/> begins anew while it plays, and plays without having been prepared.</summary>
    public void PlayCurrent(bool fromBegin)
    {
        // The && binds first: a missing player returns for both types, while the two state checks
        // concern VeltDefault alone.
        if (player is null || VideoPlayerType == VideoPlayerType.VeltDefault && (!player.IsPrepared || player.IsPlaying))
            return;
        if (fromBegin)
            player.Frame = 0;
        player.Play();
    }

    public void Pause() => player?.Pause();

    public void Seek(double time) => player?.Time = time;

    /// <summary>A <see cref="VideoPlayerType.VeltDefault"/> leaves its last picture there.</summary>
    public void Stop()
    {
        player?.Stop();
        // The default colour is fully transparent, which hides the last picture until OnStarted
        // sets white again.
        if (VideoPlayerType == VideoPlayerType.Reelix)
            image?.color = default;
    }

    /// <summary>
    /// There is one set of callbacks: a new call replaces all three, and a null drops the earlier
    /// one.
    /// </summary>
    public void AddListener(Action? onStarted, Action? onCompleted, Action<string>? onError) => (onStarted_, onCompleted_, onError_) = (onStarted, onCompleted, onError);

    public void RemoveAllListeners() => AddListener(null, null, null);

    void OnPrepared(VideoPlayer ready)
    {
        if (AutoPlay)
            ready.Play();
    }

    void OnStarted(VideoPlayer playing)
    {
        onStarted_?.Invoke();
        // The callback above may have stopped the player; without this check the picture that Stop
        // hid would show again.
        if (VideoPlayerType == VideoPlayerType.Reelix && playing.IsPlaying)
            image!.color = Color.White;
    }

    void OnCompleted(VideoPlayer playing) => onCompleted_?.Invoke();

    void OnError(VideoPlayer broken, string message)
    {
        ZDebug.LogError("[VideoPlayer]error:{0}", message);
        onError_?.Invoke(message);
    }
}
