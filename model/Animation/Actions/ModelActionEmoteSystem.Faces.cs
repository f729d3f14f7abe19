/*
 * Plays sequences of faces on a model's head. onEmoteChanged sets up the sequence for an id,
 * updateEmote finds the clip for the moment, and Show picks one state for each region and plays it
 * only if it differs from the one before. What plays is also recorded in the head attribute.
 * Progress lives in ModelAttrEmoteInfoComponent; clipEnd must run before its data or index
 * changes, so that the next clip starts on a clean face.
 */
using Cutscene;
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

// Emotes: sequences of faces. Each region of a face plays what belongs to the moment, and eyes and mouth may go their own ways.
partial class ModelActionEmoteSystem
{
    const float Millisecond = 0.001f, EndFade = 0.1f, LatestBlink = 2.5f, FaceAhead = 0.2f;
    /// <summary>
    /// Ids 300 to 499 hold pairs with the same last two digits. Both 312 and 412 become 312 for the
    /// gender EM and 412 otherwise; 299 and 500 stay as they are.
    /// </summary>
    const int FirstOfPairs = 300, LastOfPairs = 499, Men = 300, Women = 400, Pair = 100;

    static void onAttrEmoteChanged(ZEntity entity)
    {
        if (entity.Model is not { } model)
            return;
        var emote = entity.PureComponents.Get<AttrEmoteComponent>();
        var passed = (ZServerTime.Instance.GetServerTime() - emote.Time) * Millisecond;
        // Moves the start from server milliseconds to the frame clock: begun 2500 ms ago gives
        // FrameTime - 2.5. An id below 1 is passed on whatever its age. During an action the emote
        // may have begun up to FaceAhead seconds before it; without one, only the default duration
        // counts.
        var start = ZTimeUtils.FrameTime - passed;
        // What somebody began before his present action, or long ago, is over.
        if (emote.Id < 1 || (model.GetAttrActionInfoHasAction() ? start >= model.PureComponents.Get<ModelAttrActionInfoComponent>().StartTime - FaceAhead
            : passed <= ZGlobalMgr<Global>.Instance.FacialDefaultDurationTime * Millisecond))
            model.SetAttrEmoteInfo(emote.Id, startTime: start);
    }

    static void onEmoteChanged(ZModel model)
    {
        ref var emote = ref model.PureComponents.Get<ModelAttrEmoteInfoComponent>();
        // Cleans up after the old emote first, whatever comes next.
        clipEnd(model, ref emote);
        if (emote.EmoteId > 0)
        {
            var id = emoteIdCheckGender(model, emote.EmoteId);
            if (ZBattleDataMgr.Instance.GetFaceSeqData(id) is { Clips.Count: > 0 } data)
            {
                (emote.CurData, emote.CurIndex) = (data, 0);
                // A random shift of the blinking, so faces with the same emote need not blink in
                // step.
                emote.BlinkEyeTimeOffset = emote.IsBlinkEyeTimeOffset ? EngineRandom.Range(0, LatestBlink) : 0;
                // Shows the first face at once and not only at the next update.
                updateEmote(model);
                return;
            }
            ZDebug.LogError("请检查调用表情ID，未找到对应数据，id:{0}", id);
            // Or it would never blink again.
            emote.EmoteId = 0;
        }
        (emote.CurData, emote.CurIndex, emote.BlinkEyeTimeOffset) = (null, 0, 0);
        model.SetAttr(EAttrModelType.EModelAnimHeadState, AnimHeadData.Rent(null, EndFade, -1), ignoreAttrChanged: true);
        model.AnimHeadComp?.PlayDefault(-1, true);
    }

    /// <summary>Some emotes come in pairs, for men and for women.</summary>
    static int emoteIdCheckGender(ZModel model, int emoteId) =>
        emoteId is < FirstOfPairs or > LastOfPairs ? emoteId : emoteId % Pair + (model.ModelGender == EModelGender.EM ? Men : Women);

