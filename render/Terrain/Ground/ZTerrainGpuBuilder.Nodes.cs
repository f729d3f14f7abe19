namespace Halvor.Rendering;

// Which parts of the ground are drawn how finely.
partial class ZTerrainGpuBuilder
{
    /// <summary>A square of the ground at a level of detail, counted from the south-west.</summary>
    internal readonly record struct Node(int X, int Y, int Lod);

    readonly Node[] finalNodeList_ = new Node[MAX_NODE_BUFFER_SIZE];
    readonly byte[] lodOfSector = new byte[LOD_MAP_SIZE * LOD_MAP_SIZE];
    Vector3 centerPos_;
    float distanceEvaluation;
    bool isMeshDirty_ = true;

    internal ReadOnlySpan<Node> Nodes => finalNodeList_.AsSpan(0, finalNodeCount_);

    /// <param name="side">Metres along the whole square.</param>
    internal void Cover(float side) => (worldSize, isMeshDirty_) = (side, true);

    /// <summary>Chooses anew when the centre has moved. True when it did.</summary>
    internal bool Select(Vector3 center, float evaluation)
    {
        var moved = new Vector2(center.X - centerPos_.X, center.Z - centerPos_.Z);
        if (!isMeshDirty_ && moved.SquaredLength <= MOVE_DISTANCE * MOVE_DISTANCE)
            return false;
        (isMeshDirty_, centerPos_, distanceEvaluation, finalNodeCount_) = (false, center, evaluation, 0);
        for (var x = 0; x < MAX_LOD_NODE_COUNT; x++)
            for (var y = 0; y < MAX_LOD_NODE_COUNT; y++)
                sliteLodNode(new(x, y, MAX_LOD));
        return true;
    }

    void sliteLodNode(Node node)
    {
        if (node.Lod > 0 && evaluateNode(node))
        {
            for (var child = 0; child < 4; child++)
                sliteLodNode(new(node.X * 2 + child / 2, node.Y * 2 + child % 2, node.Lod - 1));
            return;
        }
        if (finalNodeCount_ == MAX_NODE_BUFFER_SIZE)
        {
            ZDebug.LogError("Too much node count");
            return;
        }
        finalNodeList_[finalNodeCount_++] = node;
        var side = 1 << node.Lod;
        for (var y = node.Y * side; y < (node.Y + 1) * side; y++)
            lodOfSector.AsSpan(y * LOD_MAP_SIZE + node.X * side, side).Fill((byte)node.Lod);
    }

    /// <summary>Near ones are divided.</summary>
    bool evaluateNode(Node node)
    {
        var (count, size) = (LOD_MAP_SIZE >> node.Lod, worldSize / (LOD_MAP_SIZE >> node.Lod));
        var away = new Vector2((node.X - (count - 1) * 0.5f) * size - centerPos_.X, (node.Y - (count - 1) * 0.5f) * size - centerPos_.Z);
        return away.Length < size * distanceEvaluation;
    }
}
