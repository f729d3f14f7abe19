using System.Runtime.InteropServices;

namespace Orvex.ZGame;

// Where bodies and their bones are, and which of their abilities are on.
partial class ECSModelResourceManager
{
    const string NoUid = "uid not exist, uid={0}";

    /// <param name="boneHash">zero for the body itself</param>
    public static void SetTransform(uint uid, Vector3 pos, Quaternion rot, Vector3 scale, Hash128 boneHash = default)
    {
        if (TryGet(uid, out var model, NoUid))
            Queued(model, boneHash) = new() { dirtyBit = TransformParts.Position | TransformParts.Rotation | TransformParts.Scale, position = pos, rotation = rot, scale = scale };
    }

    /// <inheritdoc cref="SetTransform"/>
    public static void SetPosition(uint uid, Vector3 pos, Hash128 boneHash = default)
    {
        if (!TryGet(uid, out var model, NoUid))
            return;
        ref var queued = ref Queued(model, boneHash);
        (queued.position, queued.dirtyBit) = (pos, queued.dirtyBit | TransformParts.Position);
    }

    /// <inheritdoc cref="SetTransform"/>
    public static void SetRotation(uint uid, Quaternion rot, Hash128 boneHash = default)
    {
        if (!TryGet(uid, out var model, NoUid))
            return;
        ref var queued = ref Queued(model, boneHash);
        (queued.rotation, queued.dirtyBit) = (rot, queued.dirtyBit | TransformParts.Rotation);
    }

    /// <inheritdoc cref="SetTransform"/>
    public static void SetScale(uint uid, Vector3 scale, Hash128 boneHash = default)
    {
        if (!TryGet(uid, out var model, NoUid))
            return;
        ref var queued = ref Queued(model, boneHash);
        (queued.scale, queued.dirtyBit) = (scale, queued.dirtyBit | TransformParts.Scale);
    }

    /// <summary>Hangs a body on a bone of another one.</summary>
    /// <param name="destUid">0 for none any more</param>
    public static void AttachBone(uint srcUid, uint destUid, Hash128 destBoneHash)
    {
        if (!TryGet(srcUid, out _, "srcUid not exist, srcUid={0}"))
            return;
        if (destUid != 0 && !TryGet(destUid, out _, "destUid not exist, destUid={0}"))
            destUid = 0;
        syncData.syncAttachBoneMap[srcUid] = new(destUid, destUid == 0 ? default : destBoneHash);
    }

    public static void SetSwitchEnable(uint uid, ECSModelSwitchData.ESwitch eSwitchTag, bool enable)
    {
        if (TryGet(uid, out _, "ecs model not exist, uid={0}"))
            Queued(syncData.syncSwitchMap, uid).Set(eSwitchTag, enable);
    }

    /// <param name="affectWeight0">of the first four bones that turn along; <paramref name="affectWeight1"/> has the next</param>
    public static void SetAimIK(uint uid, Vector3 aimPosition, float weight, Vector4 affectWeight0, Vector4 affectWeight1)
    {
        if (TryGet(uid, out _, NoUid))
            syncData.syncAimIKMap[uid] = new(aimPosition, weight, affectWeight0, affectWeight1);
    }

    public static void SetBodyIK(uint uid, BodyIKType bodyIKType, float weight)
    {
        if (TryGet(uid, out _, NoUid))
            syncData.syncBodyIKMap[uid] = new(bodyIKType, weight);
    }

    /// <summary>Where a bone is to be. Whole bodies move in every frame, so these go the short way.</summary>
    static ref ECSModelTransform Queued(ECSModelData model, Hash128 bone)
    {
        if (bone != default)
            return ref Queued(syncData.syncTransformMap, new(model.uid, bone));
        if (model.Moved.dirtyBit == 0)
            syncData.syncPlaceList.Add(model);
        return ref model.Moved;
    }

    /// <summary>What was asked for in this frame, or nothing so far.</summary>
    static ref TValue Queued<TKey, TValue>(Dictionary<TKey, TValue> map, TKey key) where TKey : notnull where TValue : struct =>
        ref CollectionsMarshal.GetValueRefOrAddDefault(map, key, out _);
}
