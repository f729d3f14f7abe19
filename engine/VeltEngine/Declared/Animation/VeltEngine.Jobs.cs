#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static partial class Jobs { public static JobHandle ScheduleParallel<T>(T job, EntityQuery q, JobHandle after = default) where T : IChunkJob => throw null!; }

public static partial class Jobs
{
    public static void Run<T>(T job) where T : IJob => throw null!;
    public static JobHandle Schedule<T>(T job, JobHandle after = default) where T : IJob => throw null!;
    public static JobHandle ScheduleFor<T>(T job, int count, int batch, JobHandle after = default) where T : IForJob => throw null!;
    public static JobHandle ScheduleTransforms<T>(T job, IReadOnlyList<Transform> transforms, JobHandle after = default) where T : ITransformJob => throw null!;
}
