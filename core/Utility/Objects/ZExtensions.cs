/*
 * Sets position, rotation, scale, parent and active state of scene objects through short
 * extensions. The versions for a Scenode work on its Transform, and positions, angles, rotations
 * and scales can be given whole or number by number. The SetParent versions all end in the one
 * that takes two Transforms, which decides whether anything changes and may then call
 * ResetTransform. The shared state is one delegate for changing layers: ZLayerUtils binds it in
 * its static constructor, and SetLayerRecursive here forwards to it.
 */
using VeltEngine;

namespace DAraz;

/// <summary>Short ways to place scene objects, for scripts above all.</summary>
public static class ZExtensions
{
    /// <summary>
    /// Null until BindLayerFunc is called; the bool says whether colliders follow.
    /// </summary>
    static Action<Transform, int, bool>? layerFunc_;

    public static void SetLocalPos(this Scenode go, Vector3 pos) => go.Transform.LocalPosition = pos;
    /// <summary>
    /// A number left out is set to 0, not kept, here and in the other versions with separate
    /// numbers: SetLocalPos(x: 5) moves to (5, 0, 0).
    /// </summary>
    public static void SetLocalPos(this Scenode go, float x = 0, float y = 0, float z = 0) => go.Transform.LocalPosition = new(x, y, z);
    public static void SetLocalPos(this Transform trans, Vector3 pos) => trans.LocalPosition = pos;
    public static void SetLocalPos(this Transform trans, float x = 0, float y = 0, float z = 0) => trans.LocalPosition = new(x, y, z);

    public static void SetPos(this Scenode go, Vector3 pos) => go.Transform.Position = pos;
    public static void SetPos(this Scenode go, float x = 0, float y = 0, float z = 0) => go.Transform.Position = new(x, y, z);
    public static void SetPos(this Transform trans, Vector3 pos) => trans.Position = pos;
    public static void SetPos(this Transform trans, float x = 0, float y = 0, float z = 0) => trans.Position = new(x, y, z);

    public static void SetLocalEuler(this Scenode go, Vector3 euler) => go.Transform.LocalEulerAngles = euler;
    public static void SetLocalEuler(this Scenode go, float x = 0, float y = 0, float z = 0) => go.Transform.LocalEulerAngles = new(x, y, z);
    public static void SetLocalEuler(this Transform trans, Vector3 euler) => trans.LocalEulerAngles = euler;
    public static void SetLocalEuler(this Transform trans, float x = 0, float y = 0, float z = 0) => trans.LocalEulerAngles = new(x, y, z);

    public static void SetEuler(this Scenode go, Vector3 euler) => go.Transform.EulerAngles = euler;
    public static void SetEuler(this Scenode go, float x = 0, float y = 0, float z = 0) => go.Transform.EulerAngles = new(x, y, z);
    public static void SetEuler(this Transform trans, Vector3 euler) => trans.EulerAngles = euler;
    public static void SetEuler(this Transform trans, float x = 0, float y = 0, float z = 0) => trans.EulerAngles = new(x, y, z);

    public static void SetLocalRot(this Scenode go, Quaternion rot) => go.Transform.LocalRotation = rot;
    public static void SetLocalRot(this Scenode go, float x = 0, float y = 0, float z = 0, float w = 0) => go.Transform.LocalRotation = new(x, y, z, w);
    public static void SetLocalRot(this Transform trans, Quaternion rot) => trans.LocalRotation = rot;
    public static void SetLocalRot(this Transform trans, float x = 0, float y = 0, float z = 0, float w = 0) => trans.LocalRotation = new(x, y, z, w);

    public static void SetRot(this Scenode go, Quaternion rot) => go.Transform.Rotation = rot;
    public static void SetRot(this Scenode go, float x = 0, float y = 0, float z = 0, float w = 0) => go.Transform.Rotation = new(x, y, z, w);
    public static void SetRot(this Transform trans, Quaternion rot) => trans.Rotation = rot;
    public static void SetRot(this Transform trans, float x = 0, float y = 0, float z = 0, float w = 0) => trans.Rotation = new(x, y, z, w);

