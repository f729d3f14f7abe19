/*
 * Reads and writes a body's transform and keeps track of which bodies hang on which. guests lists
 * those hung on this body and landlord points back from each of them, so whatever changes one side
 * has to change the other. Points are found by name, and those who follow a bone are kept in
 * boneActions_ under its name until CallBoneActions runs them. Without a living transform, setters
 * do nothing, getters give the fallback and lookups give false.
 */
using DAraz;
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

// Where the body stands, and what hangs on it.
partial class ZModelScenode
{
    readonly List<ZModelScenode> guests = [];
    ZModelScenode? landlord;

    public bool HasGuests => guests.Count > 0;

    public Vector3 GetPosition(Vector3 fallback) => IsThere(trans_) ? trans_!.Position : fallback;
    public Quaternion GetRotation(Quaternion fallback) => IsThere(trans_) ? trans_!.Rotation : fallback;
    public Vector3 GetScale(Vector3 fallback) => IsThere(trans_) ? trans_!.LossyScale : fallback;

    public void SetLocalPosition(Vector3 position)
    {
        if (IsThere(trans_))
            trans_!.LocalPosition = position;
    }

    public void SetLocalRotation(Quaternion rotation)
    {
        if (IsThere(trans_))
            trans_!.LocalRotation = rotation;
    }

    public void SetLocalEuler(Vector3 euler)
    {
        if (IsThere(trans_))
            trans_!.LocalEulerAngles = euler;
    }

    public void SetLocalScale(Vector3 scale)
    {
        // A scale within 0.0001 of the present one on every axis is not written: going from 1 to
        // 1.00005 changes nothing, and spares bodies with physics the work on their colliders.
        if (!IsThere(trans_) || IsSame(trans_!.LocalScale, scale))
            return;
        if (hasPhysics_)
            ZTransformUtility.SetLocalScaleWithCollider(trans_, scale);
        else
            trans_.LocalScale = scale;

        static bool IsSame(Vector3 a, Vector3 b) => MathF.Abs(a.X - b.X) < SameScale && MathF.Abs(a.Y - b.Y) < SameScale && MathF.Abs(a.Z - b.Z) < SameScale;
    }

    public void SetLocalScale(string transName, Vector3 scale)
    {
        if (TryGetTransform(transName, out var transform))
            transform!.LocalScale = scale;
    }

    public void SetLocalPosition(string transName, Vector3 position)
    {
        if (TryGetTransform(transName, out var transform))
            transform!.LocalPosition = position;
    }

    public void LeaveParent() => SetParent(null);

    void SetParent(Transform? parent)
    {
        // The old landlord must forget the body first, else its ReleaseGuests would later tear the
        // body off its new parent. The link is cut even if the transform is gone.
        landlord?.guests.Remove(this);
        landlord = null;
        if (IsThere(trans_))
            ZExtensions.SetParent(trans_!, parent, false, true);
    }

    public bool SetParent(ZModelScenodeBase son, string parentName)
    {
        // The point is looked up before anything changes, so on false the son stays where it
        // hangs.
        if (son is not ZModelScenode body || !TryGetTransform(parentName, out var point))
            return false;
        // This clears the son's landlord, so the new link can only be made afterwards.
        body.SetParent(point);
        guests.Add(body);
        body.landlord = this;
        return true;
    }

    /// <summary>Other bodies hang on this one: they must not vanish into the pool with it.</summary>
    void ReleaseGuests()
    {
        // Backwards, because each guest takes itself out of this list as it leaves; going forwards
        // would skip every second one.
        for (var i = guests.Count - 1; i >= 0; i--)
            guests[i].SetParent(null);
        landlord?.guests.Remove(this);
        landlord = null;
    }

    public bool TryGetTransform(string? name, out Transform? transform)
    {
        transform = null;
        // False also for a transform that was found but is destroyed. The out value is then not
        // null, so go by the result.
        return !string.IsNullOrEmpty(name) && ZTransCollect is { } collect && collect.TryGetTransform(name, out transform) && IsThere(transform);
    }

    public bool HasBoneTransform(string? name) => !string.IsNullOrEmpty(name) && IsThere(Bone(name));

    /// <summary>Furniture has points of its own besides those of every body.</summary>
    Transform? Bone(string name) => ZHomeItemMono?.AdsorbPoints.GetValueOrDefault(name) ?? (TryGetTransform(name, out var found) ? found : null);

    public bool TryGetMountNamesByKey(string subName, ref ZList<string> list) => MountNames.TryAddGroup(ZTransCollect?.MultMountNameDict, subName, list);
    public bool TryGetVehicleMountNames(int index, ref ZList<string> list) => MountNames.TryAddSeat(ZTransCollect?.VehicleMountTransList, index, list);

    public bool TryBindTransform(string? name, ref BoneTransformBinder binder)
    {
        // No name means the body's own transform, kept under the empty key.
        var bone = string.IsNullOrEmpty(name) ? trans_ : Bone(name);
        if (IsThere(bone))
        {
            // Binders of one name share an action, made with the bone found at the first binding.
            if (!boneActions_.TryGetValue(name ?? "", out var action))
                boneActions_[name ?? ""] = action = new(bone!);
            action.Add(ref binder);
        }
        return IsThere(bone);
    }

    public void UnBindTransform(string? name, ref BoneTransformBinder binder)
    {
        if (boneActions_.TryGetValue(name ?? "", out var action))
            action.Remove(ref binder);
        // The binder is cleared even if nothing was bound under that name.
        binder.Clear();
    }

    /// <summary>Once a frame, after the animation: those who follow bones see their new places.</summary>
    public void CallBoneActions()
    {
        // Nothing called from here may add a new name to boneActions_: the enumeration would
        // throw.
        foreach (var action in boneActions_.Values)
            action.CallActions();
    }
}
