using Halvor.Rendering;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// Finds the bones and mount points of a body by name. Points whose names end with "_point" are there to hang things on, all
/// others are bones; what a template lists itself comes first.
/// </summary>
public sealed class ZTransCollect : VeltBehaviour
{
    const string PointSuffix = "_point";

    public Dictionary<string, Transform> HumanTransDict = [];
    public Dictionary<string, Transform> MountTransDict = [];

    /// <summary>To which group a mount point belongs.</summary>
    public Dictionary<string, string> MultMountNameDict = [];
    public List<VehicleMountTrans> VehicleMountTransList = [];

    /// <summary>What a lamp shines with.</summary>
    public List<VolumeLightObject> HomeLightList = [];
    public Transform? HudReference;
    public float ReferenceHeight;

    /// <summary>The name of the mesh that bodies of this template share; empty for none.</summary>
    public string ShareMeshName = "", EditorShareMeshName = "";
    public bool isOptimizable;

    public bool TryGetTransform(string name, out Transform? transform) => HumanTransDict.TryGetValue(name, out transform) || MountTransDict.TryGetValue(name, out transform);

    protected override void Awake() => Collect(Transform);

    void Collect(Transform at)
    {
        for (var i = 0; i < at.ChildCount; i++)
        {
            var child = at.GetChild(i);
            (child.Name.EndsWith(PointSuffix, StringComparison.Ordinal) ? MountTransDict : HumanTransDict).TryAdd(child.Name, child);
            Collect(child);
        }
    }
}
