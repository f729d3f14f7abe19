using DAraz;

namespace Weftwright.Logic;

/// <summary>What flows are made of, kept for the next one when it has been used.</summary>
public abstract class FlowElement
{
    static readonly HashSet<string> missed = [];

    /// <summary>Known once it has been asked for, so that clones find their way without a search.</summary>
    internal FlowPool? Pool;

    /// <summary>Nobody uses it; the next such one follows.</summary>
    internal bool IsIdle;

    internal FlowElement? Next;

    /// <summary>Drops all that belongs to its last use.</summary>
    internal virtual void Forget() { }

    /// <summary>For an element that speaks to something that the game does not have. The log says so once.</summary>
    protected void Miss(string what) => Miss(what, GetType().Name);

    internal static void Miss(string what, string who)
    {
        if (missed.Add(what))
            ZDebug.LogWarning($"[EPFlow] There are no {what}: {who} does nothing.");
    }
}
