/*
 * Holds a bone's place twice, as position, rotation and scale and as a matrix, and combines such
 * places. Multiply and Inverse work on the two forms separately, so their matrix is only as
 * current as those they were given. Lerp and ScaleWeight leave the matrix all zero, and SetRotate
 * and SetScale leave it as it was, until RefreshMatrix builds it from the three values.
 */
namespace Orvex.ZGame;

/// <summary>
/// Where a bone is, in the world or to its parent. The matrix says the same, but lags behind some changes: whoever composes it calls
/// <see cref="RefreshMatrix"/> first.
/// </summary>
public struct BoneTransform(Vector3 position, Quaternion rotation, Vector3 scale)
{
    public Vector3 pos = position;
    public Quaternion rot = rotation;
    public Vector3 scale = scale;
    public Matrix4x4 Matrix = Matrix4x4.Trs(position, rotation, scale);

    public static readonly BoneTransform Default = new(default, Quaternion.Identity, Vector3.One);

    /// <summary>
    /// The child's position is scaled, then turned, then moved by the parent: under an unturned
    /// parent at (1, 0, 0) with scale 2, a child at (1, 0, 0) comes out at (3, 0, 0).
    /// </summary>
    public static BoneTransform Multiply(in BoneTransform parent, in BoneTransform child) => new()
    {
        pos = parent.pos + parent.rot * Vector3.Scale(parent.scale, child.pos),
        rot = parent.rot * child.rot,
        scale = Vector3.Scale(parent.scale, child.scale),
        Matrix = parent.Matrix * child.Matrix,
    };

    public static BoneTransform Inverse(in BoneTransform bone)
    {
        var (rotation, scale) = (Quaternion.Inverse(bone.rot), new Vector3(1 / bone.scale.X, 1 / bone.scale.Y, 1 / bone.scale.Z));
        return new() { pos = rotation * Vector3.Scale(scale, -bone.pos), rot = rotation, scale = scale, Matrix = bone.Matrix.Inverse };
    }

    /// <param name="weights">of the position, the rotation and the scale</param>
    public static BoneTransform ScaleWeight(in BoneTransform bone, Vector3 weights) => new()
    {
        pos = bone.pos * weights.X,
        rot = new(bone.rot.X * weights.Y, bone.rot.Y * weights.Y, bone.rot.Z * weights.Y, bone.rot.W * weights.Y),
        scale = bone.scale * weights.Z,
    };

    public static BoneTransform Lerp(in BoneTransform from, in BoneTransform to, float part) => new()
    {
        pos = from.pos + (to.pos - from.pos) * part,
        rot = Quaternion.Slerp(from.rot, to.rot, part),
        scale = from.scale + (to.scale - from.scale) * part,
    };

    public void RefreshMatrix() => Matrix = Matrix4x4.Trs(pos, rot, scale);

    /// <summary>
    /// The position fills only the last column of the matrix, so writing these three cells keeps a
    /// current matrix current without a rebuild.
    /// </summary>
    public void Translate(Vector3 to) => (pos, Matrix.M03, Matrix.M13, Matrix.M23) = (to, to.X, to.Y, to.Z);
    public void SetRotate(Quaternion to) => rot = to;
    public void SetScale(Vector3 to) => scale = to;
}
