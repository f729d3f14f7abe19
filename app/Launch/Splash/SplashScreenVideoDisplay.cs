using Orvex.Core;
using Sonvex;
using VeltEngine;
using VeltEngine.UI;

namespace Orvex.ZGame;

/// <summary>Plays a video that came with the program over the whole screen, with one of two players.</summary>
public sealed class SplashScreenVideoDisplay : VeltBehaviour
{
    const string Folder = "splashScreen", Ending = "_mobile.mp4";

    public VideoPlayer? Player;
    public MediaPlayer? MediaPlayer;

    [SerializeField] SplashScreenVideoType curVideoType_ = SplashScreenVideoType.Movanta;

    RawImage? rawImage_;
    MediaDisplay? display_;
    RenderTexture? renderTexture_;
    Action? onCompleted_;

    public SplashData? CurSplashData { get; set; }

    protected override void Awake()
    {
        if (GameContext.IsEmulator || GameContext.OSBrand == "Harmony")
            curVideoType_ = SplashScreenVideoType.VeltDefault;
        if (curVideoType_ == SplashScreenVideoType.VeltDefault)
            InitVideoPlay();
        else
            InitMediaPlay();
    }

    void InitVideoPlay()
    {
        if (!Player)
            return;
        rawImage_ = Scenode.AddComponent<RawImage>();
        // One more than the video has, so that its edge never shows.
        renderTexture_ = new RenderTexture(new RenderTextureDescriptor { Width = 1921, Height = 1081, Format = GraphicsFormat.R8G8B8A8_SRGB });
        rawImage_.Texture = Player!.Target = renderTexture_;
        Player.Prepared += OnPrepared;
        Player.LoopPointReached += OnEnd;
    }

    void InitMediaPlay()
    {
        if (!MediaPlayer)
            return;
        display_ = Scenode.AddComponent<MediaDisplay>();
        display_.Player = MediaPlayer;
        MediaPlayer!.Events += OnMediaPlayerEvent;
    }

    /// <param name="path">Name of the video without its ending.</param>
    public void Play(string path, Action? onCompleted)
    {
        onCompleted_ = onCompleted;
        var file = getVideoAbsolutePath(path);
        if (curVideoType_ == SplashScreenVideoType.Movanta)
            MediaPlayer?.Open(file);
        else if (Player)
        {
            Player!.Stop();
            Player.Url = file;
            Player.Play();
        }
        if (GameContext.Channel == GameContext.PublishChannel.Halcyra)
            SoundEngine.Post("Halcyra_Logo", FindFirst<SoundListener>()?.Scenode);
    }

    public void Stop()
    {
        if (curVideoType_ == SplashScreenVideoType.VeltDefault)
        {
            Player?.Stop();
            return;
        }
        MediaPlayer?.Stop();
        MediaPlayer?.Close();
    }

    internal static string getVideoAbsolutePath(string path) => Path.Combine(Application.StreamingAssetsPath, Folder, path + Ending);

    void OnPrepared(VideoPlayer player) => player.Play();

    void OnEnd(VideoPlayer player) => Complete();

    void OnMediaPlayerEvent(MediaPlayer player, MediaEvent what, int error)
    {
        if (what == MediaEvent.Finished)
            Complete();
    }

    void Complete()
    {
        Stop();
        // The callback may start the next video.
        var completed = onCompleted_;
        onCompleted_ = null;
        completed?.Invoke();
    }

    /// <summary>A hidden display never calls back.</summary>
    protected override void OnDisable() => onCompleted_ = null;

    protected override void OnDestroy()
    {
        if (rawImage_ && Player)
        {
            rawImage_!.Texture = null;
            Player!.Prepared -= OnPrepared;
            Player.LoopPointReached -= OnEnd;
        }
        if (renderTexture_)
            DestroyImmediate(renderTexture_!);
        if (display_ && MediaPlayer)
        {
            MediaPlayer!.Events -= OnMediaPlayerEvent;
            Stop();
            display_!.Player = null;
        }
        CurSplashData = null;
    }
}
