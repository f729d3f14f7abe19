using Orvex;
using Orvex.Launch;
using VeltEngine;
using static Client.Tests.Views;

namespace Client.Tests;

/// <summary>The client from its logo to the sign-in, drawn into a small window. It starts once in a process.</summary>
public sealed class ShownClient : IDisposable
{
    public ShownClient()
    {
        VeltEngine.Screen.SetResolution(640, 360, false);
        LaunchScene.Prepare();
        EngineHost.Start(new HostOptions { Hidden = true, WaitsForLoads = true, Title = "tests" });
        Time.Clock = new SteppedClock(DateTimeOffset.UtcNow);
        LaunchScene.Open();
        Wait.Until(() => GameUpdater.Instance is { Status: EGameStatus.EFinish } && Exists("sign_in/box/enter"), () => EngineHost.Step(0.01f));
    }

    public void Dispose()
    {
        EngineHost.Stop();
        Time.Clock = TimeProvider.System;
    }
}
