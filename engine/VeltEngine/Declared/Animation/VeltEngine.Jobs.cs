#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static partial class Jobs { public static JobHandle ScheduleParallel<T>(T job, EntityQuery q, JobHandle after = default) where T : IChunkJob => throw null!; }
