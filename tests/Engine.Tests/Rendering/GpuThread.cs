using System.Collections.Concurrent;
using VeltEngine;
using VeltEngine.Sdft;

namespace Engine.Tests;

/// <summary>
/// The thread that owns the hidden window and its context for the whole test run: GL belongs to one thread, tests come on
/// any. A driver's error fails the test that caused it.
/// </summary>
static class GpuThread
{
    static readonly BlockingCollection<Action> work = [];

    static GpuThread() => new Thread(() =>
    {
        foreach (var action in work.GetConsumingEnumerable())
            action();
    }) { IsBackground = true, Name = "GPU tests" }.Start();

    public static void Run(Action test, int width = 320, int height = 180)
    {
        var done = new TaskCompletionSource();
        work.Add(() =>
        {
            try
            {
                Screen.SetResolution(width, height, false);
                EngineHost.Start(new HostOptions { Hidden = true, Title = "tests" });
                // Tests of other threads add letters that the device does not get.
                SdfAtlas.Texture.Apply();
                var errors = GraphicsDevice.ErrorCount;
                try
                {
                    test();
                }
                finally
                {
                    EngineHost.Stop();
                }
                Assert.Equal(errors, GraphicsDevice.ErrorCount);
                done.SetResult();
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        });
        // A driver that never comes back may not keep the whole run from its end.
        Assert.True(((IAsyncResult)done.Task).AsyncWaitHandle.WaitOne(TimeSpan.FromMinutes(20)), "the driver hangs");
        done.Task.GetAwaiter().GetResult();
    }
}
