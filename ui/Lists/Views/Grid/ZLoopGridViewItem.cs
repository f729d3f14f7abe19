namespace Orvex.ZUi;

/// <summary>A cell of a <see cref="ZLoopGridView"/>.</summary>
public sealed class ZLoopGridViewItem : LoopViewItemBase
{
    public ZLoopGridView? ParentGridView { get => View as ZLoopGridView; set => View = value; }
    public int Row { get; set; } = -1;
    public int Column { get; set; } = -1;

    // The neighbours in its row, or column where those are filled first.
    public ZLoopGridViewItem? PrevItem { get; set; }
    public ZLoopGridViewItem? NextItem { get; set; }

    public override void OnRecycle()
    {
        PrevItem = NextItem = null;
        base.OnRecycle();
    }
}
