/*
 * Gives back what the cutscene has taken. ReleaseBinding unbinds the tracks first, then resets
 * cameras and clips, and only then releases what was borrowed, so that no asset is left with a
 * released clip. TakeTemporary swaps in an empty collection and returns the old one for its caller
 * to release.
 */
using Cutscene;
using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

partial class TimelineController
{
    BorrowedThings borrowed = null!;

    /// <summary>What the cutscene has had until now. It begins with nothing.</summary>
    BorrowedThings TakeTemporary()
    {
        var old = borrowed;
        borrowed = new(Free);
        bound.Clear();
        wantedClips.Clear();
        followBindDict_.Clear();
        HasCamrigTrack = false;
        return old;
    }

    void ReleaseBinding()
    {
        foreach (var timeline in (ReadOnlySpan<TimelineAsset?>)[TimelineAsset, PostTimeline, AudioTimeline, VoiceTimeline])
            if (timeline)
                foreach (var track in timeline!.OutputTracks)
                    UnBind(track);
        ResetCameraBind();
        RestoreClips();
        followBindDict_.Clear();
        loadedUiSet_.Clear();
        switchedThings.Clear();
        TakeTemporary().Release();
        ClearActors();
        ForgetPlayer();
        foreach (var model in loadedModelList_)
            GiveBack(model);
        loadedModelList_.Clear();
        ReleaseVolumes();
    }

    /// <summary>
    /// Only the first kind that fits is unbound, so each track is unbound at most once.
    /// </summary>
    static void UnBind(TrackAsset track)
    {
        if (track is IAsyncBindable loaded)
            loaded.UnBind();
        else if (track is IAsyncSkillVolumeBindable look)
            look.UnBind();
        else if (track is ICutsceneVolumeBindable picture)
            picture.UnBind();
    }

    /// <summary>
    /// Called for borrowed objects: those with a handle are unbound, and the rest are taken off the
    /// screen.
    /// </summary>
    void Free(Scenode go)
    {
        if (handleBindDataDict_.Remove(go, out var handle))
            handle.Binder.Unbind();
        else
            IScreens.Current?.TakeDown(go);
    }
}
