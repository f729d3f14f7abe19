namespace VeltEngine;

/// <summary>Says which mesh the renderer of the same object draws.</summary>
public sealed class MeshFilter : Component
{
    [SerializeField] Mesh? sharedMesh_;

    public Mesh? SharedMesh { get => sharedMesh_; set => sharedMesh_ = value; }
}
