namespace VeltEngine;

/// <summary>Work on native data, split over the processor's cores where it has many parts. Every call returns when the work is done.</summary>
public static partial class Jobs
{
    /// <summary>Threads that help at once, of those that there are.</summary>
    public static int MostWorkers { get; set; } = int.MaxValue;

    public static void Run<T>(T job) where T : IJob => job.Execute();

    public static JobHandle Schedule<T>(T job, JobHandle after = default) where T : IJob
    {
        job.Execute();
        return default;
    }

    /// <summary>Threads take <paramref name="batch"/> indices at a time.</summary>
    public static JobHandle ScheduleFor<T>(T job, int count, int batch, JobHandle after = default) where T : IForJob
    {
        JobWorkers.Run(job, count, Math.Max(batch, 1));
        return default;
    }
}
