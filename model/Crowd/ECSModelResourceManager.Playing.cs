using System.Runtime.InteropServices;

namespace Orvex.ZGame;

// Layers have one state at a time; what is asked for takes its place when the frame's animation begins.
partial class ECSModelResourceManager
{
    /// <param name="overrideFadeTime">seconds of the change; below 0 for the state's own</param>
    /// <param name="overrideAvatarMaskIndex">which part of the body; -1 for that of the layer</param>
    /// <returns>the number of this play; 0 when the body has no such state</returns>
    public static uint PlayState(uint uid, int layerIndex, uint stateHash, Vector2 parameters = default, float normalizedTime = 0, float overrideFadeTime = -1,
        float speed = 1, float weight = 1, int overrideAvatarMaskIndex = -1, float normalizedEndTime = 1)
    {
        if (!TryGet(uid, out var model) || !TryGetState(model, stateHash, true, out var state, out var template))
            return 0;
        var playing = Begin(state, parameters, normalizedTime, overrideFadeTime, normalizedEndTime);
        playing.overrideAvatarMaskIndex = overrideAvatarMaskIndex;
        statesBlobAssets_.RetainAsset(template);
        return Queue(model, layerIndex, playing, speed, weight, new(default, template));
    }

    /// <param name="clipPtr">stays the caller's own</param>
    /// <returns>the number of this play; 0 for no clip</returns>
    public static uint PlayClip(uint uid, int layerIndex, ExternalBlobPtr<AnimationClipBlob> clipPtr, float fadeTime, float normalizedTime = 0,
        float speed = 1, float weight = 1, int overrideAvatarMaskIndex = -1, float normalizedEndTime = 1)
    {
        if (!clipPtr.IsCreated || !TryGet(uid, out var model))
            return 0;
        var playing = RuntimeStateData.Create(clipPtr);
        (playing.normalizedDuration, playing.normalizedEndTime, playing.fadeDuration, playing.overrideAvatarMaskIndex) = (normalizedTime, normalizedEndTime, fadeTime, overrideAvatarMaskIndex);
        clipBlobAssets_.RetainAsset(clipPtr.Value.hash);
        return Queue(model, layerIndex, playing, speed, weight, new(clipPtr.Value.hash, default));
    }

    /// <param name="statePtr">the caller keeps it and its clips as long as it plays</param>
    public static uint PlayDynamicState(uint uid, int layerIndex, ExternalBlobPtr<StateBlob> statePtr, Vector2 parameters, float normalizedTime = 0, float overrideFadeTime = -1,
        float speed = 1, float weight = 1, float normalizedEndTime = 1) =>
        statePtr.IsCreated && TryGet(uid, out var model) ? Queue(model, layerIndex, Begin(statePtr, parameters, normalizedTime, overrideFadeTime, normalizedEndTime), speed, weight, default) : 0;

    public static async VeltTask<uint> PlayAnimation(uint uid, ZCancelSource cancelSource, int layerIndex, string clipName, float fadeTime, float normalizedTime = 0,
        float speed = 1, float weight = 1, int overrideAvatarMaskIndex = -1)
    {
        if (!TryGet(uid, out _))
            return 0;
        var clip = await LoadClip(clipName, cancelSource);
        if (!clip.IsCreated)
        {
            ZDebug.LogError("clip not not registered, name={0}", clipName);
            return 0;
        }
        var stateID = PlayClip(uid, layerIndex, clip, fadeTime, normalizedTime, speed, weight, overrideAvatarMaskIndex);
        ReleaseClip(clip);
        return stateID;
    }

    public static void StopAnimatorLayer(uint uid, int layerIndex, float fadeTime)
    {
        if (TryGet(uid, out var model))
            Queue(model, layerIndex, RuntimeStateData.Create() with { fadeDuration = fadeTime }, 1, 1, default);
    }

