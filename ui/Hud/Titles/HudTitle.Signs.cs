/*
 * Adds small signs, emotes, race places and progress bars to a title. Single pictures go through
 * PushSign, which replaces an earlier sign of the same type, and both bars go through
 * PushProgress. The bars keep a function as the source of their value, which FollowProgress asks
 * on each call and passes to Refill. Emotes end by themselves through UpdateEmote. A source is
 * stored only once its bar has been pushed, and its Remove method clears both.
 */
using VeltEngine;
using Zproto;

namespace Orvex.Hud;

// Signs, marks and progress.
partial class HudTitle
{
    const float EmoteTime = 5;
    /// <summary>
    /// Up to this place the rank is a picture, beyond it a written number.
    /// </summary>
    const int DrawnRanks = 12;

    Func<float>? entityProgress, singGuide;
    float emoteTime_;

    /// <summary>
    /// The old icon goes even when the new sprite or the look is missing. Width and height are
    /// chosen separately: a side below 1 in the look takes that of the sprite, so 0 by 40 with a 64
    /// by 64 sprite gives 64 by 40.
    /// </summary>
    public void PushIcon(EHudTitleType titleType, string spriteName, HudLayoutGroups groups)
    {
        RemoveTitle(titleType);
        var look = HudSetting.Instance.GetHudTitleTextAttr(titleType, 0);
        var sprite = HudMgr.Instance.GetSpriteInfo(spriteName);
        if (look == null || !sprite.Exists)
            return;
        PushSign(titleType, spriteName, new(look.IconWidth >= 1 ? look.IconWidth : sprite.Width, look.IconHeight >= 1 ? look.IconHeight : sprite.Height),
            new(0, look.SpriteOffsetY), groups);
    }

    public void PushEmote(string emoteName, HudLayoutGroups groups)
    {
        // Starts the time over, so an emote pushed during another one gets its full five seconds.
        emoteTime_ = 0;
        PushIcon(EHudTitleType.ECharEmote, emoteName, groups);
    }

    /// <summary>
    /// Without the tag config the size is null, and PushSign then only removes the old star.
    /// </summary>
    public void PushRankStar(string spriteName, HudLayoutGroups groups) =>
        PushSign(EHudTitleType.ECharRankStar, spriteName, HudSetting.Instance.GetHudUniversalTag()?.RankStarSize, default, groups);

    public void PushCharNewbie(HudLayoutGroups groups)
    {
        if (HudSetting.Instance.GetHudUniversalTag() is { } tag)
            PushSign(EHudTitleType.ECharNewbie, tag.CharNewbieSprite, tag.CharNewbieSize, tag.CharNewbieOffset, groups);
    }

    /// <summary>It takes no room, and stands to the left of what comes next.</summary>
    public void PushTalentTag(EHudTitleType titleType, EHudTalent talent, HudLayoutGroups groups, int index)
    {
        if (talent == EHudTalent.None || HudSetting.Instance.GetHudUniversalTag() is not { } tag)
            return;
        // The index matters only for talents other than Up, which has a place and an icon of its
        // own.
        var place = talent == EHudTalent.Up ? tag.TalentOffset3 : index == 0 ? tag.TalentOffset1 : tag.TalentOffset2;
        // Moving it left by its own width puts its right edge at the chosen place: with a width of
        // 20 and an X of 3 it reaches from -17 to 3. PushSign has added the entry by the time its
        // size is set to zero, which leaves the picture as it is.
        PushSign(titleType, talent == EHudTalent.Up ? tag.TalentIcon2 : tag.TalentIcon1, tag.TalentSize, place - new Vector2(tag.TalentSize.X, 0), groups);
        (entries[titleType].Width, entries[titleType].Height) = (0, 0);
    }

    /// <summary>It takes no width, and stands to the left of what comes next.</summary>
    /// <param name="level">0 is the lowest; all above 1 look alike</param>
    public void PushDangerClassTag(EHudTitleType titleType, EDamageProperty damageProperty, int level, HudLayoutGroups groups)
    {
        if (HudSetting.Instance.DangerClassConfig is not { } config)
            return;
        // The indexer throws for a kind that is missing, so IconPath needs an entry for each
        // damage property passed in.
        var tag = config.IconPath[damageProperty];
        PushSign(titleType, level switch { 0 => tag.low, 1 => tag.mid, _ => tag.high }, config.IconSize, config.IconOffset - new Vector2(config.IconSize.X, 0), groups);
        entries[titleType].Width = 0;
    }

