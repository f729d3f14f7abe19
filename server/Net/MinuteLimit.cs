using System.Net;

namespace VexorServer.Net;

/// <summary>How often one address may do something in a minute.</summary>
sealed class MinuteLimit(int most)
{
    const int MinuteMs = 60_000;

    readonly Dictionary<IPAddress, int> counts = [];
    long begunAt = Environment.TickCount64;

    public bool Allows(IPAddress who)
    {
        lock (counts)
        {
            if (Environment.TickCount64 - begunAt >= MinuteMs)
            {
                begunAt = Environment.TickCount64;
                counts.Clear();
            }
            return (counts[who] = counts.GetValueOrDefault(who) + 1) <= most;
        }
    }
}
