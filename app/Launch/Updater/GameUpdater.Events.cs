using DAraz;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.Launch;

partial class GameUpdater
{
    /// <summary>Every frame, also during the start.</summary>
    public event Action<float>? OnUpdate;

    /// <summary>Late in every frame of the running game.</summary>
    public event Action<float>? OnLateUpdate;

    /// <summary>In every fixed step of the running game.</summary>
    public event Action<float>? OnFixedUpdate;

    public event Action<EGameStatus>? StateChanged;
    public event Action<bool>? OnFocus;

    /// <summary>Once, before anything is updated or loaded.</summary>
    public event Action? OnInit;

    /// <summary>The program quits.</summary>
    public event Action? OnTerminal;

    /// <summary>The start waits for all that is asked here before it goes on: first to make the game ready, then to hear that it is.</summary>
    public event Func<VeltTask>? OnInitGame, OnInitComplete;

    protected override void Update()
    {
        // The running game does it among all other managers.
        if (Status != EGameStatus.EFinish && ZResLoader.IsCreated)
            ZResLoader.Instance.Update(Time.DeltaTime);
        OnUpdate?.Invoke(Time.DeltaTime);
    }

    protected override void LateUpdate()
    {
        if (Status == EGameStatus.EFinish)
            OnLateUpdate?.Invoke(Time.DeltaTime);
    }

    protected override void FixedUpdate()
    {
        if (Status == EGameStatus.EFinish)
            OnFixedUpdate?.Invoke(Time.FixedDeltaTime);
    }

    protected override void OnApplicationFocus(bool focused) => OnFocus?.Invoke(focused);

    /// <summary>The process ends after this: whoever fails must not keep the others from saving.</summary>
    protected override void OnApplicationQuit()
    {
        base.OnApplicationQuit();
        // Should the end of the game hang or crash, only what it changes itself is lost.
        save();
        foreach (var handler in Delegate.EnumerateInvocationList(OnTerminal))
        {
            try
            {
                handler();
            }
            catch (Exception e)
            {
                ZDebug.LogError(e);
            }
        }
        // The game has silenced the log, but lost settings have to be explained.
        ZDebug.AvoidPrint = false;
        save();
    }

    static void save()
    {
        LocalUserDataManager.Save();
        Preferences.Save();
    }
}
