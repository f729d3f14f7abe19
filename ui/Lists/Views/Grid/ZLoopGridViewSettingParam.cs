using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Replaces those settings of a grid view that are given.</summary>
public sealed class ZLoopGridViewSettingParam
{
    public Vector2? mItemSize;
    public RectOffset? mPadding;
    public Vector2? mItemPadding;
    public GridFixedType? mGridFixedType;
    public int? mFixedRowOrColumnCount;
}