    /// <param name="layerIndex">below 0 for the pace of the whole body</param>
    public static void SetAnimatorLayerData(uint uid, int layerIndex, float speed, float weight)
    {
        if (TryGet(uid, out _))
            syncData.syncAnimatorLayerMap[new(uid, layerIndex)] = new(speed, weight);
    }

    /// <summary>Mixes the clips of a playing state in another way.</summary>
    public static void SetAnimatorStateData(uint uid, uint stateID, Vector2 stateParams)
    {
        if (TryGet(uid, out _))
            syncData.syncAnimatorStateMap[new(uid, stateID)] = new(stateParams);
    }

    /// <returns>how often the state was played, with a share of the last time; null for one that doesn't play</returns>
    public static float? GetStateProgress(uint uid, int layerIndex, uint stateID)
    {
        if (Find(uid) is not { } model || !world!.Store.Exists(model.entity))
            return null;
        foreach (ref readonly var layer in world.Store.Buffer<AnimatorControllerLayerComponent>(model.entity).AsSpan())
            if (layer.layerIndex == layerIndex)
                return layer.dstState.IsValid && layer.dstState.stateID == stateID ? (float)layer.dstState.normalizedDuration
                    : layer.srcState.IsValid && layer.srcState.stateID == stateID ? (float)layer.srcState.normalizedDuration : null;
        return null;
    }

    /// <param name="action">hears of layers, states and what happened to them; null for nobody any more</param>
    public static void SetControllerEventCallback(uint uid, Action<int, uint, AnimatorControllerEventComponent.EventType>? action) => Find(uid)?.OnEvent = action;

    internal static void CallControllerEvent(ECSModelData model, in AnimatorControllerEventComponent happened)
    {
        if (happened.eventType != AnimatorControllerEventComponent.EventType.StateRelease)
            model.OnEvent?.Invoke(happened.layerIndex, happened.stateID, happened.eventType);
        else if (model.Played.Remove(happened.stateID, out var held))
            Release(happened.stateID, held);
    }

    static RuntimeStateData Begin(ExternalBlobPtr<StateBlob> statePtr, Vector2 parameters, float normalizedTime, float fadeTime, float normalizedEndTime)
    {
        ref var state = ref statePtr.Value;
        var playing = RuntimeStateData.Create(statePtr);
        (playing.parameters, playing.normalizedDuration, playing.normalizedEndTime) = (parameters, normalizedTime, normalizedEndTime);
        playing.fadeDuration = fadeTime >= 0 ? fadeTime : state.fadeDuration;
        if (state.motion.type == AnimationStateType.AnimationClip)
            playing.clipPtrs.Add(ClipOf(FixedStringExtensions.CalculateHash128(state.motion.clipName)));
        else
            foreach (ref var child in state.motion.childMotions.AsSpan())
                playing.clipPtrs.Add(ClipOf(FixedStringExtensions.CalculateHash128(child.clipName)));
        return playing;
    }

    static uint Queue(ECSModelData model, int layerIndex, in RuntimeStateData playing, float speed, float weight, ECSModelAnimationCacheData held)
    {
        ref var queued = ref CollectionsMarshal.GetValueRefOrAddDefault(syncData.syncPlayAnimationMap, new(model.uid, layerIndex), out var isReplaced);
        // What never reaches the layer is not released by it either. States that callers keep may lie in the template of the one before.
        if (isReplaced && held != default && model.Played.Remove(queued.runtimeState.stateID, out var before))
            Release(queued.runtimeState.stateID, before);
        queued = new() { runtimeState = playing, speed = speed, weight = weight };
        if (held != default)
            model.Played.Add(playing.stateID, held);
        return playing.stateID;
    }

    static void Release(uint stateID, ECSModelAnimationCacheData held)
    {
        ReleaseClip(held.clip);
        ReleaseStateTemplate(held.template);
        RuntimeStateData.CacheUID(stateID);
    }
}
