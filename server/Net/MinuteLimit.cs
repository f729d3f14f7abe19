namespace VexorServer.Net;

/// <summary>How often each of them may do something in a minute, and all together.</summary>
sealed class MinuteLimit<T>(int most, int mostOfAll = int.MaxValue, IEqualityComparer<T>? comparer = null) where T : notnull
{
    const int MinuteMs = 60_000;

    readonly Dictionary<T, int> counts = new(comparer);
    long begunAt = Environment.TickCount64;
    int all;

    public bool Allows(T who)
    {
        lock (counts)
        {
            if (Environment.TickCount64 - begunAt >= MinuteMs)
            {
                (begunAt, all) = (Environment.TickCount64, 0);
                counts.Clear();
            }
            var count = counts.GetValueOrDefault(who);
            // Who is refused takes nothing from the others.
            if (count >= most || all >= mostOfAll)
                return false;
            (counts[who], all) = (count + 1, all + 1);
            return true;
        }
    }
}
