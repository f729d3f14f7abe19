using DAraz.Pool.Collections;
using VeltEngine.Entities;

namespace Orvex.ZGame;

// What bodies can play: clips, and templates that say which clips belong to which state.
partial class ECSModelResourceManager
{
    const string ClipPath = "bin/ecs/anim/", TemplatePath = "bin/ecs/";

    /// <summary>Those that each template holds, which may be fewer than it names.</summary>
    static readonly Dictionary<Hash128, Hash128[]> templateClips = [];

    /// <returns>unset when there is no such clip; else it belongs to the caller, who gives it back</returns>
    public static async VeltTask<ExternalBlobPtr<AnimationClipBlob>> LoadClip(string clipName, ZCancelSource cancelSource)
    {
        var hash = FixedStringExtensions.CalculateHash128(clipName);
        return await Hold(clipBlobAssets_, hash, ClipPath, clipName, cancelSource, IsSound) ? ClipOf(hash) : default;
    }

    /// <summary>Loads clips side by side.</summary>
    /// <param name="ignoreException">goes on without those that fail</param>
    /// <returns>those that came; they belong to the caller, who gives them back</returns>
    public static async VeltTask<Hash128[]> LoadBatchClips(IReadOnlyList<string> clipNames, ZCancelSource cancelSource, bool ignoreException)
    {
        var batch = new ClipBatch();
        var tasks = ZList<VeltTask>.Rent(Math.Max(clipNames.Count, 1));
        try
        {
            foreach (var name in clipNames)
                tasks.Add(batch.Load(name, cancelSource));
            await ZTaskUtils.WaitAllTasks(tasks, cancelSource.CreateToken(), ignoreException);
            return batch.Take();
        }
        finally
        {
            batch.End();
            ZList.Return(ref tasks!);
        }
    }

    public static void ReleaseClip(ExternalBlobPtr<AnimationClipBlob> clipPtr)
    {
        if (clipPtr.IsCreated)
            ReleaseClip(clipPtr.Value.hash);
    }

    public static void ReleaseClip(string clipName) => ReleaseClip(FixedStringExtensions.CalculateHash128(clipName));

    public static void ReleaseClip(Hash128 hash)
    {
        if (hash != default)
            clipBlobAssets_.ReleaseAsset(hash);
    }

    /// <param name="allowFail">none is no error</param>
    /// <returns>its hash, or zero for none; it belongs to the caller, who gives it back</returns>
    public static async VeltTask<Hash128> LoadStateTemplate(string stateCollectionName, ZCancelSource cancelSource, bool allowFail)
    {
        var hash = FixedStringExtensions.CalculateHash128(stateCollectionName);
        if (!await Hold(statesBlobAssets_, hash, TemplatePath, stateCollectionName, cancelSource, IsSound, allowFail))
            return default;
        if (templateClips.ContainsKey(hash))
            return hash;
        try
        {
            var clips = await LoadBatchClips(ClipsOf(hash, stateCollectionName), cancelSource, true);
            // Of two who load it at once the first one's clips stay.
            if (!templateClips.TryAdd(hash, clips))
                foreach (var clip in clips)
                    ReleaseClip(clip);
            return hash;
        }
        catch
        {
            statesBlobAssets_.ReleaseAsset(hash);
            throw;
        }
    }

    public static void ReleaseStateTemplate(Hash128 hash)
    {
        if (hash != default)
            statesBlobAssets_.ReleaseAsset(hash);
    }

    /// <summary>Lets a body play what a template has. Who adds it keeps it as long.</summary>
    /// <param name="reverseAppend">behind those that are added in the usual way</param>
    public static void AddStateTemplate(uint uid, Hash128 template, bool reverseAppend)
    {
        if (TryGet(uid, out var model) && !model.States.ContainsState(template))
            model.States.AddState(template, reverseAppend);
    }

    /// <returns>whether it had it</returns>
    public static bool RemoveStateTemplate(uint uid, Hash128 template) => template != default && TryGet(uid, out var model) && model.States.RemoveState(template);

    public static bool TryGetState(uint uid, uint stateHash, out ExternalBlobPtr<StateBlob> statePtr) => TryGetState(Find(uid), stateHash, false, out statePtr, out _);

    /// <param name="isPlayed">passes over templates where the state has no clip</param>
    static bool TryGetState(ECSModelData? model, uint stateHash, bool isPlayed, out ExternalBlobPtr<StateBlob> statePtr, out Hash128 template)
    {
        (statePtr, template) = (default, default);
        if (model != null)
            foreach (var hash in model.States)
                if (hash != default && statesBlobAssets_.TryGet(hash, out var slot) && slot.Data.Value.IndexOf(stateHash) is var i and >= 0 && !(isPlayed && slot.Data.Value.states[i].motion.type == AnimationStateType.None))
                {
                    (statePtr, template) = (ExternalBlobPtr<StateBlob>.Create(ref slot.Data.Value.states[i]), hash);
                    return true;
                }
        return false;
    }

    static ExternalBlobPtr<AnimationClipBlob> ClipOf(Hash128 hash) => clipBlobAssets_.TryGet(hash, out var slot) ? slot.Pointer.Underlying : default;

    static List<string> ClipsOf(Hash128 template, string name)
    {
        var clips = new List<string>();
        statesBlobAssets_.TryGet(template, out var slot);
        var states = slot.Data.Value.states.AsSpan();
        for (var i = 0; i < states.Length; i++)
        {
            ref var motion = ref states[i].motion;
            if (motion.type == AnimationStateType.AnimationClip && !Take(motion.clipName))
                ZDebug.LogError("LoadStateTemplate {0} stateIndex={1}, clipName is empty", name, i);
            for (var child = 0; child < motion.childMotions.Length; child++)
                if (!Take(motion.childMotions[child].clipName))
                    ZDebug.LogError("LoadStateTemplate {0} stateIndex={1}, motionIndex={2}, clipName is empty", name, i, child);
        }
        return clips;

        bool Take(FixedString128 clip)
        {
            if (clip.Length > 0)
                clips.Add(clip.ToString());
            return clip.Length > 0;
        }
    }

    static void onStatesAssetsDispose(BlobRef<AnimatorStatesBlob> template)
    {
        if (templateClips.Remove(template.Value.hash, out var clips))
            foreach (var clip in clips)
                ReleaseClip(clip);
    }

    /// <summary>Clips that come after the end of their batch are given back at once.</summary>
    sealed class ClipBatch
    {
        readonly List<Hash128> clips = [];
        bool isOver;

        public async VeltTask Load(string name, ZCancelSource cancelSource)
        {
            var clip = await LoadClip(name, cancelSource);
            if (isOver)
                ReleaseClip(clip);
            else if (clip.IsCreated)
                clips.Add(clip.Value.hash);
        }

        public Hash128[] Take()
        {
            Hash128[] taken = [.. clips];
            clips.Clear();
            return taken;
        }

        public void End()
        {
            isOver = true;
            foreach (var clip in clips)
                ReleaseClip(clip);
            clips.Clear();
        }
    }
}
