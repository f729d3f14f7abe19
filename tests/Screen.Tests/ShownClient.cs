using Orvex;
using Orvex.Launch;
using VeltEngine;
using static Client.Tests.Views;

namespace Screen.Tests;

/// <summary>The client from its logo to the sign-in, drawn into a small window. It starts once in a process.</summary>
public sealed class ShownClient : IDisposable
{
    public ShownClient()
    {
        VeltEngine.Screen.SetResolution(640, 360, false);
        LaunchScene.Prepare();
        EngineHost.Start(new HostOptions { Hidden = true, Title = "tests" });
        LaunchScene.Open();
        for (var end = Environment.TickCount64 + 300_000; GameUpdater.Instance is not { Status: EGameStatus.EFinish } || !Exists("sign_in/box/enter"); EngineHost.Step(0.01f))
            Assert.True(Environment.TickCount64 < end, "The client did not start within five minutes.");
    }

    public void Dispose() => EngineHost.Stop();
}
