/*
 * Changes shadow and rim light settings while a clip runs, by three routes. The two volume clips
 * hand their weight and switch to a volume through Set. The stage clip writes its curve to the
 * lighting pass each frame and puts 1 back on pause. The character shadow and rim light clips
 * store the pass's old settings in Remember, write their own in Change, and restore the old ones
 * through the returned action.
 */
using Halvor.Rendering;
using Magic;
using VeltEngine;
using VeltEngine.Timeline;
using Action = System.Action;

namespace Cutscene;

// Clips that change the shade: in the air, on the stage and under characters.

public sealed class ShadowVolumesTrack : VolumeTrack<ShadowVolumesBehaviour, ZLightScatterVolume>;
public sealed class ShadowVolumesClip : PlayableAssetEx<ShadowVolumesBehaviour>;

[Serializable]
public sealed class ShadowVolumesBehaviour : VolumeBehaviour<ShadowVolumesBehaviour, ZLightScatterVolume>
{
    public float Weight = 1;
    /// <summary>
    /// Each setting below has a flag of the same name with OverrideState after it; the names of a
    /// pair must be changed together.
    /// </summary>
    public bool fogDensityOverrideState, maxRayDistanceOverrideState, scatterOverrideState, minShadowOverrideState, shadowIntensityOverrideState;
    public float fogDensity = 18, maxRayDistance = 0.4f, scatter = 0.5f, minShadow = 0.75f, shadowIntensity = 0.5f;
    public bool StartCutSceneOverrideState, StartCutScene, OnlyRoleOverrideState, OnlyRole, UseCustomDirectionOverrideState, UseCustomDirection;
    public bool AngleOverrideState, CustomLightDirectionOverrideState, TransitionOverrideState;
    public float Angle, Transition;
    public Vector3 CustomLightDirection = Vector3.Up;

    /// <summary>
    /// Adds to the base what isn't a plain setting: the weight, and Enabled. Its value is true in
    /// both cases and only Overridden follows isOn, so switching off withdraws the clip's say and
    /// doesn't force the effect off.
    /// </summary>
    private protected override void Set(ZLightScatterVolume volume, bool isOn)
    {
        base.Set(volume, isOn);
        volume.ComponentWeight = Weight;
        (volume.Enabled.Value, volume.Enabled.Overridden) = (true, isOn);
    }
}

public sealed class SceneShadowVolumesTrack : VolumeTrack<SceneShadowVolumesBehaviour, ZVolumetricShadowVolume>;
public sealed class SceneShadowVolumesClip : PlayableAssetEx<SceneShadowVolumesBehaviour>;

[Serializable]
public sealed class SceneShadowVolumesBehaviour : VolumeBehaviour<SceneShadowVolumesBehaviour, ZVolumetricShadowVolume>
{
    public float Weight = 1;
    /// <summary>
    /// Flags paired by name with the settings below, as in ShadowVolumesBehaviour.
    /// </summary>
    public bool maxRayDistanceOverrideState, minShadowOverrideState, shadowIntensityOverrideState, DitheringBlurOverrideState, blurOffsetOverrideState,
        minStepLengthOverrideState, ShadowColorOverrideState;
    public float maxRayDistance = 10, minShadow = 0.75f, shadowIntensity = 0.5f, DitheringBlur = 1, blurOffset = 5, minStepLength = 0.1f;
    public Color ShadowColor = Color.Black;

    /// <summary>
    /// As with the light scatter volume, isOn decides whether Enabled is overridden, while its
    /// value stays true.
    /// </summary>
    private protected override void Set(ZVolumetricShadowVolume volume, bool isOn)
    {
        base.Set(volume, isOn);
        volume.ComponentWeight = Weight;
        (volume.Enabled.Value, volume.Enabled.Overridden) = (true, isOn);
    }
}

public sealed class StageShadowTrack : TrackAssetEx<StageShadowBehaviour>;

public sealed class StageShadow : PlayableAssetEx<StageShadowBehaviour>
{
    /// <summary>
    /// Sets the same fixed name whenever a clip is set up, over one typed by hand.
    /// </summary>
    protected override void OnSetupClip(TimelineClip clip) => clip.DisplayName = nameof(StageShadow);
}

[Serializable]
public sealed class StageShadowBehaviour : PlayableBehaviourEx
{
    /// <summary>Over the clip, from 0 to 1.</summary>
    public KeyframeCurve WeightCurve = new([]);

    protected override void PrepareFrameCallback(Playable p, FrameInfo f) => SetWeight(WeightCurve.Evaluate(progress));

    /// <summary>
    /// 1 is taken as the usual weight: the value from before the clip isn't stored, so whatever
    /// stood there is replaced by 1.
    /// </summary>
    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f) => SetWeight(1);

    static void SetWeight(float weight)
    {
        // The weight lives in the pass and is shared by the whole picture, so of two stage clips
        // at once the last to write counts.
        if (ZCompositionAfterLightingPass.Instance is { } pass)
            pass.StageShadowGlobalWeight = weight;
    }
}

public sealed class CharacterShadowTrack : TrackAssetEx<CharacterShadowBehaviour>;
public sealed class CharacterShadowClip : PlayableAssetEx<CharacterShadowBehaviour>;

[Serializable]
public sealed class CharacterShadowBehaviour : ChangeBehaviour
{
    /// <summary>Metres round the player.</summary>
    public float MaxDistance = 20;
    public bool LockShadowMatrix;
    public ShadowMapCharacterResolution resolution = ShadowMapCharacterResolution._1024x1024;

    private protected override object? Changed => ShadowCharacterPass.Instance;

    private protected override Action Remember()
    {
        // Both the pass and its Shape are held, so the undo reaches the pass that was changed.
        // Changed must have been non-null.
        var (pass, before) = (ShadowCharacterPass.Instance!, ShadowCharacterPass.Instance!.Shape);
        return () => pass.Shape = before;
    }

    /// <summary>
    /// Replaces distance, resolution and lock together, so a clip can't leave one of them as it
    /// was. Without a pass nothing is assigned.
    /// </summary>
    private protected override void Change() => ShadowCharacterPass.Instance?.Shape = (MaxDistance, resolution, LockShadowMatrix);
}

public sealed class RimLightTrack : TrackAssetEx<RimLightBehaviour>;
public sealed class RimLightClip : PlayableAssetEx<RimLightBehaviour>;

/// <summary>Lets edges shine towards the sun.</summary>
[Serializable]
public sealed class RimLightBehaviour : ChangeBehaviour
{
    public float RimLightWidth = 6, RimLightDistance = 2000, RimLightThreshold = 0.2f, RimLightIntensity = 2;

    private protected override object? Changed => ZCompositionAfterLightingPass.Instance;

    private protected override Action Remember() => Remember(ZCompositionAfterLightingPass.Instance!);

    private protected override void Change() => Change(RimLightWidth, RimLightDistance, RimLightThreshold, RimLightIntensity);

    /// <summary>
    /// Static and given the pass, because MaterialEffectBehaviour uses it too for its rim light
    /// type. The whole RimLight value is kept, including what Change doesn't touch.
    /// </summary>
    internal static Action Remember(ZCompositionAfterLightingPass pass)
    {
        var before = pass.RimLight;
        return () => pass.RimLight = before;
    }

    internal static void Change(float width, float distance, float threshold, float intensity)
    {
        // The with expression replaces these four and carries over whatever else RimLight holds.
        if (ZCompositionAfterLightingPass.Instance is { } pass)
            pass.RimLight = pass.RimLight with { Width = width, Distance = distance, Threshold = threshold, Intensity = intensity };
    }
}
