using VeltEngine;

namespace ZPhysx.Velt;

static class PxStreamingTaskUtils
{
    /// <summary>So many at once; the next begin when all of these are done.</summary>
    public static async VeltTask BatchRun(SpawnColliderTask[] tasks, int batchSize)
    {
        foreach (var batch in tasks.Chunk(batchSize))
            await VeltTask.WhenAll([.. batch.Select(task => task.Run())]);
    }
}
