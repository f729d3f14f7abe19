/*
 * Holds the life of the entry's object: Awake resets the shared state, Start goes to Startup
 * directly or by way of the consent check, and Update drives either the splash or the logo.
 * Startup subscribes to the updater before it starts it, and onStateChange passes the updater's
 * states on to the logo's steps. OnDestroy takes back the subscription and the static instance.
 */
using Orvex.Core;
using Sonvex;
using VeltEngine;
using VeltEngine.EventSystems;

namespace Orvex.Launch;

/// <summary>
/// Comes first: asks for the player's consent where that is needed, shows splash screens and the logo, and starts the
/// updater meanwhile. Goes when the logo has left the screen.
/// </summary>
[ExecutionOrder(-1000)]
public sealed partial class GameEntry : VeltBehaviour
{
    const int StartFrameRate = 60;

    static GameEntry? instance_;

    EGameStatus status_;
    bool isUpdaterInited_;

    protected override void Awake()
    {
        GameContext.FrameRate = StartFrameRate;
        ResolutionManager.Restore();
        GameContext.VeltThreadContext = MainThread.Context;
        instance_ = this;
        // The flags are static and outlast an entry; left set, they would end the waits for a new
        // logo at once.
        isShowOver_ = isHideOver_ = false;
        DontDestroyOnLoad(Scenode);
        if (FindFirst<EventSystem>() is { } events)
            DontDestroyOnLoad(events.Scenode);
    }

    protected override void Start()
    {
        if (GameContext.Channel == GameContext.PublishChannel.Halcyra)
            CheckPrivacyAndPermissionStatusAsync().Forget();
        else
            Startup();
    }

    void Startup()
    {
        // The flag prevents a second subscription and tells OnDestroy that there is one to remove.
        if (GameUpdater.Instance is { } updater && !isUpdaterInited_)
        {
            updater.StateChanged += onStateChange;
            isUpdaterInited_ = true;
        }
        StartSound();
        initLogoShow();
        initSplashScreen();
        // Comes last: a state change may set logoShowStep_, which initLogoShow would overwrite if
        // it ran afterwards.
        GameUpdater.Instance?.InitAsync().Forget();
    }

    static void StartSound()
    {
        Instantiate(BuiltIn.Load<Scenode>("tmplets/InitAudio") ?? throw new FileNotFoundException("Failed to load InitAudio"));
        DontDestroyOnLoad(new Scenode("ListenerProxy", typeof(SoundListener)));
        BankManager.Load("PreHotUpdate");
    }

    protected override void Update()
    {
        if (isShowSplashScreen_)
            updateSplashScreen();
        else
            updateLogoState();
    }

    void onStateChange(EGameStatus status)
    {
        // Takes effect at the next updateLogoState, so a splash that is still running is finished
        // first.
        if (status == EGameStatus.ENetLogin)
            logoShowStep_ = LogoShowStep.StartHideLogo;
        status_ = status;
    }

    protected override void OnDestroy()
    {
        // IsInitialized is asked first, so Instance is not touched when the updater is not
        // initialized.
        if (isUpdaterInited_ && GameUpdater.IsInitialized && GameUpdater.Instance is { } updater)
            updater.StateChanged -= onStateChange;
        isUpdaterInited_ = false;
        // Another entry may have taken the place already; only an own reference is cleared.
        if (instance_ == this)
            instance_ = null;
    }
}
