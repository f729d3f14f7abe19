/*
 * Ties a pooled holder to one spawned instance for the life of an image. Init freezes the body's
 * mesh, gives the renderer a material copy and starts the ZGhost; OnRecycle takes all of this
 * back. The original material is remembered in between, because the instance returns to the
 * resource loader and must not keep the copy.
 */
using DAraz.Pool;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>All that one image needs: its instance, the frozen mesh and a material of its own.</summary>
public sealed class ZGhostObject : IObjPooled
{
    static readonly ZObjectPool<ZGhostObject> pool_ = new(static () => new ZGhostObject(), 0, 0);

    Scenode? go_;
    Mesh? mesh_;
    ZModelMaterial? modelMat_;
    Material? originMaterial_;

    public ZGhost? Ghost { get; private set; }

    public static ZGhostObject Rent() => pool_.Rent();

    public static void Return(ref ZGhostObject? value) => pool_.Return(ref value);

    public void OnRent() { }

    /// <returns>false if there is nothing to be seen of the body</returns>
    public bool Init(Scenode target, ModelGoCompBase body, in GhostAttr attr)
    {
        (go_, Ghost) = (target, target.GetComponent<ZGhost>());
        if (Ghost is not { meshRenderer: { } renderer } ghost)
            return false;
        (ghost.ghostObject, originMaterial_) = (this, renderer.SharedMaterial);
        // If freezing fails, go_ and Ghost are already set, so OnRecycle can still give the
        // instance back.
        if (!BodyFreezer.Freeze(body, mesh_ ??= new()))
            return false;
        ZModelMaterialMgr.Instance.ReleaseMat(ref modelMat_);
        if (originMaterial_ is { } origin)
        {
            // ZGhost writes to the shared material, so one copy fills every slot: with three
            // sub-meshes it appears three times, and one write fades them all.
            modelMat_ = ZModelMaterialMgr.Instance.InstanceMat(origin);
            // A body may have several parts.
            renderer.SharedMaterials = [.. Enumerable.Repeat(modelMat_.Mat, mesh_.SubMeshCount)];
        }
        ghost.Init(mesh_, body.Position, body.Rotation, attr);
        return true;
    }

    public void OnRecycle()
    {
        if (Ghost is { } ghost && ghost)
        {
            ghost.meshFilter!.SharedMesh = null;
            // Must come before the copy and the instance are released below.
            ghost.meshRenderer!.SharedMaterials = [originMaterial_];
            ghost.ghostObject = null;
        }
        if (mesh_ is { } mesh)
            VeltObject.Destroy(mesh);
        (Ghost, mesh_, originMaterial_) = (null, null, null);
        ZModelMaterialMgr.Instance.ReleaseMat(ref modelMat_);
        ZResLoader.Instance.ReleaseInstance(ref go_);
    }

    public void Recycle() => pool_.Recycle(this);
}
