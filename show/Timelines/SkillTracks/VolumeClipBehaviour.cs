using Orvex.ZGame;
using VeltEngine;

namespace Magic;

/// <summary>Changes an effect over the picture of the game; where there is none, over that of a preview.</summary>
[Serializable]
public abstract class VolumeClipBehaviour<TData, TVolume, TChange> : PictureBehaviour<TData, TChange>
    where TData : ShowDataBase, new() where TVolume : VolumeComponent where TChange : PictureChange<TData>, new()
{
    TVolume? component;
    bool isShown;

    /// <summary>The volume that the timeline may change; else the one that the track is bound to, or that of cutscenes.</summary>
    [NonSerialized] public Volume? CurVolume;

    private protected abstract void OverrideVolume(TVolume volume, TData data, float progress);

    /// <summary>False where the player's settings do without it, or the skill is another's.</summary>
    private protected virtual bool IsWanted => true;

    private protected sealed override void Begin()
    {
        base.Begin();
        var volume = CurVolume && CurVolume != null ? CurVolume : Binding as Volume ?? CameraManager.Instance.CutsceneVolume ?? CameraManager.Instance.CurVolume;
        component = volume is not null && volume && volume.Profile is { } profile && profile.TryGet<TVolume>(out var found) ? found : null;
    }

    private protected sealed override void Show(TData data, float progress)
    {
        if (!IsWanted)
            return;
        isShown = true;
        if (component is null || !component)
        {
            base.Show(data, progress);
            return;
        }
        component.Active = true;
        OverrideVolume(component, data, progress);
    }

    private protected sealed override void End()
    {
        if (!isShown)
            return;
        isShown = false;
        if (component is not null && component)
            component.Active = false;
        else
            base.End();
        component = null;
    }
}
