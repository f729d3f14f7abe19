/*
 * Checks when watchers run and what they remember, on a fresh owner's attributes. One test drives
 * three watchers through a collection that gathers a frame's changes; the other binds a single
 * watcher directly and reads its change flag.
 */
using Data.Tests;
using Orvex.ZGame;

namespace World.Tests.Attributes;

public class WatcherTests
{
    static readonly uint combo = ZAttrCreator.ToIndex(EAttrLocalType.EComboCount), weapon = ZAttrCreator.ToIndex(EAttrLocalType.EWeaponId);

    [Fact]
    public void A_watcher_runs_once_for_all_changes_of_a_frame()
    {
        var attrs = new Owner().Attrs;
        var watchers = new ZAttrWatcherCollection(1);
        // The order of registration matters: what the first one changes in its reaction must reach
        // the last one in the same pass, past the failing one between them.
        Watcher first = Watcher.In(watchers, attrs, combo, weapon), failing = Watcher.In(watchers, attrs, combo), last = Watcher.In(watchers, attrs, weapon);
        attrs.SetChangeMark();
        first.Reaction = () => attrs.SetAttr(weapon, attrs.GetAttr<int>(weapon) + 1);      // heard by those behind it now, by itself later
        failing.Reaction = () => throw new InvalidOperationException();

        attrs.SetAttr(combo, 1);
        attrs.SetAttr(combo, 2);
        Assert.Single(LoggedErrors.During(watchers.OnAttrChanged));
        Assert.Equal((1, 1, 1), (first.Runs, failing.Runs, last.Runs));
        // The first changed the weapon during its own run, so it is marked again, while the last
        // ran after that change and has used it up.
        Assert.Equal((true, false), (first.IsChanged, last.IsChanged));
    }

    [Fact]
    public void A_watcher_that_is_off_misses_changes_until_its_next_life()
    {
        var attrs = new Owner().Attrs;
        attrs.SetChangeMark();
        var watcher = Watcher.Of(attrs, combo);
        watcher.Enabled = false;
        attrs.SetAttr(combo, 1);
        Assert.False(watcher.IsChanged);
        watcher.Destroy();
        attrs.SetAttr(combo, 2);
        // Nobody sets Enabled back to true: a change after Destroy is enough to mark it.
        Assert.True(watcher.IsChanged);
    }
}
