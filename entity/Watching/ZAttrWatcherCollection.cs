using System.Numerics;
using System.Reflection;
using DAraz;

namespace Orvex.ZGame;

/// <summary>The watchers of one owner, in the order in which they run.</summary>
/// <param name="initWatcherCount">how many there is room for from the start</param>
/// <remarks>
/// Most have nothing to do when a life begins or ends, and few are marked in a frame. Bits tell which, so that the others are not
/// even looked at.
/// </remarks>
public sealed class ZAttrWatcherCollection(int initWatcherCount)
{
    const int Most = 64;

    ZAttrWatcher[] attrWatchers_ = new ZAttrWatcher[initWatcherCount];
    ulong inits, creates, destroys, marked;

    public int WatcherCount { get; private set; }

    /// <summary>Some miss changes until the end of this life.</summary>
    internal bool HasDisabled { get; set; }

    public T RegAttrWatcher<T>(ZAttrCollection attrs) where T : ZAttrWatcher, new()
    {
        if (WatcherCount == Most)
            throw new InvalidOperationException($"an owner has at most {Most} watchers");
        var watcher = new T();
        watcher.Join(this, WatcherCount);
        watcher.Bind(attrs);
        var bit = 1ul << WatcherCount;
        (inits, creates, destroys) = (inits | (Steps<T>.Inits ? bit : 0), creates | (Steps<T>.Creates ? bit : 0), destroys | (Steps<T>.Destroys ? bit : 0));
        if (WatcherCount == attrWatchers_.Length)
            Array.Resize(ref attrWatchers_, 2 * WatcherCount + 1);
        attrWatchers_[WatcherCount++] = watcher;
        return watcher;
    }

    public void Fetch() => Ahead.Fetch<ZAttrWatcher>(attrWatchers_);

    public void OnInit()
    {
        for (var left = inits; left != 0; left &= left - 1)
            if (attrWatchers_[BitOperations.TrailingZeroCount(left)] is { IsValid: true } watcher)
                watcher.Init();
    }

    public void OnCreate()
    {
        for (var left = creates; left != 0; left &= left - 1)
            if (attrWatchers_[BitOperations.TrailingZeroCount(left)] is { IsValid: true } watcher)
                watcher.Create();
    }

    /// <summary>The last one made ends first.</summary>
    public void OnDestroy()
    {
        var left = HasDisabled ? ulong.MaxValue >> (Most - WatcherCount) : destroys | marked;
        (marked, HasDisabled) = (0, false);
        while (left != 0)
        {
            var last = Most - 1 - BitOperations.LeadingZeroCount(left);
            left &= ~(1ul << last);
            if (attrWatchers_[last].IsValid)
                attrWatchers_[last].Destroy();
        }
    }

    /// <summary>Runs those that are marked; one that fails does not keep the others from running.</summary>
    public void OnAttrChanged()
    {
        // Each may mark others: those behind it still run now.
        for (var ahead = ulong.MaxValue; (marked & ahead) != 0;)
        {
            var bit = marked & ahead & (~(marked & ahead) + 1);
            marked &= ~bit;
            ahead = ~(bit | (bit - 1));
            var watcher = attrWatchers_[BitOperations.TrailingZeroCount(bit)];
            if (!watcher.IsChanged)
                continue;
            watcher.MarkChanged(false);
            try
            {
                watcher.OnAttrChanged();
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, "{0} failed", watcher.GetType().Name);
            }
        }
    }

    internal void Mark(int place) => marked |= 1ul << place;

    /// <summary>In which steps a class of watchers takes part.</summary>
    static class Steps<T>
    {
        public static readonly bool Inits = Has("OnInit"), Creates = Has("OnCreate"), Destroys = Has("OnDestroy");

        static bool Has(string step) => typeof(T).GetMethod(step, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(ZAttrWatcher);
    }
}
