/*
 * Keeps the quads of one plate in a single run and maps each kind of title to an entry that knows
 * its range, from Start up to but not including End. Pushing appends quads and registers an entry
 * with the layout groups; removing cuts the range out and moves the ranges behind it down. The
 * backing takes the front of the run and has no entry, so it outlives the removal of titles.
 * LateUpdate lets the base run first and then fits the backing to the texts, if something has
 * moved.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>Somebody's plate: name, title, signs and bars, each an entry of its own that the layout places.</summary>
public sealed partial class HudTitle : HudTextBase
{
    const int LongestName = 40;

    readonly Dictionary<EHudTitleType, HudTextBaseEntry> entries = [];
    readonly HudCover cover = new();

    internal override HudCover? Cover => cover;

    /// <summary>Others in front never hide it.</summary>
    public bool IsKept { get => cover.IsKept; set => cover.IsKept = value; }

    public bool ContainsTitle(EHudTitleType titleType) => entries.ContainsKey(titleType);

    /// <param name="attrIdx">which look of this kind of title</param>
    public void PushTitle(string? text, EHudTitleType titleType, int attrIdx, HudLayoutGroups groups)
    {
        // The old title of this kind goes first, even when no look is found below: an unknown
        // attrIdx leaves the plate without that title.
        RemoveTitle(titleType);
        if (HudSetting.Instance.GetHudTitleTextAttr(titleType, attrIdx) is not { } look)
            return;
        // Must come before the quads are pushed, because AddEntry takes the range from here to the
        // Count it finds then.
        var start = BeginEntry();
        var size = PushLine(HudTextParse.Parse(text, LongestName), look, look.Size * HudGlyphs.UsualScale, 0, look.FontOffsetY);
        AddEntry(titleType, groups, start, size.Width, size.Height);
    }

    /// <summary>A name stands at the left end of its bar, and what belongs to it goes along.</summary>
    public void OffsetTitle(EHudTitleType nameType, EHudTitleType offsetType)
    {
        // Half the difference of the widths, for two entries about the same middle: a name 60 wide
        // at a bar 100 wide gives -20, which moves its left edge from -30 to -50, where the bar
        // begins.
        if (entries.TryGetValue(nameType, out var name) && entries.TryGetValue(offsetType, out var entry) && HudSetting.Instance.UnBreakConfig is { } bar)
            entry.ExtraOffsetX = (name.Width - bar.BgWidth) / 2;
    }

    public void RemoveTitle(EHudTitleType titleType)
    {
        if (!entries.Remove(titleType, out var entry))
            return;
        // Read before Recycle, since the entry belongs to the pool afterwards.
        var (start, end) = (entry.Start, entry.End);
        entry.Recycle();
        RemoveQuads(start, end);
        // Ranges do not overlap, so another entry lies wholly before or wholly behind the gap.
        // With 9 to 14 removed, one at 14 to 20 becomes 9 to 15.
        foreach (var other in entries.Values)
            if (other.Start >= end)
                (other.Start, other.End) = (other.Start - (end - start), other.End - (end - start));
        if (titleType == bloodType_)
            ForgetBlood();
    }

    public override bool UpdateTimer(float deltaTime)
    {
        FollowProgress();
        UpdateFlick(deltaTime);
        UpdateEmote(deltaTime);
        UpdateBlood(deltaTime);
        UpdateGlow(deltaTime);
        return false;
    }

    public override void LateUpdate()
    {
        base.LateUpdate();
        FitBacking();
    }

    public override void OnRecycle()
    {
        foreach (var entry in entries.Values)
            entry.Recycle();
        entries.Clear();
        cover.Reset();
        ForgetBlood();
        ForgetBreak();
        (entityProgress, singGuide, emoteTime_) = (null, null, 0);
        base.OnRecycle();
    }

    public override void Recycle() => ZObjectPool<HudTitle>.Shared.Recycle(this);

    /// <summary>The backing of names is drawn before all others.</summary>
    /// <returns>the first quad of the new entry</returns>
    int BeginEntry()
    {
        // Reserves the front quads without a size; FitBacking fills them later. Without them it
        // would write over the quads of the first title.
        if (Count == 0)
            PushSliceSprite("", 0, 0, 0, 0, 0);
        return Count;
    }

    /// <summary>
    /// Call it right after the quads are pushed: Count at this moment becomes the end of the range.
    /// </summary>
    HudTextBaseEntry AddEntry(EHudTitleType titleType, HudLayoutGroups groups, int start, float width, float height)
    {
        var entry = groups.CreateEntry<HudTextBaseEntry>();
        (entry.HudTextBase, entry.TitleType) = (this, titleType);
        (entry.Start, entry.End, entry.Width, entry.Height) = (start, Count, width, height);
        return entries[titleType] = entry;
    }

    /// <summary>
    /// Gives -1 when there is no such title.
    /// </summary>
    int StartOf(EHudTitleType titleType) => entries.TryGetValue(titleType, out var entry) ? entry.Start : -1;

    /// <summary>Names and titles lie on a dark ground, which is as large as they are together.</summary>
    void FitBacking()
    {
        if (!IsMoved)
            return;
        var area = default(Rect);
        // The first text starts the area by itself. Joining it to the empty rectangle would draw
        // the origin in as well.
        foreach (var (type, entry) in entries)
            if (IsText(type) && entry.Width > 0)
                area = area.Width == 0 ? entry.Content : area.Around(entry.Content);
        var config = HudSetting.Instance.NormalConfig;
        // Without texts the border is zero too, so the backing shrinks to nothing but keeps its
        // quads, and the ranges of the entries stay right. Texts of 80 by 20 with a border of 6 by
        // 3 give 92 by 26.
        var border = area.Width > 0 ? config.PlateBorder : default;
        if (Count > 0)
        {
            SlicedFill(config.PlateSprite, area.Width + 2 * border.X, area.Height + 2 * border.Y, 0, area.Width > 0 ? 1 : 0);
            MoveTo(0, SlicedQuads, new(area.X - border.X, area.Y - border.Y));
        }
        IsMoved = false;
    }

    /// <summary>
    /// Depends on the order of the enum: a kind placed before ENPCTitle gets the dark ground as
    /// well.
    /// </summary>
    static bool IsText(EHudTitleType type) => type <= EHudTitleType.ENPCTitle || type == EHudTitleType.ECharTitle;
}
