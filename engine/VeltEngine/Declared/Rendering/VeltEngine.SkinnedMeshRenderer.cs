/*
 * Renderer for a mesh deformed by bones, whose entries may be null.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class SkinnedMeshRenderer : Renderer
{
    public Mesh? SharedMesh { get; set; }
    public Transform?[] Bones { get; set; } = [];
    public Transform? RootBone { get; set; }
    public SkinQuality Quality { get; set; }
    public bool UpdateWhenOffscreen { get; set; }
    public bool SkinnedMotionVectors { get; set; }
    /// <summary>
    /// The result is written into the mesh the caller supplies.
    /// </summary>
    public void BakeMesh(Mesh target) => throw null!;
}
