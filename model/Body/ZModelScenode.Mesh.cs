/*
 * Swaps the mesh of a body and, for skinned ones, the bones that move it. SetMesh keeps the first
 * mesh, bones and root, resolves bone names through BonesOf, widens the bounds and turns motion
 * vectors on. Bodies without a skin only get the mesh in their filter, if they have one.
 */
using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

// What the body shows.
partial class ZModelScenode
{
    /// <summary>
    /// The highest bit of the rendering layer mask, set while motion vectors are on.
    /// </summary>
    const uint MovesBit = 1u << 31;

    Mesh? shareMesh_, originMesh;
    Transform?[] originBones = [];
    Transform? originRoot;
    bool isMeshSwitched, movesWhole;

    public Mesh? GetMesh() => shareMesh_;
    public Material?[]? GetSharedMaterials() => HasSkin ? Skin!.SharedMaterials : null;
    public string? GetTransCollectShareMeshName() => ZTransCollect?.ShareMeshName;
    public bool GetTransCollectOptimize() => ZTransCollect is { isOptimizable: true };
    public bool GetUpdateWhenOffscreen() => HasSkin && Skin!.UpdateWhenOffscreen;
    public bool GetSkinnedMotionVectors() => HasSkin ? Skin!.SkinnedMotionVectors : movesWhole;

    public void SetUpdateWhenOffscreen(bool value)
    {
        if (HasSkin)
            Skin!.UpdateWhenOffscreen = value;
    }

    public void SetLocalBounds(Bounds bounds)
    {
        if (HasSkin)
            Skin!.LocalBounds = bounds;
    }

    public void SetSkinnedMotionVectors(bool value)
    {
        if (GetRender() is not { } render || !render)
            return;
        if (HasSkin)
            Skin!.SkinnedMotionVectors = value;
        else
            movesWhole = value;
        // A mask of 0 stays 0, so a renderer that is on no layer is not put on one. A mask of 1
        // becomes 0x80000001 when turned on and 1 again when turned off.
        render.RenderingLayerMask = value && render.RenderingLayerMask != 0 ? render.RenderingLayerMask | MovesBit : render.RenderingLayerMask & ~MovesBit;
    }

    public void SetMesh(Mesh? mesh, List<string>? bonesName, bool isOptimize)
    {
        if (!HasSkin)
        {
            if (MeshFilter is not null)
                MeshFilter.SharedMesh = shareMesh_ = mesh;
            return;
        }
        // Only the first switch saves these; a later one would save a mesh that was itself
        // switched in.
        if (!isMeshSwitched)
            (originMesh, originBones, originRoot, isMeshSwitched) = (Skin!.SharedMesh, Skin.Bones, Skin.RootBone, true);
        // Optimized meshes, and those without bone names, leave the bones of the skin as they are.
        if (!isOptimize && bonesName != null)
        {
            // Too many bones leave the mesh and bones shown so far in place.
            if (bonesName.Count > ZModelMeshMgr.MAX_BONES_NUM)
            {
                ZDebug.LogError("max bones num is 500, cur num :" + bonesName.Count);
                return;
            }
            Skin!.Bones = BonesOf(bonesName);
            Skin.RootBone = (landlord ?? this).trans_;
        }
        Skin!.SharedMesh = shareMesh_ = mesh;
        if (mesh is not null)
        {
            // Limbs reach further than the mesh does at rest.
            var bounds = mesh.Bounds;
            // The longest half side is used for all three, so extents of (0.3, 0.9, 0.2) become
            // (0.9, 0.9, 0.9) and the box still holds the mesh when it turns about its centre.
            var reach = MathF.Max(bounds.Extents.X, MathF.Max(bounds.Extents.Y, bounds.Extents.Z));
            Skin.LocalBounds = new Bounds { Center = bounds.Center, Extents = new Vector3(reach, reach, reach) };
        }
        SetSkinnedMotionVectors(true);
    }

    /// <summary>
    /// Heads and hair move with the bones of the body that they hang on. Vertices of a bone that is nowhere go with the whole body.
    /// </summary>
    Transform?[] BonesOf(List<string> names)
    {
        // Each bone stays at the index of its name. The body's own transforms are searched first,
        // then those of the landlord.
        var bones = new Transform?[names.Count];
        var root = (landlord ?? this).trans_;
        for (var i = 0; i < bones.Length; i++)
            if (TryGetTransform(names[i], out var bone) || landlord?.TryGetTransform(names[i], out bone) == true)
                bones[i] = bone;
            else
            {
                ZDebug.LogError("SetMesh {0} can't find transform {1} ", go_!.Name, names[i]);
                bones[i] = root;
            }
        return bones;
    }
}
