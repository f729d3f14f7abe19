namespace VeltEngine;

/// <summary>A transform's pose for a job. What the job changes is written back afterwards, except the matrix.</summary>
public struct TransformAccess
{
    public Vector3 Position, LocalPosition, LocalScale;
    public Quaternion Rotation, LocalRotation;
    public Matrix4x4 LocalToWorld;

    /// <summary>False for a transform that was destroyed.</summary>
    public bool IsValid;
}
