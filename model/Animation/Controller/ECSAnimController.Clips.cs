/*
 * Plays single clips by name on one of the three layers. PlayManual writes the clip into
 * controllerState_ and hands it to PlayClip, which PlayBase also uses for override clips.
 * LoadAndPlay waits for the clip, adds the waiting time to the start offset and lets PlayReady
 * place it. A request without a name ends what the layer plays, so a sequence or the default state
 * can follow.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Util;
using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

// Single clips by their names; they are loaded when they are needed.
partial class ECSAnimController
{
    /// <summary>The first masks of a rig are those of its layers.</summary>
    const int FirstMask = 3;

    public void PlayManualClip(string clipName, EAnimLayer layer = EAnimLayer.BaseLayer, float fadeDuration = 0.2f, float normalizedTime = -1, float timeOffset = 0,
        bool isBlendable = false, bool stayLastFrame = false, int maskIndex = -1, float layerWeight = 1, bool frozenRecovery = false)
    {
        // The unsigned comparison refuses both ends: a layer of -1 becomes 4294967295, and with
        // three layers 3 is refused too.
        if (!Enabled || (uint)layer >= (uint)layers_.Length)
            return;
        ClearClipList(layer);
        layers_[(int)layer].Sequence.Clear();
        PlayManual(layers_[(int)layer], clipName, fadeDuration, isBlendable, new(normalizedTime, timeOffset, stayLastFrame, frozenRecovery), maskIndex, layerWeight);
    }

    public async VeltTask PreloadClipList(EAnimLayer layer, ZList<string> clipNames)
    {
        // The first clip is left out because PlayManual loads it itself: three names give two to
        // preload, and an empty list gives 0 instead of a negative size.
        var names = new string[Math.Max(clipNames.Count - 1, 0)];
        for (var i = 0; i < names.Length; i++)
            names[i] = FullClipName(clipNames[i + 1])!;
        // The caller does not wait for this task, so errors are logged here; a cancelled load is
        // no error.
        try
        {
            await layers_[(int)layer].Preload(names);
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "msg={0} {1}", e.Message, this.GetModelInfo());
        }
    }

    public void ClearClipList(EAnimLayer layer) => layers_[(int)layer].ReleaseClips();

    void PlayManual(ECSLayerPlay layer, string? clipName, float fade, bool isBlendable, PlayStart start, int maskIndex = -1, float weight = 1)
    {
        ref var now = ref controllerState_;
        switch (layer.Layer)
        {
            case EAnimLayer.AdditiveLayer:
                (now.addiStateEnumLast, now.addiClipNameLast, now.addiStateEnum, now.addiClipName) = (now.addiStateEnum, now.addiClipName, EAnimAddi.ENone, clipName);
                break;
            case EAnimLayer.UpperLayer:
                // Returns before anything is written down, so a body that needs its arms keeps its
                // upper state and clip names.
                if (!now.IsBlendableState)
                    return;
                (now.upperStateEnumLast, now.upperClipNameLast, now.upperStateEnum, now.upperClipName) = (now.upperStateEnum, now.upperClipName, EAnimUpper.ENone, clipName);
                break;
            default:
                (now.baseStateEnumLast, now.baseClipNameLast, now.baseStateEnum, now.baseClipName) = (now.baseStateEnum, now.baseClipName, EAnimBase.ENone, clipName);
                (now.isManualClipBlendable, now.baseParam) = (isBlendable, default);
                // Has to follow the assignments above, as the answer must be that for the new
                // clip.
                if (!now.IsBlendableState)
                    StopUpper();
                break;
        }
        PlayClip(layer, clipName, fade, start, maskIndex, weight);
    }

    void PlayClip(ECSLayerPlay layer, string? clipName, float fade, PlayStart start, int maskIndex = -1, float weight = 1)
    {
        if (FullClipName(clipName) is { Length: > 0 } name)
            LoadAndPlay(layer, name, fade, start, maskIndex, weight).Forget();
        else
        {
            // An older clip still loading would otherwise arrive after the layer has ended.
            layer.CancelLoad();
            OnEnd(layer);
        }
    }

    async VeltTask LoadAndPlay(ECSLayerPlay layer, string name, float fade, PlayStart start, int maskIndex, float weight)
    {
        // Time spent loading counts as delay: a clip asked for with offset 0 that comes 0.3
        // seconds later starts with offset 0.3, where it would be by now.
        var begin = ZTimeUtils.FrameTime;
        ExternalBlobPtr<AnimationClipBlob> clip;
        bool isLate;
        try
        {
            (clip, isLate) = await layer.Load(name);
        }
        catch (ZCancelException)
        {
            // OnEnd must not be called here, since it would end whatever has taken the layer in
            // the meantime.
            return;
        }
        if (clip.IsCreated)
        {
            var waited = (float)(ZTimeUtils.FrameTime - begin);
            var state = ECSAnimState.CreateECSAnimState(new(default, clipPtr: clip, clipFadeDuration: fade));
            // Masks of the caller are counted after those of the layers: 0 becomes 3 and 2 becomes
            // 5, while a negative index stays -1 for none.
            PlayReady(layer, state with { weight = weight, overrideAvatarMask = maskIndex < 0 ? -1 : maskIndex + FirstMask }, fade, start with { TimeOffset = start.TimeOffset + waited });
            // Given back only after PlayReady, which still works with the clip.
            ECSModelResourceManager.ReleaseClip(clip);
        }
        else if (isLate)
            // What played goes on no longer.
            OnEnd(layer);
    }

    void PlayReady(ECSLayerPlay layer, ECSAnimState state, float fade, in PlayStart start)
    {
        state.stayLastFrame = start.StayLastFrame && !state.isLooping;
        layer.Sequence.CatchUp(state.length, start);
        // The fade is worked out before Begin replaces layer.State, because it depends on the
        // state being left. The var pattern always matches, so seconds is set in both branches
        // below.
        if (!Place(layer, ref state, start))
            GoOn(layer, state);
        else if (CalFadeDuration(layer, state, fade) is var seconds && layer == Base)
            PlaceBase(state, seconds);
        else
            Begin(layer, state, PlaceOf(layer), seconds);
        // Unlike in PlayBase, a clip that is over is placed first and ended afterwards.
        if (IsOver(state, start))
            OnEnd(layer);
    }

    /// <summary>
    /// A name that the table lacks, or any name without a table, is taken as the full one; null
    /// stays null.
    /// </summary>
    string? FullClipName(string? name) => name != null && animShortName_?.ShortNameDict.TryGetValue(name, out var full) == true ? full : name;
}
