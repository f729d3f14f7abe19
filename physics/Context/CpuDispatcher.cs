using VeltEngine.Physics;

namespace ZPhysx.Velt;

/// <summary>Runs the work of a step on a thread of its own. What has not begun when the step ends is done by whoever ends it.</summary>
static class CpuDispatcher
{
    static readonly AutoResetEvent submitted_ = new(false);
    static nint task_;

    static CpuDispatcher() => new Thread(Run) { IsBackground = true, Name = "Physics" }.Start();

    public static void Submit(nint task)
    {
        Volatile.Write(ref task_, task);
        submitted_.Set();
    }

    static void Run()
    {
        while (submitted_.WaitOne())
            PhysicsLibrary.task_run_and_release(Volatile.Read(ref task_));
    }
}
