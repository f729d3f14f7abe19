namespace Benchmarks;

/// <summary>Threads that begin the same work at the same moment, so that starting them is not measured.</summary>
sealed class Crew : IDisposable
{
    readonly Barrier barrier;
    Action? work;

    public Crew(int threads)
    {
        barrier = new(threads + 1);
        for (var i = 0; i < threads; i++)
            new Thread(Serve) { IsBackground = true }.Start();
    }

    public void Run(Action action)
    {
        work = action;
        barrier.SignalAndWait();
        barrier.SignalAndWait();
    }

    public void Dispose()
    {
        work = null;
        barrier.SignalAndWait();
    }

    void Serve()
    {
        while (true)
        {
            barrier.SignalAndWait();
            if (work == null)
                return;
            work();
            barrier.SignalAndWait();
        }
    }
}
