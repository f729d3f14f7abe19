using DAraz;
using DAraz.Interface;
using Orvex.Launch;
using VeltEngine;

namespace Orvex;

/// <summary>
/// Takes the player from scene to scene, and from place to place within one: as the server orders it, as the client asks for it,
/// or without a server. One flow runs at a time. A new one cancels it and begins when it has undone what it had begun.
/// </summary>
public sealed partial class SceneSwitchController(
    LocalSwitchWorkFlow localSwitchWorkFlow, RequestTransferWorkFlow requestTransferWorkFlow,
    NotifyRequestTransferWorkFlow notifyRequestTransferWorkFlow, NotifyTeleportWorkFlow notifyTeleportWorkFlow,
    DirectEnterSceneWorkFlow directEnterSceneWorkFlow) : ZSingleton<SceneSwitchController>, ILifecycle, ILoginLogout
{
    const int LoginScene = 1;

    readonly Queue<SceneSwitchData> started_ = new();
    SceneSwitchData? switchCtx_;
    bool isRunning_;

    /// <summary>The scene, and which instance of it, that the server has led the client to.</summary>
    public int ServerSceneId { get; set; }

    public string ServerSceneGuid { get; set; } = "";

    public SceneSwitchType SwitchType => switchCtx_?.SwitchType ?? SceneSwitchType.None;

    public bool IsCrossSceneSwitching => SwitchType == SceneSwitchType.CrossScene;

    public bool IsTeleportSwitching => SwitchType is SceneSwitchType.LongTeleport or SceneSwitchType.ShortTeleport;

    /// <summary>On the way by the server's word; a local change does not count.</summary>
    public bool IsSwitching => IsCrossSceneSwitching || IsTeleportSwitching;

    /// <summary>Also while something cancelled is still being undone.</summary>
    internal bool IsRunning => isRunning_;

    public bool IsShowLoadingUI => switchCtx_ is { IsShowLoadingUI: true };

    public void Init()
    {
        if (GameUpdater.Instance is { } updater)
            updater.OnInitComplete += OnGameInitComplete;
    }

    public void OnLogin() { }

    public void OnLogout() => EndEntry();

    public void UnInit()
    {
        if (GameUpdater.Instance is { } updater)
            updater.OnInitComplete -= OnGameInitComplete;
        CancelLastSwitch();
    }

    VeltTask OnGameInitComplete() => StartLocalSwitchWorkFlow(LoginScene);

    void CancelLastSwitch(SceneSwitchExceptionCode reason = SceneSwitchExceptionCode.None)
    {
        switchCtx_?.Cancel(reason);
        switchCtx_ = null;
    }

    void Start(SceneSwitchData context)
    {
        CancelLastSwitch();
        // The last word on the scene before may still come.
        context.NotifyQueue.Ignore(SceneSwitchWaitType.NotifyLoadSceneEnd);
        switchCtx_ = context;
        started_.Enqueue(context);
        if (!isRunning_)
            RunAll().Forget();
    }

    async VeltTask RunAll()
    {
        isRunning_ = true;
        while (started_.TryDequeue(out var context))
            await Run(context);
        isRunning_ = false;
    }

    async VeltTask Run(SceneSwitchData context)
    {
        var name = context.WorkFlow.GetType().Name;
        try
        {
            await context.WorkFlow.ExecuteAsync(context, context.CancelSource);
        }
        catch (ZCancelException)
        {
            ZDebug.LogProduct($"[SceneSwitcher][{name}] canceled");
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"[SceneSwitcher][{name}] error: {e}");
            // All others lead back to the sign-in.
            if (e is not RequestSwitchSceneException)
                EndEntry();
        }
        if (context.ExceptionCode != SceneSwitchExceptionCode.None)
            EndEntry();
        var isLast = switchCtx_ == context;
        if (isLast)
            switchCtx_ = null;
        context.End();
        if (isLast && switchCtx_ == null && entry_ is { } info)
            ResumeEntry(info);
    }
}
