using System.Runtime.CompilerServices;
using VeltEngine;
using ZResource;

namespace Data.Tests;

/// <summary>The resource loader as the game runs it, with a clock that tests turn. Its packages are those of the program, or of a <see cref="PackedContent"/>.</summary>
sealed class RunningLoader : IDisposable
{
    const float FrameTime = 0.1f;

    float now;

    public RunningLoader(bool isDownloaded = false)
    {
        if (!isDownloaded && EngineHost.Options is not { Hidden: true })
            EngineHost.Start(new HostOptions { Headless = true });
        (ResourceManager.PkgMode, ResourceManager.SmallPacket) = (true, isDownloaded);
        ResourceManager.Clock = () => now;
        Loader.Init();
        try
        {
            Finish(Loader.InitAsync());
        }
        catch
        {
            // Else its packages would stay for the tests after it.
            Dispose();
            throw;
        }
    }

    public ZResLoader Loader => ZResLoader.Instance;

    public void Step()
    {
        now += FrameTime;
        EngineHost.Step(FrameTime);
        Loader.Update(FrameTime);
    }

    public void Pass(float seconds)
    {
        for (var end = now + seconds; now < end;)
            Step();
    }

    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Wait.Until(condition, Step, what);

    public void Finish(VeltTask task)
    {
        Until(() => task.Status != VeltTaskStatus.Pending);
        task.GetAwaiter().GetResult();
    }

    public T Finish<T>(VeltTask<T> task)
    {
        Until(() => task.Status != VeltTaskStatus.Pending);
        return task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Loader.UnInit();
        ResourceManager.Clock = () => Time.RealtimeSinceStartup;
        EngineHost.Stop();
    }
}
