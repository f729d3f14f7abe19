namespace Halvor.Rendering;

/// <summary>A square that wants a shadow tile, and the quarters of it that want finer ones.</summary>
sealed class ShadowQuadTreeNode
{
    static readonly Stack<ShadowQuadTreeNode> pool_ = [];

    public ShadowQuadTreeNode?[] Children { get; } = new ShadowQuadTreeNode?[4];
    public ShadowSquare Box { get; private set; }
    /// <summary>0 for the largest.</summary>
    public byte Refinement { get; private set; }
    public ShadowTiledCacheEntry? Tile { get; set; }

    public static ShadowQuadTreeNode New(in ShadowSquare box, byte refinement)
    {
        var node = pool_.TryPop(out var idle) ? idle : new ShadowQuadTreeNode();
        (node.Box, node.Refinement) = (box, refinement);
        return node;
    }

    public void Recycle()
    {
        Tile?.Free();
        for (var i = 0; i < Children.Length; i++)
        {
            Children[i]?.Recycle();
            Children[i] = null;
        }
        pool_.Push(this);
    }
}
