using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>A joined mesh with the names of its bones.</summary>
/// <param name="isJustUse">the mesh is a loaded one, used as it is</param>
public sealed class ModelMeshData(Mesh mesh, List<string> bones, bool isJustUse) : SharedResult
{
    public Mesh CombinedMesh => mesh;

    /// <summary>In the order of the mesh's bind poses.</summary>
    public List<string> Bones => bones;

    public override void Release()
    {
        Mesh? released = mesh;
        if (isJustUse)
            ZResLoader.Instance.ReleaseAsset(ref released);
        else
            VeltObject.Destroy(mesh);
    }
}
