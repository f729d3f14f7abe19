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

    /// <summary>Steps a second.</summary>
    public float m_UpdateRate = 60;

    /// <summary>A tip beyond the last bone: so many times as far as that one is from its parent, or at a place that counts from it.</summary>
    public float m_EndLength;
    /// <inheritdoc cref="m_EndLength"/>
    public Vector3 m_EndOffset;
    public Vector3 m_Force;

    /// <summary>Of its own body only these shapes hold it off; all if none is named.</summary>
    public List<DynamicBoneColliderBase> m_Colliders = [];
    public List<Transform> m_Exclusions = [];

    /// <summary>Along this axis of its parent nothing swings.</summary>
    public FreezeAxis m_FreezeAxis = FreezeAxis.None;
    public float m_Weight = 1;
    public DBJWeightTemplate? m_WeightOverloadsTemplate;

    readonly List<DynamicBoneColliderBase> colliders = [];
    SpringBone[] bones = [];

    /// <summary>Theirs, with how they stand at rest; tips have none.</summary>
    Transform?[] nodes = [];
    (Vector3 Position, Quaternion Rotation)[] rest = [];
    float ownWeight = -1;

    public string ChainName => m_Root ? m_Root!.Name : "";
    public IReadOnlyList<DynamicBoneColliderBase> Colliders => colliders;

    /// <summary>It swings.</summary>
    public bool IsOn { get; private set; }

    public void SetTemplate(DBJTemplate? template)
    {
        m_Template = template;
        TakeValues();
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
        for (var i = 0; i < nodes.Length; i++)
            if (nodes[i] is { } transform && transform)
                transform.SetLocalPositionAndRotation(rest[i].Position, rest[i].Rotation);
    }

    void Build()
    {
        var (found, places) = (new List<SpringBone>(), new List<Transform?>());
        Add(m_Root!, -1, found, places);
        (bones, nodes, rest) = ([.. found], [.. places], [.. found.Select(bone => (bone.LocalPosition, bone.LocalRotation))]);
        TakeValues();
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
        into.Add(new() { Bone = SpringBone.Tip, Parent = index, LocalPosition = m_EndLength > 0 ? bone.LocalPosition * m_EndLength : m_EndOffset, LocalRotation = Quaternion.Identity });
        places.Add(null);
    }

    void TakeValues()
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
            bone.Damping = Mathf.Clamp01(Along(kind?.m_Damping ?? m_Damping, kind?.m_DampingDistrib));
            bone.Elasticity = Mathf.Clamp01(Along(kind?.m_Elasticity ?? m_Elasticity, kind?.m_ElasticityDistrib));
            bone.Stiffness = Mathf.Clamp01(Along(kind?.m_Stiffness ?? m_Stiffness, kind?.m_StiffnessDistrib));
            bone.Inert = Mathf.Clamp01(Along(kind?.m_Inert ?? m_Inert, kind?.m_InertDistrib));
            bone.Radius = Math.Max(Along(kind?.m_Radius ?? m_Radius, kind?.m_RadiusDistrib), 0);

            float Along(float value, KeyframeCurve? curve) => curve is { Length: > 0 } && total > 0 ? value * curve.Evaluate(at) : value;
        }
    }
}
