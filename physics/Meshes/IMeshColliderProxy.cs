using DAraz;

namespace ZPhysx.Velt;

/// <summary>Waits for a mesh itself.</summary>
public interface IMeshColliderProxy<M> where M : MeshBase
{
    ref ZCancelSource? CancelSource { get; }
    bool IsValid { get; }

    void ApplyMesh(M? mesh);
}
