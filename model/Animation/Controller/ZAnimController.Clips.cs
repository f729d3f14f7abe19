/*
 * Plays clips by name on any layer, loading those that stateCache_ does not have yet.
 * PlayManualClip drops the earlier request, PlayManual records the name in controllerState_, and
 * PlayClip either ends the step, plays a known clip at once or starts LoadAndPlay. Both ways of
 * playing meet in PlayReady. The recorded name is what a loaded clip is checked against, so it has
 * to be written before PlayClip is called.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

// Single clips by their names; they are loaded when they are needed.
partial class ZAnimController
{
    public void PlayManualClip(string clipName, EAnimLayer layer = EAnimLayer.BaseLayer, float fadeDuration = 0.2f, float normalizedTime = -1, float timeOffset = 0,
        bool isBlendable = false, bool stayLastFrame = false, int maskIndex = -1, float layerWeight = 1, bool frozenRecovery = false)
    {
        // The cast turns a negative layer into a very large number, so one comparison refuses
        // values on both sides of the range.
        if (!Enabled || (uint)layer >= (uint)layers_.Length)
            return;
        ClearClipList(layer);
        layers_[(int)layer].Sequence.Clear();
        SetLayer(layer, maskIndex, layerWeight);
        PlayManual(layers_[(int)layer], clipName, fadeDuration, isBlendable, new(normalizedTime, timeOffset, stayLastFrame, frozenRecovery));
    }

    public async VeltTask PreloadClipList(EAnimLayer layer, ZList<string> clipNames)
    {
        var names = ZList<string>.Rent(Math.Max(clipNames.Count, 1));
        // Starts at 1 because the first clip is not preloaded here: of three names, the last two
        // are.
        for (var i = 1; i < clipNames.Count; i++)
            names.Add(FullClipName(clipNames[i])!);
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
        finally
        {
            // Preload reads the list while it loads, so the list goes back to the pool only after
            // the await, also on cancellation or failure.
            ZList.Return(ref names!);
        }
    }

    public void ClearClipList(EAnimLayer layer) => layers_[(int)layer].ReleaseClips();

    void PlayManual(AnimLayerPlay layer, string? clipName, float fade, bool isBlendable, PlayStart start)
    {
        ref var now = ref controllerState_;
        switch (layer.Layer)
        {
            case EAnimLayer.AdditiveLayer:
                (now.addiStateEnumLast, now.addiClipNameLast, now.addiStateEnum, now.addiClipName) = (now.addiStateEnum, now.addiClipName, EAnimAddi.ENone, clipName);
                break;
            case EAnimLayer.UpperLayer:
                // The arms may not play while the body's state forbids it; the call then ends
                // before anything is recorded or loaded.
                if (!now.IsBlendableState)
                    return;
                (now.upperStateEnumLast, now.upperClipNameLast, now.upperStateEnum, now.upperClipName) = (now.upperStateEnum, now.upperClipName, EAnimUpper.ENone, clipName);
                // Kept because PlaceBase may have to begin the arms again on the upper layer, long
                // after this start is gone.
                upperStateStayLastFrame_ = start.StayLastFrame;
                break;
            default:
                (now.baseStateEnumLast, now.baseClipNameLast, now.baseStateEnum, now.baseClipName) = (now.baseStateEnum, now.baseClipName, EAnimBase.ENone, clipName);
                (now.isManualClipBlendable, now.baseParam) = (isBlendable, default);
                // IsBlendableState is asked only after the new clip and its isBlendable have been
                // recorded, so the answer is about the new clip and not the one before.
                if (!now.IsBlendableState)
                    StopUpper();
                break;
        }
        PlayClip(layer, clipName, fade, start);
    }

    void PlayClip(AnimLayerPlay layer, string? clipName, float fade, PlayStart start)
    {
        var name = FullClipName(clipName);
        if (string.IsNullOrEmpty(name))
        {
            // A missing name counts as a step that is over at once. The load is cancelled first,
            // because OnBaseStateEnd ignores an end while the layer is waiting.
            layer.CancelLoad();
            layer.OnEnd();
        }
        else if (stateCache_.TryGetClipState(name, out var known))
            PlayReady(layer, known, fade, start);
        else
            LoadAndPlay(layer, name, fade, start).Forget();
    }

    async VeltTask LoadAndPlay(AnimLayerPlay layer, string name, float fade, PlayStart start)
    {
        var begin = Orvex.Util.ZTimeUtils.FrameTime;
        AnimationClip? clip;
        try
        {
            clip = await layer.Load(name);
        }
        catch (ZCancelException)
        {
            return;
        }
        if (clip is null || !player.Animator.Fits(clip))
        {
            // What plays goes on, and its end counts again.
            ZDebug.LogError("clip cannot be played, clip={0}, name={1} {2}", name, Name, this.GetModelInfo());
            ZAnimClipManager.Instance.ReleaseClip(clip);
            return;
        }
        // The layer may have been given something else during the await. Both sides are full
        // names, since the record may hold a short one.
        if (name == FullClipName(ClipNameOf(layer)))
        {
            // Time spent loading counts as played: with an offset of 0 and a load of 0.5 seconds,
            // the clip begins 0.5 seconds in.
            var waited = (float)(Orvex.Util.ZTimeUtils.FrameTime - begin);
            PlayReady(layer, stateCache_.GetOrCreateClipState(name, clip)!, fade, start with { TimeOffset = start.TimeOffset + waited });
        }
        // Gives back the hold from Load whether the clip was played or not; it comes last so that
        // the clip is still held while its state is made.
        ZAnimClipManager.Instance.ReleaseClip(clip);
    }

    void PlayReady(AnimLayerPlay layer, PlayState state, float fade, in PlayStart start)
    {
        layer.CancelLoad();
        layer.Sequence.CatchUp(state.Length, start);
        // If Place refuses, the state is only recorded. The "is var" always matches and just names
        // the fade, so the layer alone decides between the branches. Looping clips may hold their
        // last frame on the upper layer only; PlaceBase sorts that out for the base.
        if (!Place(layer, state, start, default))
            layer.State = state;
        else if (CalFadeDuration(layer, state, -1, fade) is var seconds && layer == Base)
            PlaceBase(state, seconds, start.StayLastFrame);
        else
            Begin(layer, state, LayerIndexOf(layer), seconds, start.StayLastFrame && (layer == Upper || !state.IsLooping));
        // Unlike PlayBase, which skips a state that is already over, this places the clip first
        // and then reports its end.
        if (IsOver(state, start))
            layer.OnEnd();
    }

    /// <summary>
    /// Null while the layer plays a state without a clip, so no loaded clip can match it.
    /// </summary>
    string? ClipNameOf(AnimLayerPlay layer) => layer.Layer switch
    {
        EAnimLayer.BaseLayer => controllerState_.baseClipName,
        EAnimLayer.UpperLayer => controllerState_.upperClipName,
        _ => controllerState_.addiClipName,
    };

    /// <summary>
    /// Names without an entry, or with no table set, come back unchanged, and null stays null.
    /// </summary>
    string? FullClipName(string? name) => name != null && animShortName_?.ShortNameDict.TryGetValue(name, out var full) == true ? full : name;
}
