/*
 * Lets tests count the runs of an attribute watcher and hook into them. The attributes to watch
 * travel through a thread-static field, because a collection creates the watcher from its type
 * argument and takes no list. Each factory fills that field first, and the new instance reads it
 * in a field initializer.
 */
using Orvex.ZGame;

namespace World.Tests.Attributes;

sealed class Watcher : ZAttrWatcher
{
    [ThreadStatic] static uint[]? next;

    readonly uint[] watched = next ?? [];

    public Action? Reaction { get; set; }

    public bool IsImmediate { get; init; }

    public int Runs { get; private set; }

    public override bool IsImmediateExecuteValueChange => IsImmediate;

    protected override uint[] CheckAttrIndex => watched;

    public static Watcher Of(ZAttrCollection attrs, uint attrIndex, bool isImmediate = false, Action? reaction = null)
    {
        next = [attrIndex];
        var watcher = new Watcher { IsImmediate = isImmediate, Reaction = reaction };
        watcher.Bind(attrs);
        return watcher;
    }

    /// <summary>Registers one that watches these attributes.</summary>
    public static Watcher In(ZAttrWatcherCollection watchers, ZAttrCollection attrs, params uint[] attrIndexes)
    {
        next = attrIndexes;
        return watchers.RegAttrWatcher<Watcher>(attrs)!;
    }

    public override void OnAttrChanged()
    {
        // Counted before the reaction, so a run whose reaction throws still counts.
        Runs++;
        Reaction?.Invoke();
    }
}
