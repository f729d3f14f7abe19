using System.Runtime.InteropServices;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// Lets a bone and what hangs on it swing: hair, tails, the hem of a coat. It goes by the name of its root bone.
/// </summary>
public sealed partial class DynamicBoneJob : VeltBehaviour
{
    public enum FreezeAxis { None = 0, X = 1, Y = 2, Z = 3 }

    public Transform? m_Root;

    /// <summary>Takes the place of the values below.</summary>
    public DBJTemplate? m_Template;
    public float m_Damping = 0.1f, m_Elasticity = 0.1f, m_Stiffness = 0.1f, m_Inert, m_Radius;
    public KeyframeCurve? m_DampingDistrib, m_ElasticityDistrib, m_StiffnessDistrib, m_InertDistrib, m_RadiusDistrib;

    /// <summary>Steps a second.</summary>
    public float m_UpdateRate = 60;

    /// <summary>A tip beyond the last bone: so many times as far as that one is from its parent, or at a place that counts from it.</summary>
    public float m_EndLength;
    /// <inheritdoc cref="m_EndLength"/>
    public Vector3 m_EndOffset;
    public Vector3 m_Gravity, m_Force;

    /// <summary>Of its own body only these shapes hold it off; all if none is named.</summary>
    public List<DynamicBoneColliderBase> m_Colliders = [];
    public List<Transform> m_Exclusions = [];

    /// <summary>Along this axis of its parent nothing swings.</summary>
    public FreezeAxis m_FreezeAxis = FreezeAxis.None;
    public bool m_DistantDisable;
    public Transform? m_ReferenceObject;
    public float m_DistanceToObject = 20, m_Weight = 1;
    public bool m_ExpandParticle;
    public int m_ParticleHideFlags = 1, particlesStartStart, particlesStartEnd;
    public ZDynamicBoneJobDfsConfig? ParticleCollidersDfsConfig;
    public DBJWeightTemplate? m_WeightOverloadsTemplate;
    public Transform?[] particleTransformArr = [];

    readonly List<DynamicBoneColliderBase> colliders = [];
    SpringBone[] bones = [];

    /// <summary>Theirs, with how they stand at rest; tips have none.</summary>
    DynamicBoneTransArry? transArry;
    (Vector3 Position, Quaternion Rotation)[] rest = [];
    float ownWeight = -1;

    public string ChainName => m_Root ? m_Root!.Name : "";
    public IReadOnlyList<DynamicBoneColliderBase> Colliders => colliders;

    Span<Transform?> Nodes => CollectionsMarshal.AsSpan(transArry?.TransAcessArry);

    /// <summary>It swings.</summary>
    public bool IsOn { get; private set; }

    public void SetTemplate(DBJTemplate? template)
    {
        m_Template = template;
        MarkDataDirty();
    }

    /// <param name="clip">what the body plays; some clips let it swing less</param>
    public void SetClip(string? clip)
    {
        if (ownWeight < 0)
            ownWeight = m_Weight;
        m_Weight = clip != null && m_WeightOverloadsTemplate is { } weights && weights && weights.m_Datas.TryGetValue(clip, out var weight) ? weight : ownWeight;
    }

    public void SetColliders(IEnumerable<DynamicBoneColliderBase> shapes)
    {
        colliders.Clear();
        colliders.AddRange(shapes);
    }

    /// <summary>From rest.</summary>
    public void Enter()
    {
        if (IsOn || !m_Root)
            return;
        if (bones.Length == 0)
            Build();
        IsOn = true;
        chain.Stop();
    }

    public void Exit()
    {
        if (IsOn)
            ToRest();
        IsOn = false;
    }

    /// <summary>Before the clips of the frame are written, since they may not move these bones.</summary>
    public void ToRest()
    {
        var nodes = Nodes;
        for (var i = 0; i < nodes.Length; i++)
            if (nodes[i] is { } transform && transform)
                transform.SetLocalPositionAndRotation(rest[i].Position, rest[i].Rotation);
    }

    protected override void OnDestroy() => DynamicBoneTransArry.Return(ref transArry);

    void Build()
    {
        var found = new List<SpringBone>();
        transArry = DynamicBoneTransArry.Rent(EDynamicBoneTransArryType.EParticleInfo);
        Add(m_Root!, -1, found, transArry.TransAcessArry);
        (bones, rest) = ([.. found], [.. found.Select(bone => (bone.LocalPosition, bone.LocalRotation))]);
        MarkDataDirty();
    }

    void Add(Transform bone, int parent, List<SpringBone> into, List<Transform?> places)
    {
        var index = into.Count;
        into.Add(new() { Parent = parent, LocalPosition = bone.LocalPosition, LocalRotation = bone.LocalRotation });
        places.Add(bone);
        for (var i = 0; i < bone.ChildCount; i++)
            if (!m_Exclusions.Contains(bone.GetChild(i)))
                Add(bone.GetChild(i), index, into, places);
        if (into.Count > index + 1 || m_EndLength <= 0 && m_EndOffset == Vector3.Zero)
            return;
        into.Add(new() { Bone = SpringBone.Tip, Parent = index, LocalPosition = m_EndLength > 0 ? Quaternion.Inverse(bone.LocalRotation) * bone.LocalPosition * m_EndLength : m_EndOffset, LocalRotation = Quaternion.Identity });
        places.Add(null);
    }

    /// <summary>Its bones take the values anew.</summary>
    public void MarkDataDirty()
    {
        Span<float> lengths = stackalloc float[bones.Length];
        var total = 0f;
        for (var i = 1; i < bones.Length; i++)
            total = Math.Max(total, lengths[i] = lengths[bones[i].Parent] + bones[i].LocalPosition.Length);
        var kind = m_Template ? m_Template : null;
        for (var i = 0; i < bones.Length; i++)
        {
            var at = total > 0 ? lengths[i] / total : 0;
            ref var bone = ref bones[i];
            bone.Damping = Mathf.Clamp01(kind is null ? Along(m_Damping, m_DampingDistrib) : Along(kind.m_Damping, kind.m_DampingDistrib));
            bone.Elasticity = Mathf.Clamp01(kind is null ? Along(m_Elasticity, m_ElasticityDistrib) : Along(kind.m_Elasticity, kind.m_ElasticityDistrib));
            bone.Stiffness = Mathf.Clamp01(kind is null ? Along(m_Stiffness, m_StiffnessDistrib) : Along(kind.m_Stiffness, kind.m_StiffnessDistrib));
            bone.Inert = Mathf.Clamp01(kind is null ? Along(m_Inert, m_InertDistrib) : Along(kind.m_Inert, kind.m_InertDistrib));
            bone.Radius = Math.Max(kind is null ? Along(m_Radius, m_RadiusDistrib) : Along(kind.m_Radius, kind.m_RadiusDistrib), 0);

            float Along(float value, KeyframeCurve? curve) => curve is { Length: > 0 } && total > 0 ? value * curve.Evaluate(at) : value;
        }
    }
}