    static void updateEmote(ZModel model)
    {
        ref var emote = ref model.PureComponents.Get<ModelAttrEmoteInfoComponent>();
        // Leaving early costs nothing: the time is computed from the start and not summed up, so a
        // face that was culled or skipped goes on where it should be by then.
        if (emote.CurData is not { Clips: { } clips } || emote.CurIndex >= clips.Count || model.AnimHeadComp is not { LodCulled: false } face || model.Host is { } host && !ZEntityHelper.GetEntityNeedUpdate(host))
            return;
        var (time, clip, isLast) = (emote.PersistTime >= 0 ? emote.PersistTime : ZTimeUtils.FrameTime - emote.StartTime, clips[emote.CurIndex], emote.CurIndex == clips.Count - 1);
        var end = clip.StartTime + clip.Duration;
        // A positive LastInterval sets the end of the whole sequence. With clips from 0 to 2 and 2
        // to 3, a value of 5 stretches the last one to 5, while 1.5 cuts the first one at 1.5 and
        // leaves no time for the second.
        if (emote.LastInterval > 0)
            end = isLast ? emote.LastInterval : Math.Min(end, emote.LastInterval);
        // Only the last clip can be held: by a hold time above 0, a negative LastInterval, or an
        // action that replaces the emote.
        var isHeld = isLast && (emote.PersistTime > 0 || emote.LastInterval < 0 || model.GetAttrActionInfoReplaceActionEmote());
        if (time <= end || isHeld)
        {
            if (clip.Data != null)
                Show(model, ref emote, face, clip.Data, (float)(time - clip.StartTime));
            return;
        }
        // One clip is passed in a call, so a sequence that is several clips behind catches up over
        // several updates. Past the last clip, id 0 ends the emote.
        clipEnd(model, ref emote);
        if (++emote.CurIndex == clips.Count)
            model.SetAttrEmoteInfo(0);
    }

    static void Show(ZModel model, ref ModelAttrEmoteInfoComponent emote, AnimHeadCompBase face, ActorFaceData data, float time)
    {
        // Eyes and mouth are chosen first, because states of those two layers count only if their
        // AutoIndex matches.
        var eyes = EmoteUtil.GetEyeIndex(emote.DialogMode, data, time, emote.BlinkEyeTimeOffset);
        var isTalking = checkMouthAuto(model, emote.LastActorMouthType, out var spoken);
        var mouth = getMouthIndex(model, emote.DialogMode, data, isTalking, spoken);

        Span<int> states = stackalloc int[(int)EAnimHeadLayerBase.Count];
        // -1 stands for a region without a state. If several states fit a layer, the last one in
        // the list wins; layers outside the range are dropped by the unsigned comparison.
        states.Fill(-1);
        for (var i = 0; i < data.States?.Count; i++)
            if (data.States[i] is { Clips.Count: > 0 } state && (uint)state.Layer < (uint)states.Length
                && (state.Layer != EAnimHeadLayerBase.MouthLayer || state.AutoIndex == mouth) && (state.Layer != EAnimHeadLayerBase.EyeLayer || state.AutoIndex == eyes))
                states[(int)state.Layer] = i;
        for (var layer = EAnimHeadLayerBase.FaceLayer; layer < EAnimHeadLayerBase.Count; layer++)
        {
            // Unchanged regions are left alone, so a weight curve is read only at the moment its
            // state comes on.
            if (!tryPlayClip(ref emote, layer, states[(int)layer]))
                continue;
            var state = states[(int)layer] >= 0 ? data.States![states[(int)layer]] : null;
            // Kept for the next call, where checkMouthAuto gets it; 0 if the mouth has no state.
            if (layer == EAnimHeadLayerBase.MouthLayer)
                emote.LastActorMouthType = (ActorMouthType)(state?.AutoIndex ?? 0);
            if (state == null)
                playEmoteAnim(model, face, layer, "", 0);
            else
                playEmoteAnim(model, face, layer, state.Clips[0].ClipName, state.Clips[0].Weight * (state.Clips[0].EnableCurve ? state.Clips[0].Curve.At(time) : 1));
        }
        foreach (var special in data.SpecialStates ?? [])
        {
            // These settings are applied in every call, as their values change with time. Layers
            // without a counterpart give Count and are skipped, and the pupils are left alone
            // while the eyes follow a look.
            var adjusted = EmoteUtil.SpecialLayer2LayerAdj(special.Layer);
            if (special.Layer == ActorFaceSpecialLayer.Texture)
                ShowTexture(model, ref emote, special.Texture, time);
            else if (adjusted != EAnimHeadLayerAdj.Count && (special.Layer != ActorFaceSpecialLayer.PupilPos || !ZModelHelper.InEyeLook(model)))
                face.PlayAdj(adjusted, EmoteUtil.GetSpecialStateParam(special, time));
        }
    }

    /// <summary>Tears, blushes and the like: a picture on the face, as it is when its clip begins.</summary>
    static void ShowTexture(ZModel model, ref ModelAttrEmoteInfoComponent emote, ActorFaceTextureData? data, float time)
    {
        if (emote.CurReplaceTexture || data is not { Texture.Length: > 0 } || model.HeadComp is not { } head)
            return;
        // Stays set until clipEnd, so the first usable texture of a clip is shown once and not
        // again in each update.
        emote.CurReplaceTexture = true;
        head.ShowDecal(data, time);
    }

