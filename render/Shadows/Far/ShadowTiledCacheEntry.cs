/*
 * Moves one slice between the cache's sets as its owner and its picture change. Allocate takes it
 * from the free tiles and either shows the picture that it still holds or queues it to be drawn.
 * MarkReady shows it once it is drawn, Touch queues a shown one again without hiding it, and Free
 * gives it back.
 */
namespace Halvor.Rendering;

/// <summary>One slice of the far shadows' texture, and whose picture it holds.</summary>
sealed class ShadowTiledCacheEntry
{
    /// <summary>
    /// The sixth share in refinementDistances is 0, so no square reaches level 5, and a cleared
    /// tile counts as finer than all of them.
    /// </summary>
    const byte NoPicture = 5;
    const float FadeSeconds = 0.5f;

    readonly ShadowTiledCache cache_;
    readonly InstrusiveSetItem<ShadowTiledCacheEntry> readyTilesPos_, renderQueuePos_, updateQueuePos_;

    public ShadowTiledCacheEntry(ShadowTiledCache cache, int textureIndex)
    {
        (cache_, TextureIndex) = (cache, textureIndex);
        (FreeTilesPos, readyTilesPos_, renderQueuePos_, updateQueuePos_) = (new(this), new(this), new(this), new(this));
    }

    public int TextureIndex { get; }
    public InstrusiveSetItem<ShadowTiledCacheEntry> FreeTilesPos { get; }
    public ShadowQuadTreeNode? Owner { get; private set; }
    public ShadowFrustum? Frustum { get; private set; }
    /// <summary>The picture that it holds, or shall get.</summary>
    public ShadowSquare Box { get; private set; }
    public uint FrustumID { get; private set; }
    public byte Refinement { get; private set; } = NoPicture;
    public int LastFrameUsed { get; private set; } = -1;
    /// <summary>Seconds until it counts in full.</summary>
    public float FadeInFactor { get; private set; }
    public ShadowCamera RenderCamera { get; set; }
    public bool IsReady => readyTilesPos_.IsInserted();

    public void Allocate(ShadowQuadTreeNode owner, ShadowFrustum frustum)
    {
        cache_.FreeTiles.Remove(FreeTilesPos, false);
        // Has to be asked before Box and FrustumID are set below, or each tile would seem to hold
        // the picture and none would be drawn.
        if (Holds(owner.Box, frustum.ID))
            Show();
        else
            cache_.RenderQueue.Add(renderQueuePos_, false);
        (Owner, Frustum, Box, FrustumID, Refinement, owner.Tile) = (owner, frustum, owner.Box, frustum.ID, owner.Refinement, this);
    }

    /// <summary>A true picture stays, in case that somebody wants it again.</summary>
    public void Free()
    {
        // A tile in either queue has no true picture, so it forgets what it held. The removals
        // below empty both queues and must come after this.
        if (renderQueuePos_.IsInserted() || updateQueuePos_.IsInserted())
            Invalidate();
        else
            LastFrameUsed = Time.FrameCount;
        cache_.RenderQueue.Remove(renderQueuePos_, true);
        cache_.UpdateQueue.Remove(updateQueuePos_, true);
        cache_.ReadyTiles.Remove(readyTilesPos_, true);
        cache_.FreeTiles.Add(FreeTilesPos, false);
        Owner!.Tile = null;
        (Owner, Frustum) = (null, null);
    }

    public bool Holds(in ShadowSquare box, uint frustumID) => FrustumID == frustumID && Box == box;

    /// <summary>Things in it have come or gone.</summary>
    public void Touch()
    {
        // A free tile forgets its picture and a shown one keeps it until it is redrawn. One in the
        // render queue needs nothing, as its first picture is still to come.
        if (Owner is null)
            Invalidate();
        else if (IsReady)
            cache_.UpdateQueue.Add(updateQueuePos_, true);
    }

    /// <summary>Its picture was drawn.</summary>
    public void MarkReady()
    {
        cache_.RenderQueue.Remove(renderQueuePos_, true);
        cache_.UpdateQueue.Remove(updateQueuePos_, true);
        // A redrawn tile is shown already and does not fade in a second time.
        if (!IsReady)
            Show();
    }

    public void Tick(float deltaTime) => FadeInFactor = MathF.Max(FadeInFactor - deltaTime, 0);

    void Show()
    {
        cache_.ReadyTiles.Add(readyTilesPos_, false);
        FadeInFactor = FadeSeconds;
    }

    void Invalidate() => (Refinement, Box, FrustumID, LastFrameUsed) = (NoPicture, default, 0, -1);
}
