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
    readonly List<(EGameStatus Status, Func<VeltTask> Work)> held_ = [];

    public EGameStatus Status { get; private set; }

    public override bool Init()
    {
        ZDebug.Init(enableFileLogForDebug: true);
        GameContext.Setup();
        ZLocalCacheClearManager.CheckLocalCacheAndClear();
        LocalUserDataManager.Init();
        return base.Init();
    }

    public override void UnInit()
    {
        base.UnInit();
        LocalUserDataManager.UnInit();
    }

    /// <summary>The start does not leave the state before the work is done. Several take turns in the order given.</summary>
    public void Hold(EGameStatus status, Func<VeltTask> work) => held_.Add((status, work));

    /// <summary>The whole start. Nobody waits for it: an error ends it where it is and is logged.</summary>
    public async VeltTask InitAsync()
    {
        ZReport.RecordLaunch();
        Screen.SleepTimeout = -1;
        Application.RunInBackground = true;
        Plugins.RegistGameLifeCyclePlugins(this);
        ZReport.AgreePrivacyAgreement();

        await enter(EGameStatus.ENone);
        ZFileWrapper.InitWrapper();
        await enter(EGameStatus.EStartup);
        await enter(EGameStatus.ENecessary);
        await checkNecessary();
        OnInit?.Invoke();
        await enter(EGameStatus.EHotUpdate);
        await hotUpdate();
        await Plugins.CheckEnvironment();
        await GameContext.LoadGameDevicesData();
        await enter(EGameStatus.EInitialize);
        await initGame();

        GameContext.DeviceData = null;
        GC.Collect();
        await Await(OnInitComplete);
        UpdaterUI.ShowProgressBar(false, "", 1, "");
        UpdaterUI.ShowRepairBtn(false);
        UpdaterUI.CloseDialog();
        await enter(EGameStatus.ENetLogin);
        ZReport.ReportEvent(Event.Launch);
        changeState(EGameStatus.EFinish);
    }

    public void Restart() => InitAsync().Forget();

    async VeltTask enter(EGameStatus status)
    {
        changeState(status);
        // What holds a state may add more.
        for (var i = 0; i < held_.Count; i++)
            if (held_[i].Status == status)
                await held_[i].Work();
    }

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
