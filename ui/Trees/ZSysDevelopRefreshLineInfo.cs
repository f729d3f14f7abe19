namespace Orvex.ZUi;

/// <summary>A line of a tree, with all that leads into its beginning and all that its end leads to.</summary>
public sealed class ZSysDevelopRefreshLineInfo
{
    public ZUIBinder? Line;
    public int[] Parents = [], Children = [];
}
