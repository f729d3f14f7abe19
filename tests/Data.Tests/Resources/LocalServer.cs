using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using VeltEngine;

namespace Data.Tests;

/// <summary>A web server of the test, and the engine whose frames its answers arrive in.</summary>
sealed class LocalServer : IDisposable
{
    readonly HttpListener listener = new();

    public LocalServer(Action<HttpListenerContext> answer)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Serve(answer);
    }

    public string Address { get; } = $"http://127.0.0.1:{FreePort()}/";

    public static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    public static void StepUntil(Func<bool> done, Action? eachFrame = null)
    {
        for (var clock = Stopwatch.StartNew(); !done(); Thread.Sleep(1))
        {
            Assert.True(clock.ElapsedMilliseconds < 10_000, "Nothing happens any more.");
            eachFrame?.Invoke();
            EngineHost.Step(0.1f);
        }
    }

    public static T Result<T>(VeltTask<T> task)
    {
        StepUntil(() => task.Status != VeltTaskStatus.Pending);
        return task.GetAwaiter().GetResult();
    }

    async Task Serve(Action<HttpListenerContext> answer)
    {
        while (listener.IsListening)
        {
            var context = await listener.GetContextAsync();
            _ = Task.Run(() =>
            {
                answer(context);
                context.Response.Close();
            });
        }
    }

    public void Dispose()
    {
        listener.Close();
        EngineHost.Stop();
    }
}
