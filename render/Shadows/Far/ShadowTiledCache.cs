namespace Halvor.Rendering;

/// <summary>The shadow tiles of both directions of the light. Tiles keep their pictures until somebody else needs the room.</summary>
sealed class ShadowTiledCache
{
    readonly ShadowTiledCacheEntry[] tiles_;

    public ShadowTiledCache(int slices)
    {
        tiles_ = [.. Enumerable.Range(0, slices).Select(slice => new ShadowTiledCacheEntry(this, slice))];
        foreach (var tile in tiles_)
            FreeTiles.Add(tile.FreeTilesPos, false);
    }

    public uint CacheHits { get; private set; }
    public ReadOnlySpan<ShadowTiledCacheEntry> Tiles => tiles_;

    /// <summary>Nobody owns them.</summary>
    public InstrusiveSet<ShadowTiledCacheEntry> FreeTiles { get; } = new();
    /// <summary>Their pictures are shown.</summary>
    public InstrusiveSet<ShadowTiledCacheEntry> ReadyTiles { get; } = new();
    /// <summary>They have an owner and no picture yet.</summary>
    public InstrusiveSet<ShadowTiledCacheEntry> RenderQueue { get; } = new();
    /// <summary>Their pictures are no longer true.</summary>
    public InstrusiveSet<ShadowTiledCacheEntry> UpdateQueue { get; } = new();

    public void Tick(float deltaTime)
    {
        foreach (var item in ReadyTiles.Items)
            item.Value.Tick(deltaTime);
    }

    public bool IsFadeInFinished(ShadowFrustum frustum)
    {
        foreach (var item in ReadyTiles.Items)
            if (item.Value.FrustumID == frustum.ID && item.Value.FadeInFactor > 0)
                return false;
        return true;
    }

    /// <summary>Best is a tile that still has the right picture, then one that nobody will ask for; at last one of those that are fine and far away.</summary>
    public void Allocate(ShadowQuadTreeNode node, ShadowFrustum frustum, ShadowFrustum other)
    {
        if (FreeTiles.IsEmpty)
            Victim(node, frustum)?.Free();
        ShadowTiledCacheEntry? best = null;
        foreach (var item in FreeTiles.Items)
        {
            if (item.Value.Holds(node.Box, frustum.ID))
            {
                CacheHits++;
                best = item.Value;
                break;
            }
            if (best is null || Use(item.Value).CompareTo(Use(best)) >= 0)
                best = item.Value;
        }
        best?.Allocate(node, frustum);

        (bool, byte, int) Use(ShadowTiledCacheEntry tile) =>
            (tile.FrustumID == 0 || tile.FrustumID != frustum.ID && tile.FrustumID != other.ID, tile.Refinement, Time.FrameCount - tile.LastFrameUsed);
    }

    /// <summary>Things in a part of the world have come or gone. They throw shadows on all that lies behind them along the light.</summary>
    public void UpdateTiles(ShadowFrustum frustum, Bounds box)
    {
        if (!frustum.IsValid)
            return;
        var own = box.In(frustum.LightRotMat);
        var touched = new ERect(own.Min.X, own.Min.Y, own.Size.X, own.Size.Y);
        foreach (var tile in tiles_)
            if (tile.FrustumID == frustum.ID && tile.Box.Rect.Overlaps(touched))
                tile.Touch();
    }

    /// <summary>The next tile to draw: coarse ones first, and of these the nearest.</summary>
    /// <param name="isNew">Those without a picture, or else those whose picture is no longer true.</param>
    public ShadowTiledCacheEntry? Next(ShadowFrustum frustum, bool isNew)
    {
        ShadowTiledCacheEntry? best = null;
        foreach (var item in (isNew ? RenderQueue : UpdateQueue).Items)
            if (ReferenceEquals(item.Value.Frustum, frustum)
                && (best is null || (item.Value.Refinement, frustum.DistanceSq(item.Value.Box)).CompareTo((best.Refinement, frustum.DistanceSq(best.Box))) < 0))
                best = item.Value;
        return best;
    }

    /// <summary>The finest tile, and of equals the farthest, as long as it matters less than the node.</summary>
    ShadowTiledCacheEntry? Victim(ShadowQuadTreeNode node, ShadowFrustum frustum)
    {
        ShadowTiledCacheEntry? victim = null;
        var (refinement, distance) = (node.Refinement, frustum.DistanceSq(node.Box));
        foreach (var tile in tiles_)
            if ((tile.Refinement, frustum.DistanceSq(tile.Box)).CompareTo((refinement, distance)) > 0)
                (victim, refinement, distance) = (tile, tile.Refinement, frustum.DistanceSq(tile.Box));
        return victim;
    }
}
