/*
 * Handle to an inserted pose job, used to replace its struct data or remove it.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public sealed class JobNode { public void SetData<T>(in T job) where T : struct, IPoseJob => throw null!; public void Remove() => throw null!; }
