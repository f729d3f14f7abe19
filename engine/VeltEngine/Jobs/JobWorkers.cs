using System.Runtime.ExceptionServices;

namespace VeltEngine;

/// <summary>
/// Threads that help the one that schedules a job. They serve one job at a time: whoever comes while they are busy, from
/// another thread or from inside a job, does its work alone.
/// </summary>
static class JobWorkers
{
    static readonly object Gate = new();
    static readonly int Helpers = Math.Max(0, Environment.ProcessorCount - 2);
    static SharedWork? current;
    static bool started;
    static int busy;

    public static void Run<T>(T job, int count, int batch) where T : IForJob
    {
        if (count <= batch || Helpers == 0 || Interlocked.Exchange(ref busy, 1) != 0)
        {
            for (var i = 0; i < count; i++)
                job.Execute(i);
            return;
        }
        var work = SharedWork<T>.Only;
        work.Begin(job, count, batch);
        Share(work, Math.Min(Math.Min(Helpers, Jobs.MostWorkers), (count - 1) / batch));
        var failure = work.End();
        Volatile.Write(ref busy, 0);
        if (failure != null)
            ExceptionDispatchInfo.Throw(failure);
    }

    static void Share(SharedWork work, int helpers)
    {
        lock (Gate)
        {
            if (!started)
                Start();
            current = work;
            work.Wanted = helpers;
            if (helpers == Helpers)
                Monitor.PulseAll(Gate);
            else
                for (var i = 0; i < helpers; i++)
                    Monitor.Pulse(Gate);
        }
        work.Help();
        var spin = new SpinWait();
        while (Volatile.Read(ref work.Inside) > 0 && !spin.NextSpinWillYield)
            spin.SpinOnce();
        lock (Gate)
        {
            current = null;
            while (work.Inside > 0)
                Monitor.Wait(Gate);
        }
    }

    static void Start()
    {
        started = true;
        for (var i = 0; i < Helpers; i++)
            new Thread(Serve) { IsBackground = true, Name = $"Jobs {i + 1}" }.Start();
    }

    static void Serve()
    {
        while (true)
        {
            SharedWork work;
            lock (Gate)
            {
                while (current is not { Wanted: > 0 })
                    Monitor.Wait(Gate);
                work = current;
                work.Wanted--;
                work.Inside++;
            }
            work.Help();
            lock (Gate)
                if (--work.Inside == 0 && current == null)
                    Monitor.PulseAll(Gate);
        }
    }

    abstract class SharedWork
    {
        public int Wanted, Inside;
        protected int Count, Batch, Next;
        protected Exception? Failure;

        public void Help()
        {
            try
            {
                Take();
            }
            catch (Exception e)
            {
                Interlocked.CompareExchange(ref Failure, e, null);
                Volatile.Write(ref Next, Count);
            }
        }

        protected abstract void Take();
    }

    sealed class SharedWork<T> : SharedWork where T : IForJob
    {
        public static readonly SharedWork<T> Only = new();

        T? job;

        public void Begin(T job, int count, int batch) => (this.job, Count, Batch, Next) = (job, count, batch, 0);

        /// <summary>Gives the first exception that left the job, if any.</summary>
        public Exception? End()
        {
            var failure = Failure;
            (job, Failure) = (default, null);
            return failure;
        }

        protected override void Take()
        {
            var mine = job!;
            while (Next < Count && Interlocked.Add(ref Next, Batch) - Batch is var from && from < Count)
                for (int i = from, end = Math.Min(from + Batch, Count); i < end; i++)
                    mine.Execute(i);
        }
    }
}
