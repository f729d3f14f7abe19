/*
 * Shows a line of talk in a bubble that fits its text, optionally with seconds counting down in
 * it. Init picks the look by the kind of talk, creates the layout entry and calls ShowBubble,
 * which breaks the text into lines, sizes the background and pushes all quads. UpdateTimer repeats
 * that whenever the shown second changes, and returns true once the time is over. The array of
 * lines is shared by all bubbles, so what Break writes there holds only until its next call.
 */
using DAraz.Pool;
using Orvex.Util;
using VeltEngine;

namespace Orvex.Hud;

public sealed class HudBubble : HudTextBase
{
    const int MostLines = 100;

    // Where lines end, and how wide they are.
    static readonly (int End, float Width)[] lines = new (int, float)[MostLines];

    string szTalk_ = "";
    double startTime_, endTime_;
    /// <summary>
    /// Whole seconds: what the count starts from, 0 for no count, and what is shown now.
    /// </summary>
    int showFormatTime_, countDown_;
    long bubbleId;
    HudTextBaseEntry? hudBubbleEntry_;
    HudBubbleConfig? config_;

    public override EHudTitleType TitleType => EHudTitleType.EBubble;
    public double EndTime => endTime_;

    public void Init(long compId, string szTalk, float showTime, float showFormatTime, EHudTalkType talkType, HudLayoutGroups groups)
    {
        config_ = talkType switch
        {
            EHudTalkType.CharTalk => HudSetting.Instance.CharBubbleConfig,
            EHudTalkType.Skill => HudSetting.Instance.SkillTalkConfig,
            _ => HudSetting.Instance.BubbleConfig,
        };
        // Needed before ShowBubble, which resets the entry and writes the size into it.
        hudBubbleEntry_ = groups.CreateEntry<HudTextBaseEntry>();
        (hudBubbleEntry_.HudTextBase, hudBubbleEntry_.TitleType, hudBubbleEntry_.AlignType) = (this, EHudTitleType.EBubble, EHudAlignType.EAlignCenter);
        (bubbleId, szTalk_, startTime_) = (compId, szTalk, ZTimeUtils.FrameTime);
        endTime_ = startTime_ + (showTime < 1 ? config_?.ShowTime ?? 0 : showTime);
        countDown_ = showFormatTime_ = (int)showFormatTime;
        ShowBubble();
    }

    public override bool UpdateTimer(float deltaTime)
    {
        // A bubble with id 0 doesn't end by time.
        if (bubbleId != 0 && endTime_ < Time.NowDouble)
            return true;
        // From 5 seconds, after 2.3 have passed, 5 - 2 = 3 are left. Quads are built anew only
        // when this whole number changes, and it stops at 0.
        if (showFormatTime_ > 0 && Math.Max(showFormatTime_ - (int)(ZTimeUtils.FrameTime - startTime_), 0) is var left && left != countDown_)
        {
            countDown_ = left;
            ShowBubble();
            // Another number may change the width, so the layout has to be worked out again.
            HudLayoutCacheMgr.Instance.Get(bubbleId)?.Rebuild();
        }
        return false;
    }

    void ShowBubble()
    {
        // Everything is pushed afresh, so the old quads must go first; the entry then spans all
        // from 0 to Count. Without a look or a font the bubble stays empty.
        EraseHudVertexFromMesh();
        hudBubbleEntry_!.ResetOffset();
        if (config_ is not { TextAttrs: [var look, ..] } config || HudMgr.Instance.HudFont is not { } font)
            return;
        var letters = HudTextParse.Parse(showFormatTime_ > 0 ? szTalk_.Replace("{0}", countDown_.ToString()) : szTalk_, config.MaxCharCount);
        var scale = look.Size;
        var count = Break(letters, font, look, config.Width);
        var widest = 0f;
        for (var i = 0; i < count; i++)
            widest = MathF.Max(widest, lines[i].Width);
        float lineHeight = font.LineHeight * scale, step = lineHeight + look.LineGap;
        float width = widest + 2 * config.BorderWidth, height = count * step - look.LineGap + 2 * config.BorderHeight;

        // The tail is centred below the background and reaches 2 into it.
        if (config.Tail != "" && HudMgr.Instance.GetSpriteInfo(config.Tail) is { Exists: true } tail)
            PushSprite(config.Tail, 0, 0, (width - tail.Width) * 0.5f, config.OffsetY - tail.Height + 2);
        PushSliceSprite(config.Bg, width, height, 0, config.OffsetY, 1);
        var start = 0;
        for (var i = 0; i < count; i++)
        {
            PushLine(letters[start..lines[i].End], look, scale, config.BorderWidth, config.OffsetY + height - config.BorderHeight - lineHeight - i * step);
            start = lines[i].End;
        }
        (hudBubbleEntry_.Width, hudBubbleEntry_.Height, hudBubbleEntry_.Start, hudBubbleEntry_.End) = (width, height + config.OffsetY, 0, Count);
    }

    /// <summary>A line ends where the text says so, at its last space, or after the last letter that fits.</summary>
    /// <returns>the number of lines</returns>
    static int Break(ReadOnlySpan<char> letters, Font font, HudTextAttr look, float longest)
    {
        int count = 0, space = -1;
        float x = 0, untilSpace = 0;
        // One place in the array is kept for the rest of the text, which is added after the loop.
        for (var i = 0; i < letters.Length && count < MostLines - 1; i++)
        {
            var width = letters[i] != '\n' && HudGlyphs.Get(font, letters[i], out var glyph) ? glyph.Advance * look.Size + look.CharGap : 0;
            if (letters[i] == '\n')
            {
                // The line break belongs to the line it ends, so the next one starts behind it.
                lines[count++] = (i + 1, x);
                (x, space) = (0, -1);
                continue;
            }
            // A letter wider than the whole line still goes on an empty one, or empty lines would
            // pile up. A space never starts a new line; it may stick out.
            if (x + width > longest && x > 0 && letters[i] != ' ')
            {
                // Letters behind the last space move on to the new line. With letters and spaces
                // 10 wide and room for 60, "ab cdefg" breaks at f: the line ends behind the space
                // with a width of 20, and 60 - 20 - 10 = 30 is kept for "cde".
                lines[count++] = space >= 0 ? (space + 1, untilSpace) : (i, x);
                (x, space) = (space >= 0 ? x - untilSpace - SpaceIn(font, look) : 0, -1);
            }
            // Comes after the test, so that a space is noted with the width of the line it stands
            // in.
            if (letters[i] == ' ')
                (space, untilSpace) = (i, x);
            x += width;
        }
        lines[count++] = (letters.Length, x);
        return count;
    }

    /// <summary>
    /// Must measure a space just as Break does, or the width carried over would be wrong.
    /// </summary>
    static float SpaceIn(Font font, HudTextAttr look) => HudGlyphs.Get(font, ' ', out var glyph) ? glyph.Advance * look.Size + look.CharGap : 0;

    public override void OnRecycle()
    {
        hudBubbleEntry_?.Recycle();
        (hudBubbleEntry_, config_, szTalk_, bubbleId, endTime_, showFormatTime_, countDown_) = (null, null, "", 0, 0, 0, 0);
        base.OnRecycle();
    }

    public override void Recycle() => ZObjectPool<HudBubble>.Shared.Recycle(this);
}
