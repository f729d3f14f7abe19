/*
 * Arranges entries in a column or a row, in two passes. CalcRect goes from the inside out and adds
 * up sizes; SetHorizontal and SetVertical then go from the outside in and give each entry its
 * place, which is why Rebuild calls them in that order. Groups are entries themselves, so they can
 * be nested.
 */
using DAraz.Pool;

namespace Orvex.Hud;

/// <summary>Entries one above the other, the first lowest, or in a row.</summary>
public sealed class HudLayoutGroups : HudLayoutEntry
{
    readonly List<HudLayoutEntry> entries_ = [];

    /// <summary>Where pinned entries stand, and those below them; -1 for all others.</summary>
    readonly List<float> entriesYPos_ = [];

    public bool IsVertical { get; set; } = true;

    /// <summary>It stands at a height of its own, whatever is below it.</summary>
    public bool IsLockHeight { get; set; }
    public float LockHeight { get; set; }

    public int Count => entries_.Count;

    /// <param name="index">below 0 for the end</param>
    public T CreateEntry<T>(int index = -1) where T : HudLayoutEntry
    {
        // The entry takes over the group's id, so a tree carries the id of its root, provided that
        // was set before entries were added.
        var entry = ZObjectPool<T>.Shared.Rent();
        (entry.Parent, entry.CacheID) = (this, CacheID);
        entries_.Insert(index < 0 || index > entries_.Count ? entries_.Count : index, entry);
        return entry;
    }

    public HudLayoutGroups AddGroup(bool isVertical = true)
    {
        var group = CreateEntry<HudLayoutGroups>();
        group.IsVertical = isVertical;
        return group;
    }

    public void RemoveEntry(HudLayoutEntry entry) => entries_.Remove(entry);

    /// <summary>Centres it on the anchor.</summary>
    public void Rebuild()
    {
        CalcRect();
        // Starting at minus half the width puts the anchor in the middle: a width of 100 reaches
        // from -50 to 50.
        SetHorizontal(-Rect.Width / 2, Rect.Width);
        SetVertical(Rect.Y, Rect.Height);
    }

    public override void CalcRect()
    {
        (Width, Height) = (0, 0);
        if (entries_.Count == 0)
            return;
        foreach (var entry in entries_)
        {
            entry.CalcRect();
            // Entries of 40 by 10 and 60 by 20 make a column of 60 by 30, or a row of 100 by 20.
            Width = IsVertical ? MathF.Max(Width, entry.Rect.Width) : Width + entry.Rect.Width;
            Height = IsVertical ? Height + entry.Rect.Height : MathF.Max(Height, entry.Rect.Height);
        }
        // Replaces the height found above, even if the entries need more.
        if (LockLineHeight > 0)
            Height = LockLineHeight;
        Rect = Rect with { Width = Width, Height = Height };
    }

    public override void SetHorizontal(float x, float width)
    {
        if (entries_.Count == 0)
            return;
        base.SetHorizontal(x, width);
        // Centres a row in the space it gets: with 100 given and 60 needed it starts 20 to the
        // right of x. In a column each entry gets the full width and aligns itself.
        var cursor = x + (width - Width) / 2;
        foreach (var entry in entries_)
        {
            entry.SetHorizontal(IsVertical ? x : cursor, IsVertical ? width : entry.Width);
            cursor += entry.Width;
        }
    }

    public override void SetVertical(float y, float height)
    {
        if (entries_.Count == 0)
            return;
        base.SetVertical(y, height);
        if (!IsVertical)
        {
            foreach (var entry in entries_)
                entry.SetVertical(y, height);
            return;
        }
        // Worked out anew each time, because the places depend on the current heights of the
        // entries.
        FindPinned();
        var cursor = y + (height - Height) / 2;
        for (var i = 0; i < entries_.Count; i++)
        {
            var entry = entries_[i];
            // A place found by FindPinned overrides the running height, and later entries without
            // one go on from there.
            if (entriesYPos_[i] > 0)
                cursor = entriesYPos_[i];
            entry.SetVertical(cursor, entry.Height);
            cursor += entry.IsIgnoreSelfHeight ? 0 : entry.Height;
        }
    }

    /// <summary>What comes before a pinned entry hangs directly below it.</summary>
    void FindPinned()
    {
        entriesYPos_.Clear();
        var above = -1f;
        // Goes from the last entry down, since a place depends on the pinned entry above it. With
        // heights 10 and 20 below a group pinned at 100 it finds 100, 80 and 70, reversed at the
        // end to match entries_. Entries after the last pinned one get -1.
        for (var i = entries_.Count - 1; i >= 0; i--)
        {
            if (entries_[i] is HudLayoutGroups { IsLockHeight: true, LockHeight: var pinned })
                above = pinned;
            else if (above >= 0)
                above -= entries_[i].Height;
            entriesYPos_.Add(above);
        }
        entriesYPos_.Reverse();
    }

    /// <summary>Groups inside go with it; texts belong to whoever shows them.</summary>
    public override void OnRecycle()
    {
        // Takes this group out of its parent's list, if it has one.
        base.OnRecycle();
        foreach (var entry in entries_)
        {
            // Cut before recycling, or the entry's OnRecycle would call RemoveEntry here and
            // change the list while it is being walked.
            entry.Parent = null;
            if (entry is HudLayoutGroups)
                entry.Recycle();
        }
        entries_.Clear();
        (IsVertical, IsLockHeight, LockHeight) = (true, false, 0);
    }

    public override void Recycle() => ZObjectPool<HudLayoutGroups>.Shared.Recycle(this);
}
