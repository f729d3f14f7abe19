namespace Halvor.Rendering;

/// <summary>Keeps the plants of the blocks in view on the graphics device, in a fixed number of drawers, and lets it choose what to draw.</summary>
sealed class ZVegetationRender
{
    /// <summary>A meadow has nine kinds of plants.</summary>
    public const int DEFAULT_DRAWER_COUNT = 12;

    static readonly int planesId = Shader.PropertyId("_CameraFrustumPlanes"), offsetId = Shader.PropertyId("_VegetationOffset"), centerPos = Shader.PropertyId("_CenterPos");
    static readonly List<int> textureIds = [];

    readonly Plane[] planes = new Plane[6];
    readonly Vector4[] planeValues = new Vector4[6];
    readonly List<ZVegetationDrawer> drawerList_ = [];
    int frame;

    /// <summary>Plants want all of small pictures and the second level of large ones. Huge ones stay as they are.</summary>
    /// <param name="revert">The plants leave.</param>
    public static void adjustTextureMipmapLevel(ZVegetationData data, bool revert)
    {
        const int huge = 0x200000, large = 0x100000;
        foreach (var type in data.ItemTypeList)
        {
            textureIds.Clear();
            type.DrawMat?.GetTextureIds(textureIds);
            foreach (var id in textureIds)
                if (type.DrawMat!.GetTexture(id) is Texture2D { StreamsMips: true } texture)
                    if (revert)
                        texture.ClearRequestedMip();
                    else if (texture.Width * texture.Height is var texels and < huge)
                        texture.RequestedMip = texels >= large ? 1 : 0;
        }
    }

    /// <summary>Takes in what came into view and lets go of what left it.</summary>
    /// <param name="density">Share of the plants.</param>
    /// <param name="distance">Share of the distances that the kinds ask for.</param>
    public void PreCull(List<ZVegetationBlock> seen, Vector3 eye, int drawers, int quality, float density, float distance)
    {
        if (drawerList_.Count != drawers)
            InitDrawers(drawers);
        frame++;
        foreach (var block in seen)
            foreach (var item in block.Items)
                if (!item.Type.IsHidden && Vector3.Distance(block.Bounds.ClosestPoint(eye), eye) < item.Type.End * distance)
                    item.SeenIn = frame;
        foreach (var drawer in drawerList_)
        {
            drawer.RemoveUnseen(frame);
            if (drawer.Type?.MeshFor(quality) is { } mesh)
                drawer.RefreshMesh(mesh);
        }
        foreach (var block in seen)
            foreach (var item in block.Items)
                if (item.SeenIn == frame && !item.IsDrawn && item.Type is { DrawMat: not null } type && type.MeshFor(quality) is { } mesh)
                    Take(item, item.CountAt(density), mesh);
    }

    public void ComputeCull(CommandList cmd, ComputeShader cs, Camera camera, Vector3 offset, float distance, bool useHizCull)
    {
        FrustumPlanes.Of(camera, planes);
        for (var i = 0; i < planes.Length; i++)
        {
            planeValues[i] = planes[i].Normal;
            planeValues[i].W = planes[i].Distance;
        }
        cmd.SetComputeVectors(cs, planesId, planeValues);
        cmd.SetComputeVector(cs, centerPos, camera.Transform.Position);
        cmd.SetGlobalVector(offsetId, offset);
        cmd.SetKeyword(cs, cs.Keyword("_HIZ_CULLING"), useHizCull);
        if (useHizCull)
            ZHizMap.Instance.Bind(cmd, cs, 0, 0);
        foreach (var drawer in drawerList_)
            if (drawer.Type is not null)
            {
                drawer.PrepareData(cmd);
                drawer.Cull(cmd, cs, distance);
            }
    }

    public void Draw(CommandList cmd, float distance)
    {
        foreach (var drawer in drawerList_)
            drawer.Draw(cmd, distance);
        ZVegetationDrawer.EndDraw(cmd);
    }

    public void PreZDepth(CommandList cmd, float distance)
    {
        foreach (var drawer in drawerList_)
            drawer.DrawDepth(cmd, distance);
        ZVegetationDrawer.EndDraw(cmd);
    }

    public void InitDrawers(int size)
    {
        foreach (var drawer in drawerList_)
        {
            drawer.RemoveUnseen(++frame);
            drawer.Dispose();
        }
        drawerList_.Clear();
        for (var i = 0; i < size; i++)
            drawerList_.Add(new());
    }

    /// <summary>Drawers that have the kind already are filled up first.</summary>
    void Take(ZVegetationItem item, int count, Mesh mesh)
    {
        var placed = 0;
        foreach (var drawer in drawerList_)
            if (drawer.Type == item.Type)
                placed += drawer.MergeItem(item, placed, count, mesh);
        foreach (var drawer in drawerList_)
            placed += drawer.MergeItem(item, placed, count, mesh);
        item.IsDrawn = placed > 0;
    }
}
