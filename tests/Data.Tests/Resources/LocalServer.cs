/*
 * Answers web requests on background threads while the test steps the engine by hand. The
 * constructor starts the engine and the listener, and StepUntil and Result advance frames until an
 * answer has arrived.
 */
using System.Net;
using VeltEngine;

namespace Data.Tests;

/// <summary>A web server of the test, and the engine whose frames its answers arrive in.</summary>
sealed class LocalServer : IDisposable
{
    readonly HttpListener listener;

    public LocalServer(Action<HttpListenerContext> answer)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        listener = WebListener.Start(out var address);
        Address = address;
        _ = Serve(answer);
    }

    public string Address { get; }

    /// <summary>
    /// Runs eachFrame before the step, and the short sleep gives the server's threads time to
    /// answer.
    /// </summary>
    public static void StepUntil(Func<bool> done, Action? eachFrame = null) => Wait.Until(done, () =>
    {
        eachFrame?.Invoke();
        EngineHost.Step(0.1f);
        Thread.Sleep(1);
    });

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
            // Each answer gets a task of its own, so one that blocks does not keep the next
            // request from being accepted. Tests that hold several requests at a gate depend on
            // this.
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
