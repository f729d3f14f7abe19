/*
 * Moves the quads between Start and End of an element to where the layout wants them. The entry
 * remembers in placed how far they have been moved and passes on only the difference. After
 * pushing quads, call ResetOffset if all of them are new, or Follow for those added at the end;
 * otherwise the next move starts from a wrong place.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>Some quads of an element, which the layout moves.</summary>
public sealed class HudTextBaseEntry : HudLayoutEntry
{
    EHudTitleType titleType_ = EHudTitleType.ENone;
    Vector2 offset, placed;

    public HudTextBase? HudTextBase { get; set; }

    /// <summary>The settings may say that this kind stands a little aside.</summary>
    public EHudTitleType TitleType
    {
        get => titleType_;
        // The offset is looked up only when the kind is set, and later layouts use the stored one.
        set => (titleType_, offset) = (value, HudSetting.Instance.GetHudTitleOffset(value));
    }

    public int Start { get; set; }
    public int End { get; set; }
    public EHudAlignType AlignType { get; set; }
    public float ExtraOffsetX { get; set; }
    public float ExtraOffsetY { get; set; }

    /// <summary>Where it stands now.</summary>
    internal Rect Content => new(placed.X, placed.Y, Width, Height);

    /// <summary>
    /// LockLineHeight is a minimum: at 30, a text 20 high reports 30 without its offset, while one
    /// 40 high with an offset of 5 reports 45.
    /// </summary>
    public override void CalcRect() => Rect = Rect with
    {
        Width = Width + offset.X,
        Height = Height < LockLineHeight && LockLineHeight > 0 ? LockLineHeight : Height + offset.Y,
    };

    public override void SetHorizontal(float x, float width)
    {
        base.SetHorizontal(x, width);
        // With x at 0, a width of 100 and a text 40 wide, left gives 0, right 60 and anything else
        // 30, before the offsets are added. The height stays as it was placed.
        Place(new(offset.X + ExtraOffsetX + AlignType switch
        {
            EHudAlignType.EAlignLeft => x,
            EHudAlignType.EAlignRight => x + width - Width,
            _ => x + (width - Width) / 2,
        }, placed.Y));
    }

    public override void SetVertical(float y, float height)
    {
        base.SetVertical(y, height);
        Place(new(placed.X, offset.Y + ExtraOffsetY + y + (height - Height) / 2));
    }

    /// <summary>New quads stand where they were pushed.</summary>
    public void ResetOffset() => placed = default;

    /// <summary>New quads at the end go to where the others are.</summary>
    internal void Follow(int start) => HudTextBase!.Offset(start, End, placed.X, placed.Y);

    void Place(Vector2 place)
    {
        // Going from 10 to 30 moves the quads by 20, and placing them at 30 again moves them by 0,
        // so repeated rebuilds don't make them drift.
        HudTextBase?.Offset(Start, End, place.X - placed.X, place.Y - placed.Y);
        placed = place;
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        (HudTextBase, titleType_, Start, End, AlignType, ExtraOffsetX, ExtraOffsetY) = (null, EHudTitleType.ENone, 0, 0, EHudAlignType.None, 0, 0);
        (offset, placed) = (default, default);
    }

    public override void Recycle() => ZObjectPool<HudTextBaseEntry>.Shared.Recycle(this);
}
