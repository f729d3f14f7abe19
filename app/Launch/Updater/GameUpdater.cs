using DAraz;
using Halvor.Plugins;
using Halvor.Plugins.Report;
using Orvex.Core;
using Orvex.SDK;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.Launch;

/// <summary>
/// Takes the client from a cold start to the running game and passes the engine's frames on to it. Lives as long as the
/// process.
/// </summary>
public sealed partial class GameUpdater : ZMonoSingleton<GameUpdater>, DAraz.Interface.IInitAsync, IGameLifeCycleEvents
{
    public EGameStatus Status { get; private set; }

    public override bool Init()
    {
        ZDebug.Init(enableFileLogForDebug: true);
        GameContext.Setup();
        ZLocalCacheClearManager.CheckLocalCacheAndClear();
        LocalUserDataManager.Init();
        GameContext.ChooseScreens();
        ZDeepLinkUtil.Init();
        return base.Init();
    }

    public override void UnInit()
    {
        base.UnInit();
        LocalUserDataManager.UnInit();
    }

    /// <summary>The whole start. Nobody waits for it: an error ends it where it is and is logged.</summary>
    public async VeltTask InitAsync()
    {
        ZReport.RecordLaunch();
        await CheckIsNotSupportEmulator();
        await CheckAndroidEmulatorUseDriectXAPI();
        Screen.SleepTimeout = -1;
        Application.RunInBackground = true;
        Plugins.RegistGameLifeCyclePlugins(this);
        ZReport.AgreePrivacyAgreement();

        changeState(EGameStatus.ENone);
        ZFileWrapper.InitWrapper();
        changeState(EGameStatus.EStartup);
        await GameEntry.ShowingLogo();
        if (!GameContext.IsOfficalVersion)
            Reporter.Open();
        await CheckHardware();
        changeState(EGameStatus.ENecessary);
        await checkNecessary();
        OnInit?.Invoke();
        await showAlert();
        changeState(EGameStatus.EHotUpdate);
        await hotUpdate();
        await Plugins.CheckEnvironment();
        await GameContext.LoadGameDevicesData();
        changeState(EGameStatus.EInitialize);
        await PackageRepair.CheckInstalled();
        await initGame();

        GameContext.DeviceData = null;
        await Await(OnInitComplete);
        UpdaterUI.ShowProgressBar(false, "", 1, "");
        UpdaterUI.ShowRepairBtn(false);
        UpdaterUI.CloseDialog();
        changeState(EGameStatus.ENetLogin);
        await GameEntry.HideLogo();
        ZReport.ReportEvent(Event.Launch);
        changeState(EGameStatus.EFinish);
    }

    public void Restart() => InitAsync().Forget();

    void changeState(EGameStatus status)
    {
        Status = status;
        StateChanged?.Invoke(status);
    }

    static async VeltTask Await(Func<VeltTask>? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            await handler();
    }
}
