/*
 * Sets the world up for a cutscene that starts and puts it back when it ends. Play calls TakeStage
 * only when the cutscene was not yet running, and EndPlaying calls LeaveStage once per run. Hiding
 * flags and ignored input are given back by each cutscene, while the listener and audio state wait
 * until no other running one needs them.
 */
using Halvor.Table;
using Halvor;
using DAraz;
using Orvex.Utility;
using Orvex.ZAdare;
using VeltEngine;

namespace Orvex.ZGame.Timeline;

// While a cutscene plays, parts of the world are hidden, the player has no say, and all sounds as the camera hears it.
partial class CutsceneManager
{
    const string GameState = "GameState", Normal = "Normal";

    void TakeStage(CutsceneDesc cutscene)
    {
        var row = cutscene.Config!;
        SetHidingFlags((ContentHidingFlags)row.ContentHiding, true, CameraManager.ECameraCullingType.Cutscene);
        SetBlend(RigBlendStyle.Cut);
        if (TakesEars(row))
            ZAdareMgr.Instance.SetListenerCtrType(ListenerUpdateType.MainCamera);
        if (!string.IsNullOrEmpty(row.AudioState))
            ZAdareMgr.Instance.SetState(GameState, row.AudioState);
        if (cutscene.ignoredInput != 0)
            ZIgnoreMgr.Instance.SetInputIgnore(cutscene.ignoredInput, true, EIgnoreMaskSource.ECutScene, cutscene.Id);
    }

    /// <summary>What others still need stays as it is.</summary>
    void LeaveStage(CutsceneDesc cutscene)
    {
        // EndPlaying has already cleared IsRunning, so the IsAnyRunning checks below see only the
        // others.
        var row = cutscene.Config!;
        SetHidingFlags((ContentHidingFlags)row.ContentHiding, false, CameraManager.ECameraCullingType.Cutscene);
        if (cutscene.ignoredInput != 0)
            ZIgnoreMgr.Instance.SetInputIgnore(cutscene.ignoredInput, false, EIgnoreMaskSource.ECutScene, cutscene.Id);
        if (TakesEars(row) && !IsAnyRunning(TakesEars))
            ZAdareMgr.Instance.SetListenerCtrType(ListenerUpdateType.Player);
        if (!string.IsNullOrEmpty(row.AudioState) && !IsAnyRunning(other => !string.IsNullOrEmpty(other.AudioState)))
            ZAdareMgr.Instance.SetState(GameState, Normal);
        var fade = isStopAll ? 0 : EndFadeOf(row);
        if (fade > 0)
            CallLuaBridge.SetBlackMaskIn(true, fade > 2);
        GoBack(fade).Forget();
    }

    /// <summary>The way back to the player is a cut, too, or leads out of the dark.</summary>
    async VeltTask GoBack(int fade)
    {
        // LeaveStage does not wait for this. InCutscene is read a frame later, so a cutscene
        // started by the end of this one keeps its cut.
        await ZTaskUtils.NextFrame(FramePhase.LastPostLateUpdate, ZCancelSource.NeverCancelToken);
        if (!InCutscene)
            SetBlend(RigBlendStyle.EaseInOut);
        FadeOut(fade);
    }

    static void SetBlend(RigBlendStyle style)
    {
        if (CameraManager.Instance is { Brain: not null } cameras)
            cameras.SetBrainBlendStyle(style);
    }

    /// <summary>
    /// An empty list takes the ears; a -1 or 0 in it leaves them with the player.
    /// </summary>
    static bool TakesEars(CutsceneTableBase row) => !row.AllowInput.Contains(-1) && !row.AllowInput.Contains(0);

    bool IsAnyRunning(Func<CutsceneTableBase, bool> condition)
    {
        foreach (var cutscene in cutsceneDict_.Values)
            if (cutscene.IsRunning && condition(cutscene.Config!))
                return true;
        return false;
    }

    /// <summary>All but what is allowed; -1 allows everything.</summary>
    static ulong FindIgnoredInput(Int32Array allowed)
    {
        // Starts with all 64 bits set and clears one per allowed input: 1 and 3 give
        // 0xFFFFFFFFFFFFFFF5. An empty list ignores everything, a single -1 gives 0, and TakeStage
        // then sets no mask.
        var ignored = ulong.MaxValue;
        foreach (var input in allowed)
            ignored &= input == -1 ? 0 : ~(1ul << (input & 63));
        return ignored;
    }
}
