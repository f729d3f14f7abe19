using MemoryPack;

namespace VeltEngine;

/// <summary>A mesh as bundles store it: one array for each attribute, empty where it has none.</summary>
[MemoryPackable]
sealed partial class MeshData
{
    public Vector3[] Positions = [], Normals = [];
    public Vector4[] Tangents = [];
    public Color[] Colors = [];
    public Vector2[][] Uvs = [];
    public BoneWeight[] BoneWeights = [];
    public Matrix4x4[] BindPoses = [];
    /// <summary>Triangles of each sub-mesh.</summary>
    public int[][] Indices = [];
    public Vector3 Center, Size;
    /// <summary>Code reads the vertices.</summary>
    public bool Readable;
    /// <summary>Of its one sub-mesh; none for what is seen as a whole.</summary>
    public MeshCell[] Cells = [];
}
