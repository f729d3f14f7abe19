using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A column that scripts can align. New paddings count from the next layout on.</summary>
public sealed class ZVerticalLayoutGroup : VerticalLayoutGroup, IWidget
{
    public string DefaultName => "ZVerticalLayoutGroup";
    public string ShortName => "VLayoutGroup";

    public void Init() { }
    public void UnInit() { }
    public void ClearAll() { }

    /// <inheritdoc cref="ZHorizontalLayoutGroup.SetChildAlignment"/>
    public void SetChildAlignment(int alignment) => ChildAlignment = (TextAnchor)alignment;

    public void SetPaddingWidth(int left, int right) => (Padding.Left, Padding.Right) = (left, right);

    public void SetPaddingHeight(int top, int bottom) => (Padding.Top, Padding.Bottom) = (top, bottom);
}
