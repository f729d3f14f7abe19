using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The body that a model is drawn with, whatever draws it.</summary>
public interface ZModelScenodeBase : IBindBoneTransformTarget
{
    void Recycle();

    static void Return(ref ZModelScenodeBase? body)
    {
        body?.Recycle();
        body = null;
    }

    /// <summary>0 for a body that nothing moves the skin of.</summary>
    int GetInstanceID();

    void SetLayer(int layer, bool withPhysics);

    /// <summary>Switches the lamps that furniture brings along.</summary>
    void SetHomeVolumeLight(bool on) { }

    /// <summary>Hangs another body on a bone or mount point of this one.</summary>
    /// <returns>false when this one has no such point</returns>
    bool SetParent(ZModelScenodeBase son, string parentName);

    /// <summary>Stands by itself from now on.</summary>
    void LeaveParent();

    void SetLocalPosition(Vector3 position);
    void SetLocalRotation(Quaternion rotation);
    void SetLocalScale(Vector3 scale);
    void SetLocalEuler(Vector3 euler);

    bool HasBoneTransform(string? name);
    void SetLocalScale(string transName, Vector3 scale);
    void SetLocalPosition(string transName, Vector3 position);

    /// <summary>Shows another mesh, which follows the named bones.</summary>
    /// <param name="isOptimize">the mesh keeps the bones that the body has</param>
    void SetMesh(Mesh? mesh, List<string>? bonesName, bool isOptimize);

    Mesh? GetMesh();
    Material?[]? GetSharedMaterials();
    string? GetTransCollectShareMeshName();
    bool GetTransCollectOptimize();

    void SetLocalBounds(Bounds bounds);
    void SetUpdateWhenOffscreen(bool value);
    bool GetUpdateWhenOffscreen();
    void SetSkinnedMotionVectors(bool value);
    bool GetSkinnedMotionVectors();

    /// <summary>Adds the mount points of a group to the list.</summary>
    /// <returns>whether there are any</returns>
    bool TryGetMountNamesByKey(string subName, ref ZList<string> list);

    /// <summary>Adds the mount points of a seat to the list.</summary>
    /// <returns>false for a seat that there is not</returns>
    bool TryGetVehicleMountNames(int index, ref ZList<string> list);

    /// <summary>Lets hair, cloth and the like swing.</summary>
    void SetDynamicBone(bool enable);

    /// <param name="colliders">by the name of a chain of this body, the shapes of the other one that it keeps off</param>
    void SetDynamicBoneSetCollider(bool enable, ZModelScenodeBase other, Dictionary<string, List<string>> colliders);

    /// <summary>Some clips let things swing less.</summary>
    void SetClip(string? clipName);

    /// <summary>Other cloth or hair hangs on a chain of bones, which goes by its first bone.</summary>
    void SetTemplate(string chain, DBJTemplate template);
}
