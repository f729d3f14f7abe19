/*
 * Runs a chunk job over the chunks of a query. They are first gathered in a static list, one for
 * each job type, because JobWorkers hands out indices and a query is only enumerated.
 */
using VeltEngine.Entities;

namespace VeltEngine;

public static partial class Jobs
{
    /// <summary>Below this a thread costs more than it saves.</summary>
    const int ChunksAtOnce = 128;

    public static JobHandle ScheduleParallel<T>(T job, EntityQuery q, JobHandle after = default) where T : IChunkJob
    {
        var chunks = ChunkRun<T>.Chunks;
        // Drops what a run that ended in an exception left behind.
        chunks.Clear();
        foreach (var chunk in q)
            chunks.Add(chunk);
        JobWorkers.Run(new ChunkRun<T> { Job = job }, chunks.Count, ChunksAtOnce);
        chunks.Clear();
        return default;
    }

    struct ChunkRun<T> : IForJob where T : IChunkJob
    {
        public static readonly List<Chunk> Chunks = [];

        public T Job;

        public void Execute(int index) => Job.Execute(Chunks[index], index);
    }
}
