namespace ZResource;

/// <summary>
/// Measures how long the engine itself works on what it has loaded in a frame, since that leaves less time for our own loading.
/// </summary>
static class InjectPreloadingTime
{
    sealed class BeforeUpdatePreloading;

    sealed class AfterUpdatePreloading;

    static long lastPreloadingTicks;

    /// <summary>Counts once: a loop that does not measure must not pay for ever for the last frame of one that did.</summary>
    public static long TakeTicks()
    {
        var ticks = lastPreloadingTicks;
        lastPreloadingTicks = 0;
        return ticks;
    }

    public static void Inject()
    {
        var loop = FrameLoop.Get();
        var early = Array.FindIndex(loop.Steps, step => step.Type == typeof(EarlyUpdate));
        if (early < 0)
            return;
        loop.Steps[early].Steps = InsertCustomUpdatePreloadingSteps(loop.Steps[early].Steps);
        FrameLoop.Set(loop);
    }

    internal static FrameStep[] InsertCustomUpdatePreloadingSteps(FrameStep[] steps)
    {
        var at = Array.FindIndex(steps, step => step.Type == typeof(EarlyUpdate.LoadIntegration));
        if (at < 0)
        {
            EngineConsole.LogError("UpdatePreloading not found!");
            return steps;
        }
        return
        [
            .. steps[..at],
            new() { Type = typeof(BeforeUpdatePreloading), Steps = [], Update = ResourceManager.Watch.Restart },
            steps[at],
            new() { Type = typeof(AfterUpdatePreloading), Steps = [], Update = StoreTime },
            .. steps[(at + 1)..],
        ];
    }

    static void StoreTime()
    {
        ResourceManager.Watch.Stop();
        lastPreloadingTicks = ResourceManager.Watch.Elapsed.Ticks;
    }
}
