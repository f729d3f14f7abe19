using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A row that scripts can align. New paddings count from the next layout on.</summary>
public sealed class ZHorizontalLayoutGroup : HorizontalLayoutGroup, IWidget
{
    public string DefaultName => "ZHorizontalLayoutGroup";
    public string ShortName => "HLayoutGroup";

    public void Init() { }
    public void UnInit() { }
    public void ClearAll() { }

    /// <param name="alignment">From 0 at the upper left, line by line, to 8.</param>
    public void SetChildAlignment(int alignment) => ChildAlignment = (TextAnchor)alignment;

    public void SetPaddingWidth(int left, int right) => (Padding.Left, Padding.Right) = (left, right);
}
