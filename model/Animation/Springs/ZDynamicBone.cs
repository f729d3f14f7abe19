using System.Runtime.InteropServices;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>All that swings on a body, or on a part that hangs on one, and the shapes that it offers to others.</summary>
public sealed class ZDynamicBone : VeltBehaviour
{
    /// <summary>By names of their own; whatever is missing here goes by that of its bone.</summary>
    public Dictionary<string, DynamicBoneJob> DynamicBoneJobsDict = [];
    /// <inheritdoc cref="DynamicBoneJobsDict"/>
    public Dictionary<string, DynamicBoneColliderBase> DynamicBoneColliderDict = [];

    readonly List<DynamicBoneJob> chains = [];
    readonly List<DynamicBoneColliderBase> colliders = [];
    bool isWanted;

    public ReadOnlySpan<DynamicBoneJob> Chains => CollectionsMarshal.AsSpan(chains);

    /// <summary>It swings.</summary>
    public bool Enable { get; private set; }

    public void Apply(bool enable)
    {
        isWanted = enable;
        Switch(enable);
    }

    public void SetClip(string? clip)
    {
        foreach (var chain in chains)
            chain.SetClip(clip);
    }

    public void SetTemplate(string chainName, DBJTemplate? template) => ChainOf(chainName)?.SetTemplate(template);

    /// <param name="others">names of shapes of the other body for each chain; a chain that is not named keeps off its own shapes only</param>
    public void SetCollider(bool enable, ZDynamicBone other, Dictionary<string, List<string>> others)
    {
        foreach (var (chainName, names) in others)
            if (ChainOf(chainName) is { } chain)
                chain.SetColliders(enable ? OwnShapes(chain).Concat(names.SelectMany(other.ShapesOf)) : OwnShapes(chain));
    }

    protected override void Awake()
    {
        Scenode.GetComponentsInChildren(true, chains);
        Scenode.GetComponentsInChildren(true, colliders);
        foreach (var chain in chains)
            chain.SetColliders(OwnShapes(chain));
    }

    protected override void OnEnable() => Switch(isWanted);

    protected override void OnDisable() => Switch(false);

    void Switch(bool enable)
    {
        if (enable == Enable || chains.Count == 0)
            return;
        Enable = enable;
        foreach (var chain in chains)
            if (enable)
                chain.Enter();
            else
                chain.Exit();
        if (enable)
            DynamicBoneManager.Instance.Register(this);
        else
            DynamicBoneManager.Instance.Unregister(this);
    }

    DynamicBoneJob? ChainOf(string name) => DynamicBoneJobsDict.GetValueOrDefault(name) ?? chains.Find(chain => chain.ChainName == name);

    IEnumerable<DynamicBoneColliderBase> ShapesOf(string name) =>
        DynamicBoneColliderDict.GetValueOrDefault(name) is { } named ? [named] : colliders.Where(shape => shape.Node.Name == name);

    List<DynamicBoneColliderBase> OwnShapes(DynamicBoneJob chain) => chain.m_Colliders.Count > 0 ? chain.m_Colliders : colliders;
}