    public static void SetScale(this Scenode go, Vector3 scale) => go.Transform.LocalScale = scale;
    public static void SetScale(this Scenode go, float x = 0, float y = 0, float z = 0) => go.Transform.LocalScale = new(x, y, z);
    public static void SetScale(this Transform trans, Vector3 scale) => trans.LocalScale = scale;
    public static void SetScale(this Transform trans, float x = 0, float y = 0, float z = 0) => trans.LocalScale = new(x, y, z);

    public static void SetScaleOne(this Scenode go) => go.Transform.LocalScale = Vector3.One;
    public static void SetScaleOne(this Transform trans) => trans.LocalScale = Vector3.One;

    /// <summary>
    /// A parent that tests false becomes null before its Transform is read, which sends the child
    /// to the root.
    /// </summary>
    public static void SetParent(this Scenode child, Scenode? parent, bool worldPositionStays = true, bool resetTrans = false) =>
        SetParent(child.Transform, parent ? parent!.Transform : null, worldPositionStays, resetTrans);

    public static void SetParent(this Scenode child, Transform? parent, bool worldPositionStays = true, bool resetTrans = false) =>
        SetParent(child.Transform, parent, worldPositionStays, resetTrans);

    public static void SetParent(this Transform child, Scenode? parent, bool worldPositionStays = true, bool resetTrans = false) =>
        SetParent(child, parent ? parent!.Transform : null, worldPositionStays, resetTrans);

    /// <summary>Nothing happens, not even the reset, when the child is there already. No parent means the root.</summary>
    public static void SetParent(this Transform child, Transform? parent, bool worldPositionStays = true, bool resetTrans = false)
    {
        // This holds for null too: a child at the root that is given null returns here and keeps
        // its scale and place even with resetTrans.
        if (child.Parent == parent)
            return;
        // With two arguments this is the Transform's own method, which C# prefers to an extension
        // of the same name, so the call does not come back here.
        child.SetParent(parent ? parent : null, worldPositionStays);
        // Has to follow the move, because the reset writes local values: done earlier, keeping the
        // world position would recompute them for the new parent.
        if (resetTrans)
            ResetTransform(child);
    }

    public static void ResetTransform(this Scenode target) => ResetTransform(target.Transform);

    /// <summary>
    /// Writes local values only, so the target lands on its parent's origin and turns with it,
    /// wherever that is in the world.
    /// </summary>
    public static void ResetTransform(this Transform target)
    {
        target.LocalScale = Vector3.One;
        target.SetLocalPositionAndRotation(Vector3.Zero, Quaternion.Identity);
    }

    /// <returns>Whether the object was not like that already.</returns>
    public static bool SetActiveEx(this Scenode obj, bool active)
    {
        // Looks at the object's own flag; false tells the caller that SetActive was not called.
        if (obj.ActiveSelf == active)
            return false;
        obj.SetActive(active);
        return true;
    }

    /// <summary>
    /// Replaces the earlier function instead of adding to it; null unbinds.
    /// </summary>
    public static void BindLayerFunc(Action<Transform, int, bool>? func) => layerFunc_ = func;

    /// <summary>Scripts of old builds still call it.</summary>
    public static void SetLayerRecursive(this Scenode? obj, int layer)
    {
        if (!obj)
            return;
        // Logged for each call with an object, even when no function is bound and the layer
        // therefore stays.
        EngineConsole.LogError("SetLayerRecursive is outof date!!! please call ZLayerUtils.SetLayerRecursive !!!!");
        // The false leaves colliders out of the change; ZLayerUtils.SetLayerRecursive lets the
        // caller choose.
        layerFunc_?.Invoke(obj!.Transform, layer, false);
    }
}
