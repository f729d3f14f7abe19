namespace Halvor.Rendering;

/// <summary>
/// Shadows for one direction of the light, in squares that lie side by side across it. Where the camera looks there are squares, and
/// the nearer it is the finer they get.
/// </summary>
sealed partial class ShadowFrustum(ShadowASMPass.Setting settings, ShadowTiledCache cache)
{
    /// <summary>Shares of the distance up to which squares are so fine.</summary>
    static readonly float[] refinementDistances = [1, 1f / 3, 1f / 9, 1f / 18, 1f / 36, 0];
    static uint s_IDGen;

    readonly List<ShadowQuadTreeNode> roots_ = [];
    readonly ConvexHull2D frustumHull_ = new();
    Vector2 refinementPoint_;

    /// <summary>0 while it has no direction; another one for each.</summary>
    public uint ID { get; private set; }
    public bool IsValid => ID != 0;
    public Quaternion Light { get; private set; }
    public Vector3 LightDir => Light * Vector3.Forward;
    /// <summary>From the world to the place across the light, and the depth along it.</summary>
    public Matrix4x4 LightRotMat { get; private set; }

    public void Set(Quaternion light)
    {
        Reset();
        (Light, LightRotMat, ID) = (light, Matrix4x4.Rotate(Quaternion.Inverse(light)), ++s_IDGen);
    }

    public void Reset()
    {
        foreach (var root in roots_)
            root.Recycle();
        roots_.Clear();
        frustumHull_.Reset();
        ReceiverWarp = BlockerSearch = default;
        ID = 0;
    }

    public float DistanceSq(in ShadowSquare box) => (box.Center - refinementPoint_).SquaredLength;

    /// <summary>Drops the squares that the camera has left, and finds tiles for new ones.</summary>
    public void CreateTiles(Camera camera, ShadowFrustum other)
    {
        if (!IsValid)
            return;
        frustumHull_.FindFrustumConvexHull(camera, settings.ASMDistanceMax, LightRotMat);
        var eye = LightRotMat.MultiplyPoint3x4(camera.Transform.Position);
        refinementPoint_ = new(eye.X, eye.Y);
        for (var i = roots_.Count - 1; i >= 0; i--)
            if (!Keeps(roots_[i]))
            {
                roots_[i].Recycle();
                roots_.RemoveAt(i);
            }
        AddRoots();
        foreach (var root in roots_)
            AllocateTiles(root, other);
    }

    void AddRoots()
    {
        var side = settings.ASMLargestTileWorldSize;
        var seen = new ERect(refinementPoint_.X, refinementPoint_.Y, 0, 0);
        foreach (var vertex in frustumHull_.Vertices)
            seen.AddPoint(vertex.X, vertex.Y);
        for (var y = MathF.Floor(seen.yMin / side); y * side < seen.yMax; y++)
            for (var x = MathF.Floor(seen.xMin / side); x * side < seen.xMax; x++)
            {
                var box = new ShadowSquare(x * side, y * side, side);
                if (!ShouldNodeExist(box, 0))
                    continue;
                var root = RootAt(box);
                if (root is null)
                    roots_.Add(root = ShadowQuadTreeNode.New(box, 0));
                Refine(root);
            }
    }

    ShadowQuadTreeNode? RootAt(in ShadowSquare box)
    {
        foreach (var root in roots_)
            if (root.Box == box)
                return root;
        return null;
    }

    bool ShouldNodeExist(in ShadowSquare box, int refinement)
    {
        var reach = refinementDistances[refinement] * settings.ASMDistanceMax;
        return DistanceSq(box) < reach * reach && frustumHull_.Intersects(box);
    }

    void Refine(ShadowQuadTreeNode node)
    {
        if (node.Refinement >= settings.ASMMaxRefinement)
            return;
        for (var i = 0; i < node.Children.Length; i++)
        {
            var box = node.Box.Quarter(i);
            if (node.Children[i] is null && ShouldNodeExist(box, node.Refinement + 1))
                node.Children[i] = ShadowQuadTreeNode.New(box, (byte)(node.Refinement + 1));
            if (node.Children[i] is { } child)
                Refine(child);
        }
    }

    /// <summary>A square stays as long as one of its quarters does.</summary>
    bool Keeps(ShadowQuadTreeNode node)
    {
        var keeps = false;
        for (var i = 0; i < node.Children.Length; i++)
            if (node.Children[i] is { } child)
            {
                if (Keeps(child))
                {
                    keeps = true;
                    continue;
                }
                child.Recycle();
                node.Children[i] = null;
            }
        return keeps || ShouldNodeExist(node.Box, node.Refinement);
    }

    void AllocateTiles(ShadowQuadTreeNode node, ShadowFrustum other)
    {
        foreach (var child in node.Children)
            if (child is not null)
                AllocateTiles(child, other);
        if (node.Tile is null)
            cache.Allocate(node, this, other);
    }
}
