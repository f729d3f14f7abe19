/*
 * Keeps the cutscene's own picture settings and the screens laid over the game. GetVolume makes
 * one volume when first asked and then reuses it, while AsyncLoadUI makes a new screen on each
 * call and leaves it to borrowed. ReleaseVolumes ends both the own volume and the use of the
 * shared one.
 */
using DAraz;
using Orvex.ZUi;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame.Timeline;

// Settings of the picture that only this cutscene has, and what it lays over the screen.
partial class TimelineController
{
    const string VolumeAddress = "cutscene/cutscene_volume_tmplet", ScreensAddress = "ui/tmplets/cutscene/";

    readonly HashSet<string> loadedUiSet_ = [];
    Volume? cutsceneVolume_;

    public async VeltTask<T?> GetVolume<T>(ZCancelSource cancelSource) where T : VolumeComponent
    {
        var volume = await GetCutsceneVolume(cancelSource);
        return volume?.Profile is { } profile && profile.TryGet<T>(out var component) ? component : null;
    }

    public async VeltTask<Scenode?> AsyncLoadUI(string? name, uint token, EUiLayer uiLayer)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        var begun = turn;
        var go = await ZResLoader.Instance.CreateInstanceAsync(ScreensAddress + name, token, allowFail: true);
        if (!go)
            return null;
        // Handed to borrowed before EnsureStill, so the new screen has a holder whatever the check
        // does.
        TempGoListAdd(go!);
        EnsureStill(begun);
        IScreens.Current?.LayOver(go!, (int)uiLayer);
        loadedUiSet_.Add(name);
        return go;
    }

    public bool LoadedUiSetContains(string name) => loadedUiSet_.Contains(name);

    public void TempGoListAdd(Scenode go) => borrowed.Add(go);

    async VeltTask<Volume?> GetCutsceneVolume(ZCancelSource cancelSource)
    {
        // A volume that has been destroyed is not reused but made anew.
        if (cutsceneVolume_ is { } known && known)
            return known;
        var begun = turn;
        var go = await ZResLoader.Instance.CreateInstanceAsync(VolumeAddress, cancelSource.CreateToken());
        // The turn has moved on during the load, so the instance has no user and is given back
        // before the cancellation is thrown.
        if (begun != turn)
        {
            ZResLoader.Instance.ReleaseInstance(ref go);
            throw ZCancelSource.CancelException;
        }
        cutsceneVolume_ = go?.GetComponent<Volume>();
        // No parameter counts until somebody overrides it, so the fresh volume leaves the picture
        // as it is.
        foreach (var component in cutsceneVolume_?.Profile?.Components ?? [])
            foreach (var parameter in component.Parameters)
                parameter.Overridden = false;
        return cutsceneVolume_;
    }

    void ReleaseVolumes()
    {
        if (cutsceneVolume_ is { } own && own)
        {
            var go = own.Scenode;
            ZResLoader.Instance.ReleaseInstance(ref go!);
        }
        cutsceneVolume_ = null;
        // This volume comes from CameraManager, so its components are switched off and it is not
        // released.
        foreach (var component in skillVolume_?.Profile?.Components ?? [])
            component.Active = false;
        skillVolume_ = null;
    }
}
