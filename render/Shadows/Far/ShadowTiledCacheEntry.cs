namespace Halvor.Rendering;

/// <summary>One slice of the far shadows' texture, and whose picture it holds.</summary>
sealed class ShadowTiledCacheEntry(int textureIndex)
{
    const byte NoPicture = 5;
    const float FadeSeconds = 0.5f;

    public int TextureIndex => textureIndex;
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
    public bool IsReady { get; private set; }
    /// <summary>Its picture is missing, or no longer true.</summary>
    public bool IsWaiting { get; private set; }

    public void Allocate(ShadowQuadTreeNode owner, ShadowFrustum frustum)
    {
        var isSame = Holds(owner.Box, frustum.ID);
        (Owner, Frustum, Box, FrustumID, Refinement, owner.Tile) = (owner, frustum, owner.Box, frustum.ID, owner.Refinement, this);
        (IsReady, IsWaiting, FadeInFactor) = (isSame, !isSame, FadeSeconds);
    }

    /// <summary>A true picture stays, in case that somebody wants it again.</summary>
    public void Free()
    {
        if (IsWaiting)
            Invalidate();
        else
            LastFrameUsed = Time.FrameCount;
        Owner!.Tile = null;
        (Owner, Frustum, IsReady) = (null, null, false);
    }

    public void Invalidate() => (Refinement, Box, FrustumID, LastFrameUsed, IsWaiting) = (NoPicture, default, 0, -1, false);

    public bool Holds(in ShadowSquare box, uint frustumID) => FrustumID == frustumID && Box == box;

    /// <summary>Things in it have come or gone.</summary>
    public void Touch()
    {
        if (Owner is null)
            Invalidate();
        else
            IsWaiting = true;
    }

    public void MarkReady()
    {
        if (!IsReady)
            FadeInFactor = FadeSeconds;
        (IsReady, IsWaiting) = (true, false);
    }

    public void Tick(float deltaTime) => FadeInFactor = MathF.Max(FadeInFactor - deltaTime, 0);
}
