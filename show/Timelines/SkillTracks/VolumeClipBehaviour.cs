using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

/// <summary>Changes an effect over the whole picture while its clip lasts.</summary>
[Serializable]
public abstract class VolumeClipBehaviour<TData, TVolume> : PlayableBehaviourEx where TData : ShowDataBase, new() where TVolume : VolumeComponent
{
    TVolume? component;

    public TData? data = new();

    /// <summary>The volume that the timeline may change; else the one that the track is bound to.</summary>
    [NonSerialized] public Volume? CurVolume;

    private protected abstract void OverrideVolume(TVolume volume, TData data, float progress);

    /// <summary>False where the player's settings do without it.</summary>
    private protected virtual bool IsWanted => true;

    protected sealed override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        var volume = CurVolume && CurVolume != null ? CurVolume : director && track ? director!.GetBinding(track!) as Volume : null;
        component = IsWanted && volume is not null && volume && volume.Profile is { } profile && profile.TryGet<TVolume>(out var found) ? found : null;
        Update();
    }

    protected sealed override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData) => Update();

    /// <summary>Also when whatever played the clip is gone.</summary>
    protected sealed override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (component is not null && component)
            component.Active = false;
        component = null;
    }

    public override void Release()
    {
        (data, component, CurVolume) = (null, null, null);
        base.Release();
    }

    void Update()
    {
        if (component is null || !component || data == null || float.IsNaN(progress))
            return;
        component.Active = true;
        OverrideVolume(component, data, progress);
    }
}
