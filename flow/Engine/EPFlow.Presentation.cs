/*
 * Loads what the nodes of a flow need and keeps track of the picture, filter, voice and clips it
 * has in use. The show, hide and play methods pass a request on and remember an id, where 0 stands
 * for nothing. OnEnter resets these ids through ForgetPresentation, OnLeave lets the animation
 * clips go, and OnReset ends what is still remembered through ClearPresentation. Something whose
 * id is not kept here is not found by that clearing.
 */
using DAraz;
using DAraz.Pool.Collections;
using MemoryPack;
using Orvex;
using Orvex.Utility;
using Orvex.ZAdare;
using Orvex.ZAnim;
using Sonvex;
using VeltEngine;

namespace Weftwright.Logic;

// What a flow shows and plays belongs to the flow, so that its nodes can share it and nothing stays behind.
partial class EPFlow
{
    const string VoiceEvent = "Vo_Story";
    const float VoiceFade = 0.2f;

    /// <summary>Filters of this kind stay until the flow ends.</summary>
    const int KeptFilter = 1;

    /// <summary>
    /// The names still to be loaded and the clips held for them. Both lists are rented in OnRent
    /// and returned in OnRecycle, so they are null outside that time.
    /// </summary>
    ZList<string>? animNames;
    ZList<AnimationClip>? animClips;
    HashSet<string>? subFlows;
    int currentPictureId, currentScreenEffect;
    uint currentVoiceEventId;

    [MemoryPackIgnore] public bool IsPlayingVoice => currentVoiceEventId != 0;

    /// <summary>Loads all that the nodes ask for before the flow is played.</summary>
    /// <param name="isAwaited">Somebody wants to see it now: where people talk first, cutscenes come meanwhile, and their nodes wait for them.</param>
    public async VeltTask PreloadAllRes(ZCancelSource cancelSource, bool isAwaited = false)
    {
        var tasks = ZList<VeltTask>.Rent();
        var isTalk = isAwaited && flowRes?.Where.BeginsWithTalk == true;
        try
        {
            foreach (var node in flowRes?.nodes ?? [])
                if (node is EPFlowNodeCutscene cutscene && isTalk)
                    cutscene.PreloadRes(this, cancelSource).Forget();
                else if (node is EPFlowNode template)
                    tasks.Add(template.PreloadRes(this, cancelSource));
            // Has to follow the loop: it looks at the names at once and returns when there are
            // none, so nodes must have had the chance to add theirs.
            tasks.Add(LoadAllPreloadAnim(cancelSource));
            await ZTaskUtils.WaitAllTasks(tasks, cancelSource.CreateToken(), false);
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, $"[EPFlow] {address} cannot be prepared: {e.Message}");
            throw;
        }
        finally
        {
            // The list goes back to its pool after success, failure and cancelling alike, and only
            // once the waiting is over.
            ZList<VeltTask>.Return(ref tasks!);
        }
    }

    public void AddPreloadAnim(string animName)
    {
        // Without a rented list the comparison is with null, not false, so the name is dropped
        // silently. A name that is there already is not added twice.
        if (animNames?.Contains(animName) == false)
            animNames.Add(animName);
    }

    public async VeltTask LoadAllPreloadAnim(ZCancelSource cancelSource)
    {
        if (animNames is not { Count: > 0 })
            return;
        await ZAnimClipManager.Instance.PreloadClips(animNames, animClips!, cancelSource);
        animNames?.Clear();
    }

    /// <summary>False when another node has asked for the file already.</summary>
    internal bool ExpectSubFlow(string path) => (subFlows ??= []).Add(path);

    public void ShowPicture(int id, bool isFade)
    {
        EPFlowCallLuaBridge.SetBackGround(true, id, isFade);
        currentPictureId = id;
    }

    public void HidePicture(int id, bool isFade)
    {
        EPFlowCallLuaBridge.SetBackGround(false, id, isFade);
        currentPictureId = 0;
    }

    public void ClearPicture()
    {
        if (currentPictureId != 0)
            HidePicture(currentPictureId, false);
    }

    public void ShowScreenEffect(int effectId, int showType)
    {
        EPFlowCallLuaBridge.SetFilter(effectId, true);
        // Only a filter of the kept kind is remembered, and only the latest one. ClearScreeEffect
        // does nothing about other kinds, so whoever shows one has to hide it.
        if (showType == KeptFilter)
            currentScreenEffect = effectId;
    }

    public void HideScreenEffect(int effectId, int showType)
    {
        EPFlowCallLuaBridge.SetFilter(effectId, false);
        if (showType == KeptFilter)
            currentScreenEffect = 0;
    }

    public void ClearScreeEffect()
    {
        if (currentScreenEffect != 0)
            HideScreenEffect(currentScreenEffect, KeptFilter);
    }

    /// <param name="talkerIds">whose lips move with it</param>
    internal void PlayVoice(string voiceName, params ReadOnlySpan<int> talkerIds)
    {
        if (IsPlayingVoice)
            ZAdareMgr.Instance.StopPlayingEvent(currentVoiceEventId, 0);
        // A span cannot outlive the call, so the ids are copied for the moment when the voice
        // ends.
        currentTalkerIds = talkerIds.ToArray();
        currentVoiceEventId = ZAdareMgr.Instance.PlayExternalVoiceWithEndCallback(voiceName, VoiceEvent, OnVoiceEnd);
    }

    public void StopVoice()
    {
        if (!IsPlayingVoice)
            return;
        ZAdareMgr.Instance.StopPlayingEvent(currentVoiceEventId, VoiceFade);
        // With the id gone, an end callback that arrives later no longer matches in OnVoiceEnd,
        // and no voice end event is sent for a voice that was stopped.
        currentVoiceEventId = 0;
        StopTalkerLipAnimation();
    }

    void OnVoiceEnd(CallbackType type, CallbackInfo info)
    {
        // The end of an earlier voice must not silence its successor: if 12 was replaced by 13,
        // the callback for 12 returns here and 13 stays current.
        if (info.PlayingId != currentVoiceEventId)
            return;
        currentVoiceEventId = 0;
        StopTalkerLipAnimation();
        CallLuaBridge.SendEvent("OnEPFlowVoiceEnd");
    }

    void ReleaseAnimations()
    {
        animNames?.Clear();
        if (animClips == null)
            return;
        foreach (var clip in animClips)
            ZAnimClipManager.Instance.ReleaseClip(clip);
        // Emptied so that a second call, from OnRecycle after OnLeave, does not release the same
        // clips again.
        animClips.Clear();
    }

    void ForgetPresentation()
    {
        currentPictureId = currentScreenEffect = 0;
        currentVoiceEventId = 0;
    }

    void ClearPresentation()
    {
        UnloadAllTimelineTmplet();
        // Must come before ClearModelCache, since stopping the lips looks the talkers up among the
        // cached models.
        StopVoice();
        ClearPicture();
        ClearScreeEffect();
        ClearModelCache();
        subFlows?.Clear();
    }
}
