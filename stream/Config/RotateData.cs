namespace Orvex.Streaming;

/// <param name="RotateSpeed">Radians a second.</param>
/// <param name="Self">About its own axes, not those of the world.</param>
public readonly record struct RotateData(Matrix4x4 ParentWorldMatrix, Matrix4x4 ParentWorldMatrixInverse, Vector3 RotateSpeed, bool Self);