    static bool tryPlayClip(ref ModelAttrEmoteInfoComponent emote, EAnimHeadLayerBase layer, int state)
    {
        var playing = emote.PlayingClipIdx ??= ZDictionary<EAnimHeadLayerBase, int>.Rent((int)EAnimHeadLayerBase.Count);
        // Losing a state is a change too and is stored as -1. The states 2, 2, -1, -1 in a row
        // give true, false, true, false.
        if (playing.TryGetValue(layer, out var last) && last == state)
            return false;
        playing[layer] = state;
        return true;
    }

    static void playEmoteAnim(ZModel model, AnimHeadCompBase face, EAnimHeadLayerBase layer, string? clipName, float weight)
    {
        var name = normalizeClipName(model, clipName, layer) ?? "";
        face.PlayManualClip(name, (int)layer, weight, 0, -1, true);
        recordEmoteAnims(model, name, (int)layer, weight);
    }

    /// <summary>Sequences are made on one face; others have clips of the same endings.</summary>
    static string? normalizeClipName(ZModel model, string? clipName, EAnimHeadLayerBase layer)
    {
        const string npc = "_npc_", wpNpc = "_wpnpc_";
        const int usual = 17, afterNpc = 13, afterWpNpc = 15;
        if (string.IsNullOrEmpty(clipName))
            return "";
        // Without a base prefix there is no name, even if the region has a prefix of its own;
        // playEmoteAnim then plays an empty one.
        if (model.GetAttr<string>(EAttrModelType.EModelAnimHeadBasePrefix) is not { Length: > 0 } prefix)
            return null;
        var own = layer switch
        {
            EAnimHeadLayerBase.EyeBrowLayer => EAttrModelType.EModelAnimHeadBrowPrefix,
            EAnimHeadLayerBase.EyeLayer => EAttrModelType.EModelAnimHeadEyePrefix,
            EAnimHeadLayerBase.MouthLayer => EAttrModelType.EModelAnimHeadMouthPrefix,
            _ => EAttrModelType.EModelAnimHeadBasePrefix,
        };
        // The region's own prefix goes before the base one, but only if it is not empty.
        if (model.GetAttr<string>(own) is { Length: > 0 } part)
            prefix = part;
        // Finds where the ending begins. A usual name is cut at character 17, so one of 20
        // characters keeps its last 3. The two marked kinds are cut after the first underscore
        // from position 13 or 15 on.
        var tail = clipName.Contains(npc) ? After(afterNpc) : clipName.Contains(wpNpc) ? After(afterWpNpc) : usual;
        // A name too short for the cut leaves the prefix alone.
        return tail < clipName.Length ? prefix + clipName[tail..] : prefix;

        // With no underscore left, IndexOf gives -1 and the result is 0, so the whole name is put
        // behind the prefix.
        int After(int from) => from < clipName.Length ? clipName.IndexOf('_', from) + 1 : 0;
    }

    /// <summary>So that the face is the same when the model is loaded anew, or copied.</summary>
    static void recordEmoteAnims(ZModel model, string clipName, int layer, float weight)
    {
        // Builds a full new record: the changed layer gets its new values, the others keep their
        // old ones, or an empty name and weight 0 if there were none.
        var (now, next) = (model.GetAttr<AnimHeadData>(EAttrModelType.EModelAnimHeadState), AnimHeadData.Rent(null, 0, -1));
        for (var i = 0; i < (int)EAnimHeadLayerBase.Count; i++)
        {
            next.headClips.Add(i == layer ? clipName : i < now?.headClips.Count ? now.headClips[i] : "");
            next.clipWeights.Add(i == layer ? weight : i < now?.clipWeights.Count ? now.clipWeights[i] : 0);
        }
        model.SetAttr(EAttrModelType.EModelAnimHeadState, next, ignoreAttrChanged: true);
    }

    /// <summary>What comes next begins anew in all regions.</summary>
    static void clipEnd(ZModel model, ref ModelAttrEmoteInfoComponent emote)
    {
        // With the memory of playing states gone, tryPlayClip says yes to each region once more,
        // even if the next clip has the same state index.
        emote.PlayingClipIdx?.Clear();
        if (emote.CurReplaceTexture)
            model.HeadComp?.ResetTexture();
        emote.CurReplaceTexture = false;
    }
}
