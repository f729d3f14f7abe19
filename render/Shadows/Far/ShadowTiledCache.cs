namespace Halvor.Rendering;

/// <summary>The shadow tiles of both directions of the light. Tiles keep their pictures until somebody else needs the room.</summary>
sealed class ShadowTiledCache(int slices)
{
    readonly ShadowTiledCacheEntry[] tiles_ = [.. Enumerable.Range(0, slices).Select(slice => new ShadowTiledCacheEntry(slice))];

    public uint CacheHits { get; private set; }
    public ReadOnlySpan<ShadowTiledCacheEntry> Tiles => tiles_;

    public void Tick(float deltaTime)
    {
        foreach (var tile in tiles_)
            if (tile.IsReady)
                tile.Tick(deltaTime);
    }

    public bool IsFadeInFinished(ShadowFrustum frustum)
    {
        foreach (var tile in tiles_)
            if (tile.IsReady && tile.FrustumID == frustum.ID && tile.FadeInFactor > 0)
                return false;
        return true;
    }

    /// <summary>Best is a tile that still has the right picture, then one that nobody will ask for; at last one of those that are fine and far away.</summary>
    public void Allocate(ShadowQuadTreeNode node, ShadowFrustum frustum, ShadowFrustum other)
    {
        ShadowTiledCacheEntry? best = null;
        foreach (var tile in tiles_)
        {
            if (tile.Owner is not null)
                continue;
            if (tile.Holds(node.Box, frustum.ID))
            {
                CacheHits++;
                best = tile;
                break;
            }
            if (best is null || Use(tile).CompareTo(Use(best)) >= 0)
                best = tile;
        }
        if (best is null && (best = Victim(node, frustum)) is null)
            return;
        if (best.Owner is not null)
            best.Free();
        best.Allocate(node, frustum);

        (bool, byte, int) Use(ShadowTiledCacheEntry tile) =>
            (tile.FrustumID == 0 || tile.FrustumID != frustum.ID && tile.FrustumID != other.ID, tile.Refinement, Time.FrameCount - tile.LastFrameUsed);
    }

    /// <summary>Things in a part of the world have come or gone. They throw shadows on all that lies behind them along the light.</summary>
    public void UpdateTiles(ShadowFrustum frustum, Bounds box)
    {
        if (!frustum.IsValid)
            return;
        var own = box.In(frustum.LightRotMat);
        foreach (var tile in tiles_)
            if (tile.FrustumID == frustum.ID && tile.Box.Touches(own.Min, own.Max))
                tile.Touch();
    }

    /// <summary>The next tile to draw: coarse ones first, and of these the nearest.</summary>
    /// <param name="isNew">Those without a picture, or else those whose picture is no longer true.</param>
    public ShadowTiledCacheEntry? Next(ShadowFrustum frustum, bool isNew)
    {
        ShadowTiledCacheEntry? best = null;
        foreach (var tile in tiles_)
            if (tile.IsWaiting && tile.IsReady != isNew && ReferenceEquals(tile.Frustum, frustum)
                && (best is null || (tile.Refinement, frustum.DistanceSq(tile.Box)).CompareTo((best.Refinement, frustum.DistanceSq(best.Box))) < 0))
                best = tile;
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
