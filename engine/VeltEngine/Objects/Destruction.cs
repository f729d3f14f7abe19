namespace VeltEngine;

/// <summary>Objects that wait for the next destruction point of the frame.</summary>
static class Destruction
{
    static readonly List<(VeltObject Target, double Due)> Waiting = [];

    public static void Add(VeltObject target, float delay) => Waiting.Add((target, delay > 0 ? Time.NowDouble + delay : double.MinValue));

    public static void Run()
    {
        var kept = 0;
        // What destroyed objects destroy in turn joins the list and goes in the same run.
        for (var i = 0; i < Waiting.Count; i++)
        {
            var (target, due) = Waiting[i];
            if (target.IsGone)
                continue;
            if (due > Time.NowDouble)
                Waiting[kept++] = (target, due);
            else
                Destroy(target);
        }
        Waiting.RemoveRange(kept, Waiting.Count - kept);
    }

    static void Destroy(VeltObject target)
    {
        try
        {
            target.DestroyNow();
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
    }

    public static void Clear() => Waiting.Clear();
}
