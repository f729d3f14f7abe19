using System.Diagnostics;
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

    /// <summary>About as long as it takes to wake a thread. The next job of a frame often comes sooner.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMicroseconds(50);

    static SharedWork? current;
    static bool started;
    static int busy, asleep;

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
            // The others look for work before they fall asleep.
            for (var i = Helpers - asleep; i < helpers; i++)
                Monitor.Pulse(Gate);
        }
        work.Help(Helpers);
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
        {
            var part = i;
            new Thread(() => Serve(part)) { IsBackground = true, Name = $"Jobs {i + 1}" }.Start();
        }
    }

    static void Serve(int part)
    {
        while (true)
        {
            SharedWork work;
            for (var since = Stopwatch.GetTimestamp(); Volatile.Read(ref current) is not { Wanted: > 0 } && Stopwatch.GetElapsedTime(since) < Patience;)
                Thread.SpinWait(10);
            lock (Gate)
            {
                while (current is not { Wanted: > 0 })
                {
                    asleep++;
                    Monitor.Wait(Gate);
                    asleep--;
                }
                work = current;
                work.Wanted--;
                work.Inside++;
            }
            work.Help(part);
            lock (Gate)
                if (--work.Inside == 0 && current == null)
                    Monitor.PulseAll(Gate);
        }
    }

    /// <summary>Each thread begins with a part of its own: what it did in the last job, and in the last frame, still lies in its cache.</summary>
    abstract class SharedWork
    {
        /// <summary>Numbers that threads change stand so far apart that they don't share a cache line.</summary>
        const int Apart = 32;

        readonly int[] next = new int[(Helpers + 1) * Apart];
        int count, batch;

        public int Wanted, Inside;
        protected Exception? Failure;

        /// <param name="own">the part to begin with</param>
        public void Help(int own)
        {
            try
            {
                for (var i = 0; i <= Helpers; i++)
                    Take((own + i) % (Helpers + 1));
            }
            catch (Exception e)
            {
                Interlocked.CompareExchange(ref Failure, e, null);
                for (var part = 0; part <= Helpers; part++)
                    Volatile.Write(ref next[part * Apart], count);
            }
        }

        protected void Begin(int count, int batch)
        {
            (this.count, this.batch) = (count, batch);
            for (var part = 0; part <= Helpers; part++)
                next[part * Apart] = StartOf(part);
        }

        protected abstract void Do(int from, int to);

        void Take(int part)
        {
            var end = StartOf(part + 1);
            ref var at = ref next[part * Apart];
            while (Volatile.Read(ref at) < end && Interlocked.Add(ref at, batch) - batch is var from && from < end)
                Do(from, Math.Min(from + batch, end));
        }

        int StartOf(int part) => (int)((long)count * part / (Helpers + 1));
    }

    sealed class SharedWork<T> : SharedWork where T : IForJob
    {
        public static readonly SharedWork<T> Only = new();

        T? job;

        public void Begin(T job, int count, int batch)
        {
            this.job = job;
            Begin(count, batch);
        }

        /// <summary>Gives the first exception that left the job, if any.</summary>
        public Exception? End()
        {
            var failure = Failure;
            (job, Failure) = (default, null);
            return failure;
        }

        protected override void Do(int from, int to)
        {
            var mine = job!;
            for (var i = from; i < to; i++)
                mine.Execute(i);
        }
    }
}
