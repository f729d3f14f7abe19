using System.Diagnostics;

namespace Halvor.Plugins.Updates;

/// <summary>Knows how fast data comes in, and holds it back when that is too fast.</summary>
/// <param name="limit">Bytes in a second.</param>
sealed class Traffic(double limit)
{
    const double Sample = 1, ShortestWait = 0.02;

    readonly Stopwatch clock = Stopwatch.StartNew();
    readonly Lock gate = new();
    double free, sampled;
    long sum, before;

    /// <summary>Bytes in a second, as the last one went.</summary>
    public double Speed
    {
        get
        {
            lock (gate)
            {
                if (clock.Elapsed.TotalSeconds - sampled is var passed && passed >= Sample)
                {
                    field = (sum - before) / passed;
                    (sampled, before) = (sampled + passed, sum);
                }
                return field;
            }
        }
    }

    public ValueTask Add(int bytes, CancellationToken stop)
    {
        double wait;
        lock (gate)
        {
            var now = clock.Elapsed.TotalSeconds;
            sum += bytes;
            free = Math.Max(free, now) + bytes / limit;
            wait = free - now;
        }
        return wait < ShortestWait ? default : new(Task.Delay(TimeSpan.FromSeconds(wait), stop));
    }
}
