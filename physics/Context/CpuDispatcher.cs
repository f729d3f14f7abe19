using VeltEngine.Physics;

namespace ZPhysx.Velt;

/// <summary>Runs the work of a step beside the main thread. What has not begun when the step ends is done by whoever ends it.</summary>
sealed class CpuDispatcher : IThreadPoolWorkItem
{
    nint task_;

    public void Submit(nint task)
    {
        task_ = task;
        ThreadPool.UnsafeQueueUserWorkItem(this, false);
    }

    public void Execute() => PhysicsLibrary.task_run_and_release(task_);
}
