namespace VeltEngine.Camrig;

/// <summary>
/// Keeps walls out of the picture: a ball goes from what is looked at to the camera, which comes forward to the first hit at
/// once and eases back afterwards.
/// </summary>
public sealed partial class CamrigColliderSphereCast : CamrigExtension
{
    public int m_CollideAgainst = -1;
    public string m_IgnoreTag = "";
    public float m_MinimumDistanceFromTarget = 0.1f, m_CameraRadius = 0.2f;

    /// <summary>Seconds of the way back.</summary>
    public float m_Damping = 0.6f;

    public bool m_AvoidObstacles = true, m_HasCollider = true;

    // Templates may set these, too; the way forward is the same.
    public string m_CrossFadeTag = "";
    public float m_DistanceLimit, m_MinimumOcclusionTime, m_SmoothingTime, m_DampingWhenOccluded, m_OptimalTargetDistance;
    public ResolutionStrategy m_Strategy;
    public int m_MaximumEffort = 4;

    float pulled;

    public bool Raycast(Vector3 origin, Vector3 direction, float distance, out CamrigHit hit)
    {
        hit = default;
        return CamrigPhysics.Raycast is { } cast && cast(origin, direction, distance, m_CollideAgainst, m_IgnoreTag, out hit);
    }

    protected override void PostPipelineStage(CamrigCameraBase cam, RigStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != RigStage.Aim || !state.HasLookAt || !m_AvoidObstacles || !m_HasCollider)
            return;
        var way = state.FinalPosition - state.ReferenceLookAt;
        var length = way.Length;
        if (length <= m_MinimumDistanceFromTarget)
            return;
        way /= length;
        var wanted = length - MathF.Max(RoomFrom(state.ReferenceLookAt, way, length), m_MinimumDistanceFromTarget);
        pulled = deltaTime < 0 || wanted > pulled ? wanted : pulled + (wanted - pulled) * Damping.Share(m_Damping, deltaTime);
        state.PositionCorrection -= way * pulled;
    }

    float RoomFrom(Vector3 point, Vector3 way, float length)
    {
        if (CamrigPhysics.SphereCast is not { } cast || !cast(point, m_CameraRadius, way, length, m_CollideAgainst, m_IgnoreTag, out var hit))
            return length;
        if (hit.Distance > 0)
            return hit.Distance;
        // The point itself is close to a wall, and only what lies ahead counts.
        return Raycast(point, way, length + m_CameraRadius, out hit) ? hit.Distance - m_CameraRadius : length;
    }
}
