namespace VeltEngine;

/// <summary>Draws a mesh whose vertices follow the bones that they are bound to.</summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    [SerializeField] Mesh? sharedMesh_;
    [SerializeField] Transform?[] bones_ = [];
    [SerializeField] Transform? rootBone_;

    public Mesh? SharedMesh { get => sharedMesh_; set => sharedMesh_ = value; }

    /// <summary>One for each bind pose of the mesh, in their order. Hands out and takes copies of the list.</summary>
    public Transform?[] Bones { get => [.. bones_]; set => bones_ = [.. value]; }

    /// <summary>Whose space the bounds are in; the renderer's own object where none is set.</summary>
    public Transform? RootBone { get => rootBone_; set => rootBone_ = value; }

    [field: SerializeField] public SkinQuality Quality { get; set; }

    /// <summary>Cameras draw it wherever its bounds are.</summary>
    [field: SerializeField] public bool UpdateWhenOffscreen { get; set; }

    /// <summary>For pipelines that blur what moves.</summary>
    [field: SerializeField] public bool SkinnedMotionVectors { get; set; }

    internal override Mesh? Mesh => sharedMesh_ is { } mesh && mesh ? mesh : null;
    internal override Matrix4x4 WorldMatrix => Root.WorldMatrix;

    /// <summary>Where its moved vertices lie in the <see cref="VertexMemory"/>, and for how long.</summary>
    internal nint SkinOffset { get; set; }
    internal int SkinStamp { get; set; } = -1;

    internal override uint VertexArray
    {
        get
        {
            if (SkinStamp != VertexMemory.Stamp)
                Skinning.Prepare(this);
            return Mesh!.SkinnedArray(VertexMemory.Handle, SkinOffset);
        }
    }

    Transform Root => rootBone_ is { } root && root ? root : Transform;

    /// <summary>From the mesh at rest to the present pose, one for each bone. Vertices of missing bones stay with the root.</summary>
    internal void WriteSkinMatrices(Span<Matrix4x4> into)
    {
        var poses = Mesh!.BindPoses;
        var toRoot = Root.WorldMatrix.Inverse;
        for (var i = 0; i < poses.Length; i++)
            if (i < bones_.Length && bones_[i] is { } bone && bone)
            {
                Matrix4x4.Multiply(toRoot, bone.WorldMatrix, out var moved);
                Matrix4x4.Multiply(moved, poses[i], out into[i]);
            }
            else
                into[i] = Matrix4x4.Identity;
    }

    /// <summary>Makes a mesh of the present pose that needs no bones.</summary>
    public void BakeMesh(Mesh target)
    {
        target.Clear();
        if (Mesh is not { } mesh)
            return;
        var bones = new Matrix4x4[mesh.BindPoses.Length];
        WriteSkinMatrices(bones);
        var moved = new float[mesh.VertexCount * mesh.SkinWidth + Skinning.Spill];
        Skinning.Move(mesh, Quality, bones, moved);
        target.CopyPose(mesh, moved);
    }
}
