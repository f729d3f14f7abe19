/*
 * Keeps a bounded queue of logged errors. Add turns away what is no error or matches a filter,
 * then makes room by removing the oldest entry, and Read walks through what is left. A lock on the
 * queue guards it, while Filter replaces the array of filters as a whole, so matching needs no
 * lock.
 */
using System.Text.RegularExpressions;
using DAraz;
using VeltEngine;

namespace Orvex.BugReport;

/// <summary>Keeps the latest errors. Any thread may log them.</summary>
/// <param name="most">older ones go</param>
sealed class ErrorLog(int most)
{
    static readonly TimeSpan longestSearch = TimeSpan.FromMilliseconds(20);

    readonly Queue<Log> logs = new();
    volatile Regex[] filters = [];

    public int Count
    {
        get
        {
            lock (logs)
                return logs.Count;
        }
    }

    /// <summary>Errors that match one of these are of no use.</summary>
    public void Filter(IEnumerable<string?> expressions)
    {
        var found = new List<Regex>();
        foreach (var expression in expressions)
        {
            if (string.IsNullOrEmpty(expression))
                continue;
            // An expression that does not parse is reported and left out; the others still work.
            try
            {
                found.Add(new(expression, RegexOptions.Compiled | RegexOptions.CultureInvariant, longestSearch));
            }
            catch (ArgumentException e)
            {
                ZDebug.LogWarning("No error is filtered by {0}: {1}", expression, e.Message);
            }
        }
        filters = [.. found];
    }

    public void Add(LogKind kind, string message, string stack)
    {
        if (kind is not (LogKind.Error or LogKind.Exception) || IsFiltered(message))
            return;
        lock (logs)
        {
            // With most at 3, the fourth error pushes out the first. It must be at least 1, since
            // an empty queue has nothing to dequeue.
            if (logs.Count == most)
                logs.Dequeue();
            logs.Enqueue(new(kind, message, stack, DateTime.Now));
        }
    }

    /// <summary>The oldest first.</summary>
    public void Read(Action<Log> read)
    {
        // The callback runs inside the lock, so other threads wait to add. It must not call Add
        // itself: the lock lets its own thread in, and the changed queue would break the loop.
        lock (logs)
            foreach (var log in logs)
                read(log);
    }

    bool IsFiltered(string message)
    {
        // A timeout ends the whole test: if the first of three filters takes too long, the other
        // two are not tried and the error is kept.
        try
        {
            foreach (var filter in filters)
                if (filter.IsMatch(message))
                    return true;
        }
        catch (RegexMatchTimeoutException)
        {
            // Better one too many than one too few.
        }
        return false;
    }
}
