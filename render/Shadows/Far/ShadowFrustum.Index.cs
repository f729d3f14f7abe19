namespace Halvor.Rendering;

sealed partial class ShadowFrustum
{
    /// <summary>So many of the largest squares along a side have their tiles listed.</summary>
    const int IndexSize = 8;
    /// <summary>There is no finer tile than the largest.</summary>
    const byte LargestOnly = 240;

    static readonly Comparison<ShadowQuadTreeNode> byReach = (a, b) => Reach(a).CompareTo(Reach(b));
    static Vector2 reachFrom;

    readonly List<ShadowQuadTreeNode> indexedNodes_ = [];
    readonly Color64[][] indirection = [.. Enumerable.Range(0, settings.ASMMaxRefinement + 1).Select(mip => new Color64[WidthOf(settings, mip) * WidthOf(settings, mip)])];
    readonly byte[] lodClamp = new byte[WidthOf(settings, 0) * WidthOf(settings, 0)];

    /// <summary>From the world to the listed part of the land, and to the depth of its tiles.</summary>
    public Matrix4x4 IndexTexMat { get; private set; } = Matrix4x4.Identity;

    /// <summary>
    /// For each place the finest tile that is ready, from the farthest row down; in each further level the finest of those that are coarser.
    /// While the set is in preparation each level has only its own.
    /// </summary>
    public Texture2D IndirectionTexture { get; } =
        new(WidthOf(settings, 0), WidthOf(settings, 0), TextureFormat.RGBAHalf, mips: true, linear: true) { Name = "far shadows", Filter = FilterMode.Point, Wrap = TextureWrap.Clamp };

    /// <summary>In which level the finest tile stands that a place gets, as a share of all. It need not be ready yet.</summary>
    public Texture2D LodClampTexture { get; } =
        new(WidthOf(settings, 0), WidthOf(settings, 0), TextureFormat.R8, mips: false, linear: true) { Name = "finest far shadows", Filter = FilterMode.Point, Wrap = TextureWrap.Clamp };

    public void Dispose()
    {
        Reset();
        VeltObject.Destroy(IndirectionTexture);
        VeltObject.Destroy(LodClampTexture);
    }

    /// <param name="middle">How far along the light the land lies.</param>
    public void BuildTextures(float middle, bool isPreRender)
    {
        var corner = FindIndexedNodes();
        var roots = indexedNodes_.Count;
        var side = IndexSize * settings.ASMLargestTileWorldSize;
        var camera = ShadowCamera.CalcCamera(new ShadowSquare(corner.X, corner.Y, side), middle, Light, settings.ASMTileFarPlane, 1);
        IndexTexMat = ZShadowUtils.GetShadowTransform(camera.Projection, camera.WorldToCamera);
        foreach (var texels in indirection)
            Array.Clear(texels);
        // Coarse ones come first, and finer ones over them.
        for (var i = 0; i < indexedNodes_.Count; i++)
        {
            Write(indexedNodes_[i], corner, Vector3.Dot(LightDir, indexedNodes_[i].Tile!.RenderCamera.Position - camera.Position) / settings.ASMTileFarPlane, isPreRender);
            foreach (var child in indexedNodes_[i].Children)
                if (child is { Tile.IsReady: true })
                    indexedNodes_.Add(child);
        }
        for (var mip = 0; mip < indirection.Length; mip++)
            IndirectionTexture.SetPixels<Color64>(indirection[mip], mip);
        IndirectionTexture.Apply(updateMips: false);
        if (!isPreRender)
            return;
        Array.Fill(lodClamp, LargestOnly);
        for (var i = 0; i < roots; i++)
            ClampLevels(indexedNodes_[i], corner);
        LodClampTexture.SetPixels<byte>(lodClamp);
        LodClampTexture.Apply(updateMips: false);
    }

    /// <summary>Those of the largest squares that fit into the list together.</summary>
    /// <returns>The list's lower left corner.</returns>
    Vector2 FindIndexedNodes()
    {
        var (tile, most) = (settings.ASMLargestTileWorldSize, IndexSize * settings.ASMLargestTileWorldSize);
        indexedNodes_.Clear();
        foreach (var root in roots_)
            if (root is { Tile.IsReady: true })
                indexedNodes_.Add(root);
        reachFrom = refinementPoint_;
        indexedNodes_.Sort(byReach);
        var low = new Vector2(MathF.Floor(refinementPoint_.X / tile) * tile, MathF.Floor(refinementPoint_.Y / tile) * tile);
        var high = low + new Vector2(tile, tile);
        for (var i = indexedNodes_.Count - 1; i >= 0; i--)
        {
            var box = indexedNodes_[i].Box;
            Vector2 min = new(MathF.Min(low.X, box.X), MathF.Min(low.Y, box.Y)), max = new(MathF.Max(high.X, box.X + tile), MathF.Max(high.Y, box.Y + tile));
            if (max.X - min.X > most || max.Y - min.Y > most)
                indexedNodes_.RemoveAt(i);
            else
                (low, high) = (min, max);
        }
        return low;
    }

    /// <summary>How far from the camera a square ends.</summary>
    static float Reach(ShadowQuadTreeNode node)
    {
        Vector2 from = new(node.Box.X - reachFrom.X, node.Box.Y - reachFrom.Y), to = from + new Vector2(node.Box.Side, node.Box.Side);
        return MathF.Max(MathF.Max(MathF.Abs(from.X), MathF.Abs(to.X)), MathF.Max(MathF.Abs(from.Y), MathF.Abs(to.Y)));
    }

    void Write(ShadowQuadTreeNode node, Vector2 corner, float depth, bool isPreRender)
    {
        var (tile, own) = (node.Tile!, settings.ASMMaxRefinement - node.Refinement);
        var texel = new Color64((Half)((tile.TextureIndex + 0.5f) / settings.ASMAtlasSlice), (Half)((node.Refinement + 0.5f) / (settings.ASMMaxRefinement + 1)), (Half)depth, (Half)(0.5f + tile.FadeInFactor));
        for (var mip = isPreRender ? own : 0; mip <= own; mip++)
            Fill(indirection[mip], mip, node, corner, texel);
    }

    /// <summary>Finer ones come last.</summary>
    void ClampLevels(ShadowQuadTreeNode node, Vector2 corner)
    {
        foreach (var child in node.Children)
            if (child is { Tile: not null })
            {
                Fill(lodClamp, 0, child, corner, (byte)MathF.Round(255 * (settings.ASMMaxRefinement - child.Refinement + 0.5f) / (settings.ASMMaxRefinement + 1)));
                ClampLevels(child, corner);
            }
    }

    void Fill<T>(Span<T> texels, int mip, ShadowQuadTreeNode node, Vector2 corner, T texel)
    {
        var width = WidthOf(settings, mip);
        var scale = width / (IndexSize * settings.ASMLargestTileWorldSize);
        int left = (int)MathF.Round((node.Box.X - corner.X) * scale), below = (int)MathF.Round((node.Box.Y - corner.Y) * scale), side = (int)MathF.Round(node.Box.Side * scale);
        for (var y = width - below - side; y < width - below; y++)
            texels.Slice(y * width + left, side).Fill(texel);
    }

    /// <summary>Texels along a side of the list's textures.</summary>
    static int WidthOf(ShadowASMPass.Setting settings, int mip) => IndexSize << settings.ASMMaxRefinement >> mip;

    readonly record struct Color64(Half R, Half G, Half B, Half A);
}
