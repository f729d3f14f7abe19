using VeltEngine;

namespace Orvex.ZGame;

/// <summary>What a template says of its body, for bodies that are not made from it. See <see cref="ZTransCollect"/>.</summary>
public sealed class ZModelTransCollectAsset : DataAsset
{
    /// <summary>The point that names and health bars float above; empty for none.</summary>
    public string HudReference = "";
    public float ReferenceHeight;

    /// <summary>The name of the mesh that bodies of this template share; empty for none.</summary>
    public string ShareMeshName = "", EditorShareMeshName = "";
    public bool isOptimizable;

    /// <summary>What it shows until it is given another mesh, and the bones that move that.</summary>
    public Mesh? Mesh;
    public List<string> Bones = [];
    public Material?[] ShareMaterials = [];

    /// <summary>The name is at a height of its own.</summary>
    public bool IsManual;
    public float HudInitialHeight = 2;

    /// <summary>To which group a mount point belongs.</summary>
    public Dictionary<string, string> MultMountNameDict = [];
    public List<VehicleMountTrans> VehicleMountTransList = [];

    public static void DeletModelTransCollectAsset() { }
}
