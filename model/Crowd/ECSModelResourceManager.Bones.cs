/*
 * Answers whether a body has a bone, and hangs followers and limb callbacks on bodies. Names are
 * hashed and looked up in the body's rig by TryFindBone, on which the questions and
 * TryBindTransform rest. Binders and callbacks are kept on the model, in Followed and Limbs, which
 * are made at first need. A new binding is also noted in syncData under uid and bone hash.
 */
using System.Diagnostics.CodeAnalysis;

namespace Orvex.ZGame;

// Questions about bones, and those who follow or lead them.
partial class ECSModelResourceManager
{
    public static bool HasTransform(uint uid, string? boneName) => TryFindBone(uid, boneName, out _, out _);

    /// <param name="parentName">empty for the body itself</param>
    public static bool IsTransformParent(uint uid, string? boneName, string? parentName)
    {
        if (!TryFindBone(uid, boneName, out var model, out var bone))
            return false;
        var parent = model.rig.Value.bones[bone].parentBoneIndex;
        // IndexOf gives a negative number for a name the rig lacks, and a bone without a parent
        // has one too; asking for parent >= 0 keeps these two from counting as a match.
        return string.IsNullOrEmpty(parentName) ? parent < 0 : parent >= 0 && parent == model.rig.Value.IndexOf(FixedStringExtensions.CalculateHash128(parentName));
    }

    /// <param name="boneName">empty for the body itself</param>
    /// <returns>false when it has no such bone</returns>
    public static bool TryBindTransform(uint uid, string? boneName, ref BoneTransformBinder boneBinder)
    {
        if (!TryFindBone(uid, boneName, out var model, out _))
            return false;
        var hash = FixedStringExtensions.CalculateHash128(boneName);
        (model.Followed ??= new()).BindTransform(hash, ref boneBinder);
        syncData.syncBindTransformMap.Add(new(uid, hash));
        return true;
    }

    public static void UnbindTransform(uint uid, string? boneName, ref BoneTransformBinder boneBinder)
    {
        if (boneName == null)
            ZDebug.LogError("boneName is null");
        else
            Find(uid)?.Followed?.UnbindTransform(FixedStringExtensions.CalculateHash128(boneName), ref boneBinder);
    }

    public static void RegisterTwoBoneIK(uint uid, TwoBoneIKTag tag, TwoBoneIKAction callback)
    {
        if (tryGetTwoBoneIKInfo(uid, out var limbs))
            limbs.SetTwoBoneIKAction(tag, callback);
    }

    /// <summary>
    /// Goes past tryGetTwoBoneIKInfo, so that taking a callback away neither makes Limbs nor logs
    /// an error.
    /// </summary>
    public static void UnregisterTwoBoneIK(uint uid, TwoBoneIKTag tag) => Find(uid)?.Limbs?.SetTwoBoneIKAction(tag, null);

    public static void RegisterBodyIK(uint uid, BodyIKAction callback)
    {
        if (tryGetTwoBoneIKInfo(uid, out var limbs))
            limbs.SetBodyIKAction(callback);
    }

    public static void UnregisterBodyIK(uint uid) => Find(uid)?.Limbs?.SetBodyIKAction(null);

    /// <summary>
    /// Body IK comes through here as well, so a rig without two bone data refuses both kinds.
    /// </summary>
    static bool tryGetTwoBoneIKInfo(uint uid, [NotNullWhen(true)] out BindTwoBoneIKInfo? info)
    {
        info = null;
        if (!TryGet(uid, out var model, NoUid))
            return false;
        if (model.rig.Value.twoBoneIKData.IsValid)
            info = model.Limbs ??= new();
        else
            ZDebug.LogError("two bone IK unsupported, uid={0}", uid);
        return info != null;
    }

    /// <summary>
    /// A name that the rig lacks gives false without a message, and model may be set even then.
    /// </summary>
    static bool TryFindBone(uint uid, string? name, [NotNullWhen(true)] out ECSModelData? model, out int bone)
    {
        (model, bone) = (null, -1);
        if (name == null)
            ZDebug.LogError("boneName is null");
        else if (TryGet(uid, out model, NoUid))
            bone = model.rig.Value.IndexOf(FixedStringExtensions.CalculateHash128(name));
        return bone >= 0;
    }
}
