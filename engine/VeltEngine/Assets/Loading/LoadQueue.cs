using System.Diagnostics;

namespace VeltEngine;

/// <summary>All loading that is under way. Its main-thread half runs in the step LoadIntegration within a time limit.</summary>
static class LoadQueue
{
    static readonly List<LoadJob> Jobs = [];
    static LoadJob? current;

    static TimeSpan Limit => TimeSpan.FromMilliseconds(Application.BackgroundLoadingPriority switch
    {
        BackgroundPriority.Low => 2,
        BackgroundPriority.BelowNormal => 4,
        BackgroundPriority.Normal => 10,
        _ => 50,
    });

    public static T Start<T>(LoadJob job, T operation) where T : AsyncOperation
    {
        Jobs.Add(job);
        if (job.HasPreparation)
            ThreadPool.UnsafeQueueUserWorkItem(static job => job.RunPrepare(), job, preferLocal: false);
        return operation;
    }

    public static void Integrate()
    {
        if (EngineHost.WaitsForLoads)
            Jobs.ForEach(static job => job.EndPrepare());
        // A driver that works beside the game lets the first piece that needs it wait for the last picture. If that counted, each frame would make a single one.
        var mayWait = GraphicsDevice.HasGl && GraphicsDevice.DrawsWithProcessor;
        var start = Stopwatch.GetTimestamp();
        do
        {
            var begun = Stopwatch.GetTimestamp();
            // A job that was begun is finished first: others may already use what it made.
            if ((current ??= TakeNext()) is not { } job)
                return;
            if (Advance(job))
            {
                current = null;
                job.Operation.Complete();
            }
            if (mayWait && Stopwatch.GetElapsedTime(begun) >= Limit)
                (mayWait, start) = (false, start + Stopwatch.GetTimestamp() - begun);
        }
        while (EngineHost.WaitsForLoads || Stopwatch.GetElapsedTime(start) < Limit);
    }

    static bool Advance(LoadJob job)
    {
        try
        {
            return job.Integrate();
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
            return true;
        }
    }

    static LoadJob? TakeNext()
    {
        var best = -1;
        for (var i = 0; i < Jobs.Count; i++)
            if (Jobs[i].IsReady && (best < 0 || Jobs[i].Operation.Priority > Jobs[best].Operation.Priority))
                best = i;
        if (best < 0)
            return null;
        var job = Jobs[best];
        Jobs.RemoveAt(best);
        return job;
    }

    public static void Clear()
    {
        Jobs.Clear();
        current = null;
    }
}