    /// <summary>The place in a race.</summary>
    public void PushMultiParkourRank(int rank, HudLayoutGroups groups)
    {
        if (HudSetting.Instance.GetHudUniversalTag() is not { } tag)
            return;
        RemoveTitle(EHudTitleType.EMultiParkourRank);
        var start = BeginEntry();
        // Place 12 asks for the sprite named by the prefix and 12, place 13 is written as text.
        // Both take the same room, so the layout does not depend on the place.
        if (rank <= DrawnRanks)
            PushSprite(tag.ParkourIconPrefix + rank, tag.ParkourIconWidth, tag.ParkourIconHeight, 0, 0);
        else
            PushLine(rank.ToString(), new() { ClrLeftUp = Color.White, ClrLeftDown = Color.White, ClrRightUp = Color.White, ClrRightDown = Color.White, CharGap = (int)tag.ParkourFontGap },
                tag.ParkourFontSize, 0, tag.ParkourFontOffsetY);
        AddEntry(EHudTitleType.EMultiParkourRank, groups, start, tag.ParkourIconWidth, tag.ParkourIconHeight);
    }

    /// <param name="valueSource">from 0 to 100</param>
    public void PushEntityProgress(HudLayoutGroups groups, Func<float>? valueSource)
    {
        RemoveEntityProgress();
        // The source is kept only if the bar was really pushed, as FollowProgress takes a stored
        // source to mean that there is an entry to fill.
        if (valueSource != null && PushProgress(EHudTitleType.EEntityProgress, 0, groups))
            entityProgress = valueSource;
    }

    public void RemoveEntityProgress()
    {
        entityProgress = null;
        RemoveTitle(EHudTitleType.EEntityProgress);
    }

    /// <param name="fillSource">from 0 to 1</param>
    public void PushSingGuide(HudLayoutGroups groups, Func<float>? fillSource, ESingGuideType kind)
    {
        RemoveSingGuide();
        if (fillSource != null && PushProgress(EHudTitleType.ESingGuide, (int)kind, groups))
            singGuide = fillSource;
    }

    public void RemoveSingGuide()
    {
        singGuide = null;
        RemoveTitle(EHudTitleType.ESingGuide);
    }

    /// <summary>
    /// A null size means that there is no config: the old sign goes and no new one comes. Fractions
    /// of the size are cut off, so 20.7 becomes 20.
    /// </summary>
    void PushSign(EHudTitleType titleType, string spriteName, Vector2? size, Vector2 place, HudLayoutGroups groups)
    {
        RemoveTitle(titleType);
        if (size is not { } known)
            return;
        var start = BeginEntry();
        PushSprite(spriteName, (int)known.X, (int)known.Y, place.X, place.Y);
        AddEntry(titleType, groups, start, (int)known.X, (int)known.Y);
    }

    /// <summary>
    /// Gives false, with nothing pushed, when there is no config or it has no sprites; callers then
    /// store no source.
    /// </summary>
    bool PushProgress(EHudTitleType titleType, int kind, HudLayoutGroups groups)
    {
        if (HudSetting.Instance.EntityProgressConfig is not { ProgressSprites.Length: > 0 } config)
            return false;
        var start = BeginEntry();
        PushSliceSprite(config.BgSprite, config.BgSize.X, config.BgSize.Y, config.Offset.X, config.Offset.Y, 1);
        var inside = config.Offset + (config.BgSize - config.ProgressSize) * 0.5f;
        // A kind beyond the last sprite takes the last one: with 3 sprites, kind 5 uses index 2.
        // The bar starts empty and gets its share from FollowProgress.
        PushSliceSprite(config.ProgressSprites[Math.Min(kind, config.ProgressSprites.Length - 1)], config.ProgressSize.X, config.ProgressSize.Y, inside.X, inside.Y, 0);
        AddEntry(titleType, groups, start, config.BgSize.X, config.BgSize.Y);
        return true;
    }

    void FollowProgress()
    {
        // Skips the background, which comes first in the entry. This source counts to 100 and is
        // divided, so 50 fills half; the one below already gives a share.
        if (entityProgress != null)
            Refill(StartOf(EHudTitleType.EEntityProgress) + SlicedQuads, entityProgress() / 100);
        if (singGuide != null)
            Refill(StartOf(EHudTitleType.ESingGuide) + SlicedQuads, singGuide());
    }

    /// <summary>
    /// Takes the size from the quad itself, so that callers need to know only where the bar starts
    /// and its new share.
    /// </summary>
    void Refill(int start, float percent)
    {
        ref readonly var bar = ref ContentAt(start);
        SlicedFill("", bar.Width, bar.Height, start, percent);
    }

    void UpdateEmote(float deltaTime)
    {
        // The time runs only while an emote is shown, since the second test is not reached without
        // one.
        if (ContainsTitle(EHudTitleType.ECharEmote) && (emoteTime_ += deltaTime) > EmoteTime)
            RemoveTitle(EHudTitleType.ECharEmote);
    }
}
