using DAraz;
using DAraz.Interface;
using DAraz.Timer;
using Halvor.Rendering;
using Orvex.Launch;
using Orvex.Physx;
using Orvex.SDK;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZUi;
using Quilmet.ZRpc;
using Tiderun;
using VeltEngine;
using ZRpc;

namespace Orvex.Core;

/// <summary>
/// The running game: makes the managers and lets them take part in its life. Making it registers and initializes
/// everything that a start needs at once; <see cref="InitAsync"/> does the rest over many frames.
/// </summary>
public sealed partial class Game : ZSingleton<Game>, ILifecycle, IInitAsync, IUpdate, IPostUpdate, ILateUpdate, IFixedUpdate, ILoginLogout, ISceneLifecycle, ICharEnterExit
{
    const float StartPictureTime = 1f / 15;

    readonly GameDrivers drivers_ = new();
    readonly GameInitializer initializer_;

    public Game()
    {
        // Managers ask for the game while it is still being made.
        Install(this);
        initializer_ = new(drivers_.Initializers, PackageRepair.ExplainFailedStart);
        registerAll();
        Init();
    }

    /// <summary>The object that lives as long as the game.</summary>
    public Scenode GameRoot { get; private set; } = null!;

    public ZTimer? Timer { get; private set; }

    static bool IsFinished => GameUpdater.Instance is { Status: EGameStatus.EFinish };

    public void Init()
    {
        var updater = GameUpdater.Instance!;
        GameRoot = updater.Scenode;
        GameData.Provide(GameRoot);
        DIScopeManager.Instance.InitGameLifetimeScope(GameRoot.Transform, scope =>
        {
            scope.AddConfigure(builder => diInstallers_.ForEach(install => install(builder)));
            scope.AddTiderunConfigure((builder, options) => tiderunDIInstallers_.ForEach(install => install(builder, options)));
        });
        ZServerTime.Instance.Scene = new ServerTimeScene();
        ZServerTime.Instance.Link = new ServerLink(ZRpcCtrl.Instance, DIScopeManager.Instance.Resolve<WorldNetworkController>()!);
        SceneMgr.Instance.Listeners = this;
        SceneConfigMgr.Instance.CurrentScene = SceneMgr.Instance;
        drivers_.Init();
        GamePhysics.Instance.StartAsyncSimulate();

        updater.OnUpdate += Update;
        updater.OnLateUpdate += LateUpdate;
        updater.OnFixedUpdate += FixedUpdate;
        updater.OnFocus += OnFocus;
        updater.OnInitGame += InitAsync;
        updater.OnTerminal += UnInit;
        Timer = ZTimer.GloabalTimer;
        Publish(new AfterGameInitEvent());
    }

    /// <summary>Ends with the last initializer.</summary>
    public async VeltTask InitAsync()
    {
        GameContext.BackgroundLoadingHighPriority = true;
        // All this takes many frames: none is held back, few draw, and those no world behind the bar. The first change of scene ends that.
        (Application.TargetFrameRate, RenderQuality.LeastPictureTime) = (-1, StartPictureTime);
        QualityGradeSetting.IsFullScreenUI = true;
        await initializer_.Run();
        await ZRenderPipelineAsset.Use();
        QualityListeners.Report += ZReport.ReportGraphicQuality;
        QualityListeners.FillDisplay = ResolutionManager.SetMobileResolution;
        if (ZDevices.IsCloudGame)
            QualityGradeConditionChecker.SetCloudGameQualityGrade();
        await QualityGradeSetting.Init();
        // The settings chose the pace of play, which the first scene begins.
        Application.TargetFrameRate = -1;
        postInitGame();
    }

    void postInitGame()
    {
        Publish(new AfterGameAsyncInitEvent());
        if (LuaClient.Instance is not { } scripts)
            return;
        ZUiLuaBind.Register(LuaClient.GetMainState());
        scripts.LateInit();
    }

    /// <summary>The program quits. What was made last ends first.</summary>
    public void UnInit()
    {
        ZDebug.AvoidPrint = true;
        QualityGradeSetting.UnInit();
        QualityListeners.Report -= ZReport.ReportGraphicQuality;
        RenderPipelineAsset.Current = null;
        Timer?.UnInit();
        drivers_.UnInit();
        if (GameUpdater.Instance is { } updater)
        {
            updater.OnUpdate -= Update;
            updater.OnLateUpdate -= LateUpdate;
            updater.OnFixedUpdate -= FixedUpdate;
            updater.OnFocus -= OnFocus;
            updater.OnInitGame -= InitAsync;
            updater.OnTerminal -= UnInit;
        }
        ZDebug.UnInit();
    }

    static void OnFocus(bool focused)
    {
        if (LuaClient.Instance is { } scripts)
            scripts.CallTableFunc(null, "Z.Game.OnApplicationFocus", focused);
    }

    static void Publish<T>(T message) => GlobalBroker.GetPublisher<T>().Publish(message);
}
