/*
 * Drives the camera's picture settings from timeline clips. Grain, halation and white balance
 * mostly just hold values: VolumeBehaviour copies them to the track's volume each frame while the
 * clip runs and lets them go at pause. Area bloom does this by itself: its track's Bind hands
 * every clip a Volume, the clip looks up the bloom component in it when it starts, and it also
 * sets a mask weight on the render pass.
 */
using Halvor.Rendering;
using Magic;
using Orvex;
using VeltEngine;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that change how the camera takes the picture.

public sealed class FilmGrainTrack : VolumeTrack<FilmGrainBehaviour, ZFilmGrainVolume>;
public sealed class FilmGrain : PlayableAssetEx<FilmGrainBehaviour>;

[Serializable]
public sealed class FilmGrainBehaviour : VolumeBehaviour<FilmGrainBehaviour, ZFilmGrainVolume>
{
    public bool filmGrainTexOverrideState, filmTypeOverrideState, IntensityOverrideState, ResponseOverrideState, TilingOverrideState, ColorOverrideState;
    public Texture2D? filmGrainTex;
    public FilmGrainType filmType;
    public float Intensity, Response;
    public Vector2 Tiling = Vector2.One;
    public Color Color = Color.White;

    /// <summary>
    /// Enabled is written after the copy, so these values stand. Its value stays true even on
    /// release; whether it counts is told by Overridden, which follows isOn.
    /// </summary>
    private protected override void Set(ZFilmGrainVolume volume, bool isOn)
    {
        base.Set(volume, isOn);
        (volume.Enabled.Value, volume.Enabled.Overridden) = (true, isOn);
    }
}

public sealed class HalationTrack : VolumeTrack<HalationBehaviour, ZHalationVolume>;
public sealed class HalationPlayable : PlayableAssetEx<HalationBehaviour>;

[Serializable]
public sealed class HalationBehaviour : VolumeBehaviour<HalationBehaviour, ZHalationVolume>
{
    public bool LightParmsOverrideState, PositionOverrideState, LightColorOverrideState, SkyColorOverrideState;
    public Vector4 LightParms = new(1, 1, 0.5f, 1), Position = new(0.5f, 0.5f, 0, 1);
    public Color LightColor = Color.White, SkyColor = Color.Black;
}

public sealed class WhiteBalanceTrack : VolumeTrack<WhiteBalanceBehaviour, ZWhiteBalanceVolume>;
public sealed class WhiteBalance : PlayableAssetEx<WhiteBalanceBehaviour>;

[Serializable]
public sealed class WhiteBalanceBehaviour : VolumeBehaviour<WhiteBalanceBehaviour, ZWhiteBalanceVolume>
{
    public bool temperatureOverrideState, tintOverrideState;
    public float temperature, tint;

    /// <summary>
    /// As with film grain, the switch is written after the copy and is let go through Overridden,
    /// not by turning its value to false.
    /// </summary>
    private protected override void Set(ZWhiteBalanceVolume volume, bool isOn)
    {
        base.Set(volume, isOn);
        (volume.Enabled.Value, volume.Enabled.Overridden) = (true, isOn);
    }
}

public sealed class AreaBloomTrack : TrackAssetEx<AreaBloomBehaviour>, ISkillVolumeBindable
{
    /// <summary>
    /// Must run before a clip starts, since the clip reads CurVolume at that moment. A null volume
    /// is passed on as well and leaves the clip without a bloom to change.
    /// </summary>
    public void Bind(ITrackBindHandler handler, TimelineDirector director, Volume? volume)
    {
        foreach (var clip in Clips)
            if (clip.Asset is AreaBloom { behaviour: { } area })
                area.CurVolume = volume;
    }
}

public sealed class AreaBloom : PlayableAssetEx<AreaBloomBehaviour>
{
    protected override void OnSetupClip(TimelineClip clip) => clip.DisplayName = "区域辉光";
}

/// <summary>Lets one part of the picture glow more.</summary>
[Serializable]
public sealed class AreaBloomBehaviour : PlayableBehaviourEx
{
    /// <summary>
    /// Static, so the mapping is built once for the type and shared by its clips.
    /// </summary>
    static readonly Action<AreaBloomBehaviour, ZBloomCutVolume, float, bool> copy = FieldMap.Override<AreaBloomBehaviour, ZBloomCutVolume>();

    public float Weight, Intensity = 2, Intensity_M = 2, Threshold = 1, Threshold_M = 1;
    public Color TintColor = Color.White;
    public float Scatter = 0.75f, Scatter_M = 0.75f;
    public Vector2 Center, Center_M, Scale = Vector2.One, Scale_M = Vector2.One;
    public float CharacterMaskWeight = 1;

    [NonSerialized] public Volume? CurVolume;
    ZBloomCutVolume? bloom;

    public override void Release() => End();

    protected override void OnPlayableCreateCallback(Playable p) => bloom = null;

    /// <summary>
    /// Looked up at each start. Any missing link, be it volume, profile or component, gives null,
    /// and the frames that follow then leave the bloom alone.
    /// </summary>
    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f) =>
        bloom = CurVolume is { } volume && volume && volume.Profile is { } profile && profile.TryGet<ZBloomCutVolume>(out var found) ? found : null;

    protected override void PrepareFrameCallback(Playable p, FrameInfo f)
    {
        if (bloom is { } area && area)
        {
            area.Active = true;
            // VolumeBehaviour passes the weather time as the third argument; here it is fixed at
            // 0.
            copy(this, area, 0, true);
        }
        // Stands outside the test above: the mask is set even when no bloom component was found.
        SetMask(CharacterMaskWeight);
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        End();
        // 1 is also what a clip has by default, so a clip with another mask weight does not leave
        // it behind.
        SetMask(1);
    }

    void End()
    {
        if (bloom is { } area && area)
            area.Active = false;
        // Forgetting the component makes a second End do nothing, as when Release follows a pause.
        bloom = null;
    }

    static void SetMask(float weight) => ZUberRenderPass.Instance?.SetBloomMask(weight);
}
