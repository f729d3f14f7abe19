/*
 * Passes the look of a crowd body on to the registry under the body's number. Mesh, rendering mask
 * and motion vectors are also remembered here, because getters and later calls read them. The
 * calls build on each other: SetMesh turns motion vectors on, and these rewrite the mask through
 * SetRenderLayerMask.
 */
using VeltEngine;

namespace Orvex.ZGame;

// What the body shows.
partial class ECSZModelScenode
{
    /// <summary>
    /// The top bit of the rendering mask, set while a visible body has motion vectors.
    /// </summary>
    const uint MovesBit = 1u << 31;

    Mesh? shareMesh_;
    uint renderingLayerMask_;
    bool updateWhenOffscreen_, skinnedMotionVectors_;

    public Mesh? GetMesh() => shareMesh_;
    public Material?[]? GetSharedMaterials() => TransCollect?.ShareMaterials;
    public string? GetTransCollectShareMeshName() => TransCollect?.ShareMeshName;
    public bool GetTransCollectOptimize() => false;
    public bool GetUpdateWhenOffscreen() => updateWhenOffscreen_;
    public bool GetSkinnedMotionVectors() => skinnedMotionVectors_;

    public void SetUpdateWhenOffscreen(bool value) => updateWhenOffscreen_ = value;
    public void SetLocalBounds(Bounds bounds) { }

    public void SetLayer(int layer, bool withPhysics) => ECSModelResourceManager.SetLayer(ecsUid_, layer);
    public void SetShadowCastingMode(ShadowCasting value) => ECSModelResourceManager.SetShadowMode(ecsUid_, value);
    public void SetRenderLayerMask(uint value) => ECSModelResourceManager.SetRenderLayerMask(ecsUid_, renderingLayerMask_ = value);

    /// <param name="materials">one for each part of the mesh</param>
    public void ShowMaterials(Material?[] materials) => ECSModelResourceManager.SetMaterials(ecsUid_, materials, default);

    /// <summary>Those of the template, as they are for all.</summary>
    public void ShowSharedMaterials() => ShowMaterials(GetSharedMaterials() ?? []);

    public void SetMesh(Mesh? mesh, List<string>? bonesName, bool isOptimize)
    {
        // A mesh that is already shown is not sent again, even if the bone names differ.
        if (ReferenceEquals(mesh, shareMesh_))
            return;
        ECSModelResourceManager.SetMesh(ecsUid_, shareMesh_ = mesh, bonesName);
        SetSkinnedMotionVectors(true);
    }

    /// <summary>Bodies that are hidden stay so.</summary>
    public void SetSkinnedMotionVectors(bool value)
    {
        ECSModelResourceManager.SetMotionMode(ecsUid_, value ? MotionVectorMode.Object : MotionVectorMode.None);
        // A mask of 5 becomes 0x80000005 when turned on and 5 again when turned off; a mask of 0
        // stays 0.
        SetRenderLayerMask(value && renderingLayerMask_ != 0 ? renderingLayerMask_ | MovesBit : renderingLayerMask_ & ~MovesBit);
        skinnedMotionVectors_ = value;
    }
}
