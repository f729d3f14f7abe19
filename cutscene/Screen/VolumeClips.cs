using DAraz;
using Halvor.Rendering;
using Magic;
using VeltEngine;
using VeltEngine.Timeline;

namespace Cutscene;

/// <summary>Sets one kind of the cutscene's own settings of the picture.</summary>
public abstract class VolumeTrack<Behav, V> : TrackAssetEx<Behav>, ICutsceneVolumeBindable where Behav : VolumeBehaviour<Behav, V>, new() where V : VolumeComponent
{
    [NonSerialized] public V? Volume;

    public virtual async VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource) => Volume = await handler.GetVolume<V>(cancelSource);

    public virtual void UnBind() => Volume = null;
}

/// <summary>
/// Its fields are called as those of the volume, which has their values while the clip runs. Of clips that overlap the last one counts.
/// </summary>
[Serializable]
public abstract class VolumeBehaviour<Self, V> : PlayableBehaviourEx where Self : VolumeBehaviour<Self, V>, new() where V : VolumeComponent
{
    static readonly Action<Self, V, float, bool> copy = FieldMap.Override<Self, V>();

    V? volume_;

    /// <param name="isOn">the settings count; otherwise they are let go</param>
    private protected virtual void Set(V volume, bool isOn) => copy((Self)this, volume, FarshoreEnvInterface.instance?.GetCurWeatherTime24() ?? 0, isOn);

    protected sealed override void OnPlayableCreateCallback(Playable p) => volume_ = null;

    protected sealed override void OnBehaviourPlayCallback(Playable p, FrameInfo f) => volume_ = (track as VolumeTrack<Self, V>)?.Volume;

    protected sealed override void PrepareFrameCallback(Playable p, FrameInfo f)
    {
        if (volume_ is { } volume && volume)
            Set(volume, true);
    }

    protected sealed override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (volume_ is { } volume && volume)
            Set(volume, false);
        volume_ = null;
    }
}
