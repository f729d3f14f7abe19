/*
 * Gives bodies their mesh, materials and renderer settings, and bakes the last drawn pose into a
 * mesh. A body holds a share of its mesh, of the skin that ties the mesh to bones, and of each
 * material; the setters take new shares, while DropMesh and DropMaterials give the old ones back.
 * Meshes and materials change on the model at once, and the uid goes into syncData.syncMeshSet.
 * Layer, mask, shadow and motion modes are only queued, gathered in one entry for each uid.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

// What bodies look like.
partial class ECSModelResourceManager
{
    /// <summary>Makes a mesh of how the body was drawn last.</summary>
    /// <param name="mesh">the one that its bones move</param>
    /// <param name="place">where the body was</param>
    /// <returns>false when it wasn't seen yet</returns>
    public static bool TryFreeze(uint uid, Mesh mesh, Mesh into, out Matrix4x4 place)
    {
        place = default;
        // CreateECSModel only lists a body for its entity to be made, so a known uid may have no
        // entity yet.
        if (Find(uid) is not { } model || !world!.Store.Exists(model.entity) || world.Store.Buffer<LinkedGroup>(model.entity) is not { Length: > 0 } renderers)
            return false;
        // The first renderer speaks for the whole body; below 0 there are no matrices to bake
        // from, and place stays default.
        var first = world.Store.Get<SkinPlace>(renderers[0].Value).First;
        if (first >= 0)
            place = SkinMatrices.Bake(mesh, first, into);
        return first >= 0;
    }

    /// <param name="mesh">null for none any more</param>
    /// <param name="bonesName">those that move it, in the order of its bind poses</param>
    /// <param name="onDestroy">called with the mesh when nobody shows it any more</param>
    public static void SetMesh(uint uid, Mesh? mesh, IReadOnlyList<string>? bonesName, Action<Mesh>? onDestroy = null)
    {
        if (!TryGet(uid, out var model) || mesh is not null && mesh.InstanceId == model.Mesh.meshInstID)
            return;
        DropMesh(model);
        // The old mesh is gone by now, so a null mesh, or one without bonesName, leaves the body
        // with none.
        if (mesh is not null && bonesName != null)
        {
            var key = SkinKey(mesh.InstanceId);
            // The skin is shared by all bodies with this mesh: bonesName is read only when it is
            // built, not when a known one is retained.
            var skin = skinBlobAssets_.RetainAsset(key, out var known) ? known.Pointer : registerSkinAsset(key, mesh, bonesName);
            // Limbs reach further than the mesh does at rest.
            var (center, reach) = (mesh.Bounds.Center, MathF.Max(mesh.Bounds.Extents.X, MathF.Max(mesh.Bounds.Extents.Y, mesh.Bounds.Extents.Z)));
            // The largest half extent serves for all axes: 0.3, 0.9 and 0.2 become a cube that
            // reaches 0.9 each way from the center.
            model.Mesh = new(mesh.InstanceId, meshBatchAssets_.RegisterAsset(mesh, onDestroy), skin, new Bounds { Center = center, Extents = Vector3.One * reach });
        }
        syncData.syncMeshSet.Add(uid);
    }

    public static void SetMaterial(uint uid, Material material, Action<Material>? onDestroy = null) => SetMaterials(uid, [material], null, onDestroy);

    /// <param name="materials">up to four; null draws nothing</param>
    /// <param name="submeshIdxs">which part of the mesh each is for; null for their own order</param>
    public static void SetMaterials(uint uid, ReadOnlySpan<Material?> materials, ReadOnlySpan<int> submeshIdxs, Action<Material>? onDestroy = null)
    {
        if (!TryGet(uid, out var model, "SetMaterials model not exist, uid={0}"))
            return;
        // Both checks come before any share is taken or dropped, so a throw leaves the body as it
        // was.
        if (materials.Length > ECSModelMaterialData.Slots)
            throw new InvalidOperationException($"too much materials length={materials.Length}");
        if (submeshIdxs.Length > 0 && submeshIdxs.Length != materials.Length)
            throw new InvalidOperationException($"materials.length[{materials.Length}] != submeshIdxs.length[{submeshIdxs.Length}]");
        var isSame = true;
        // Slots past the end of the list count as 0, so a shorter list differs from a longer one
        // that begins alike.
        for (var i = 0; i < ECSModelMaterialData.Slots; i++)
            isSame &= model.Materials[i].materialInstID == (i < materials.Length && materials[i] is { } material ? material.InstanceId : 0);
        if (isSame)
            return;
        var wanted = new ECSModelMaterialData();
        // A null leaves its slot empty and the later ones keep their index: A, null, B without
        // submeshIdxs fills slots 0 and 2, for submeshes 0 and 2.
        for (var i = 0; i < materials.Length; i++)
            if (materials[i] is { } material)
                wanted[i] = new(material.InstanceId, materialBatchAssets_.RegisterAsset(material, onDestroy), submeshIdxs.Length > 0 ? submeshIdxs[i] : i);
        // Those that stay are not let go of in between.
        DropMaterials(model);
        model.Materials = wanted;
        syncData.syncMeshSet.Add(uid);
    }

    public static void SetLayer(uint uid, int layer)
    {
        // Queued returns a reference into the map, so this sets one field and leaves a mask or
        // mode that waits in the same entry.
        if (TryGet(uid, out _, "SetLayer model not exist, uid={0}"))
            Queued(syncData.syncRendererSettingMap, uid).layer = layer;
    }

    public static void SetRenderLayerMask(uint uid, uint layerMask)
    {
        if (TryGet(uid, out _, "SetRenderLayerMask  not exist, uid={0}"))
            Queued(syncData.syncRendererSettingMap, uid).renderingLayerMask = layerMask;
    }

    public static void SetShadowMode(uint uid, ShadowCasting mode)
    {
        if (TryGet(uid, out _, "SetShadowMode model not exist, uid={0}"))
            Queued(syncData.syncRendererSettingMap, uid).shadowCastMode = mode;
    }

    public static void SetMotionMode(uint uid, MotionVectorMode mode)
    {
        if (TryGet(uid, out _, "SetMotionMode model not exist, uid={0}"))
            Queued(syncData.syncRendererSettingMap, uid).motionMode = mode;
    }

    static void DropMesh(ECSModelData model)
    {
        // An id of 0 means no mesh. Resetting the field below makes a second call harmless, as
        // each share may be given back only once.
        if (model.Mesh.meshInstID == 0)
            return;
        skinBlobAssets_.ReleaseAsset(SkinKey(model.Mesh.meshInstID));
        meshBatchAssets_.ReleaseAsset(model.Mesh.meshInstID);
        model.Mesh = default;
    }

    static void DropMaterials(ECSModelData model)
    {
        foreach (var slot in model.Materials)
            if (slot.materialInstID != 0)
                materialBatchAssets_.ReleaseAsset(slot.materialInstID);
        model.Materials = default;
    }

    /// <summary>
    /// The cast keeps negative ids apart from the others: -2 becomes 4294967294.
    /// </summary>
    static Hash128 SkinKey(int meshInstID) => new((uint)meshInstID, 0);

    static VersionedExternalBlobPtr<SkinnedMeshInfoBlob> registerSkinAsset(Hash128 key, Mesh mesh, IReadOnlyList<string> bones)
    {
        // A mismatch is logged but not refused: with 3 bones and 2 bind poses the third bone gets
        // the identity, and with 2 bones and 3 poses the last pose goes unused.
        if (bones.Count != mesh.BindPoses.Length)
            ZDebug.LogError("{0} , bones length[{1}] != bindposes length[{2}]", mesh.Name, bones.Count, mesh.BindPoses.Length);
        using var builder = new BlobBuilder();
        ref var skin = ref builder.Root<SkinnedMeshInfoBlob>();
        skin.hash = key;
        var all = builder.Allocate(ref skin.bones, bones.Count);
        for (var i = 0; i < all.Length; i++)
            all[i] = new() { hash = FixedStringExtensions.CalculateHash128(bones[i]), bindPose = new(i < mesh.BindPoses.Length ? mesh.BindPoses[i] : Matrix4x4.Identity) };
        return skinBlobAssets_.RegisterAsset(key, builder.Build<SkinnedMeshInfoBlob>());
    }
}
