/*
 * CookMesh queues a record and awaits its source, a task cooks the batch, and EndCook completes
 * the sources from LateUpdate or UnInit. The lists have no lock, so all calls belong on one
 * thread; the tasks touch only their own items.
 */
using DAraz;
using DAraz.Interface;
using VeltEngine;

namespace ZPhysx.Velt;

/// <summary>
/// Cooks meshes beside the main thread. Small ones of one frame are cooked together, large ones at once; the results come with
/// the late update.
/// </summary>
public sealed class MeshCookFactory : ZSingleton<MeshCookFactory>, ILifecycle, ILateUpdate
{
    const int BatchCookByteSize = 131072, MaxDelayMs = 200;

    sealed record CookItem(byte[] Record, bool IsConvex, VeltTaskSource<nint> Source)
    {
        /// <summary>
        /// Written by the task, read once it has ended. It stays 0 if cooking fails, and the waiter
        /// then gets null.
        /// </summary>
        public nint Result;

        public void Cook() => Result = IsConvex ? ConvexMesh.CreateMesh(Record, true) : TriangleMesh.CreateMesh(Record, true);
    }

    readonly record struct Batch(List<CookItem> Items, Task Work, long Since);

    readonly List<Batch> cooking_ = [];
    List<CookItem> open_ = [];
    long openSize_;

    /// <summary>Null for a damaged record.</summary>
    public async VeltTask<M?> CookMesh<M>(byte[] record) where M : MeshBase
    {
        var isConvex = typeof(M) == typeof(ConvexMesh);
        var item = new CookItem(record, isConvex, new());
        if (record.Length >= BatchCookByteSize)
            Submit([item]);
        else
        {
            open_.Add(item);
            // Records of 100000 and 40000 bytes make 140000, over the limit of 131072, so they
            // start at once without waiting for the late update.
            if ((openSize_ += record.Length) >= BatchCookByteSize)
                SubmitBatch();
        }
        var mesh = await item.Source.Task;
        return mesh == 0 ? null : (M)(MeshBase)(isConvex ? new ConvexMesh(mesh) : new TriangleMesh(mesh));
    }

    public void Init() { }

    public void LateUpdate(float deltaTime)
    {
        EndCook(EngineHost.WaitsForLoads);
        SubmitBatch();
    }

    public void UnInit()
    {
        // Submitting comes first here, so that the wait includes the open batch and nobody is left
        // waiting.
        SubmitBatch();
        EndCook(true);
    }

    void SubmitBatch()
    {
        if (open_.Count == 0)
            return;
        // The task walks this list, so a new one must take its place before more items are added.
        Submit(open_);
        (open_, openSize_) = ([], 0);
    }

    void Submit(List<CookItem> items) =>
        cooking_.Add(new(items, Task.Run(() => items.ForEach(item => item.Cook())), Environment.TickCount64));

    /// <summary>Hands out what is done. What takes too long is waited for.</summary>
    void EndCook(bool all)
    {
        for (var i = 0; i < cooking_.Count; i++)
        {
            var batch = cooking_[i];
            // Without all, an unfinished batch is left alone for up to 200 ms; after that this
            // thread blocks for it.
            if (!all && !batch.Work.IsCompleted && Environment.TickCount64 - batch.Since <= MaxDelayMs)
                continue;
            // Stepping back keeps the next batch from being skipped: removing index 0 gives -1,
            // and the loop returns to 0.
            cooking_.RemoveAt(i--);
            // Unlike Wait, WaitAny does not throw when the task failed, so the error is logged and
            // the waiters still get their results.
            Task.WaitAny(batch.Work);
            if (batch.Work.Exception is { } failure)
                ZDebug.LogError(failure, "error when create mesh");
            foreach (var item in batch.Items)
                item.Source.TrySetResult(item.Result);
        }
    }
}
