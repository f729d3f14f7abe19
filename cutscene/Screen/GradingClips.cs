/*
 * Lets clips override colour volumes while the grading volume is marked as being in a cutscene. A
 * GradingTrack binds two volumes, the one its clips change and the shared ZColorGradingVolume;
 * GradingBehaviour writes to the first through its base class and then sets the mark on the
 * second. The concrete classes mostly hold values with a flag beside each, and ColorCurveBehaviour
 * also writes its curves itself.
 */
using DAraz;
using Halvor.Rendering;
using Magic;
using VeltEngine;

namespace Cutscene;

// Clips that change colours. They count only while the grading is told that a scene is played.

public abstract class GradingTrack<Behav, V> : VolumeTrack<Behav, V> where Behav : GradingBehaviour<Behav, V>, new() where V : VolumeComponent
{
    [NonSerialized] public ZColorGradingVolume? ZColorGrading;

    public override async VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource)
    {
        await base.AsyncBind(handler, cancelSource);
        // Loaded after the base volume. Until it is there, GradingBehaviour.Set returns early, so
        // no clip sets the mark or the base values on a half-bound track.
        ZColorGrading = await handler.GetVolume<ZColorGradingVolume>(cancelSource);
    }

    public override void UnBind()
    {
        base.UnBind();
        ZColorGrading = null;
    }
}

[Serializable]
public abstract class GradingBehaviour<Self, V> : VolumeBehaviour<Self, V> where Self : GradingBehaviour<Self, V>, new() where V : VolumeComponent
{
    private protected override void Set(V volume, bool isOn)
    {
        // The cast fits only a track with the same behaviour and volume types as this clip; with
        // any other, or without the grading volume, the base values are not written.
        if ((track as GradingTrack<Self, V>)?.ZColorGrading is not { } grading || !grading)
            return;
        base.Set(volume, isOn);
        grading.Cutscene.Override(true);
        // Comes after Override, so that isOn decides whether the mark counts: when a clip is
        // switched off, the value remains but no longer overrides.
        grading.Cutscene.Overridden = isOn;
    }
}

public sealed class ChannelMixerTrack : GradingTrack<ChannelMixerBehaviour, ZChannelMixerVolume>;
public sealed class ChannelMixer : PlayableAssetEx<ChannelMixerBehaviour>;

[Serializable]
public sealed class ChannelMixerBehaviour : GradingBehaviour<ChannelMixerBehaviour, ZChannelMixerVolume>
{
    public bool redOutRedInOverrideState, redOutGreenInOverrideState, redOutBlueInOverrideState;
    /// <summary>
    /// Each output starts with 100 of its own channel and 0 of the other two, so red out is made of
    /// red in alone and the defaults mix nothing.
    /// </summary>
    public float redOutRedIn = 100, redOutGreenIn, redOutBlueIn;
    public bool greenOutRedInOverrideState, greenOutGreenInOverrideState, greenOutBlueInOverrideState;
    public float greenOutRedIn, greenOutGreenIn = 100, greenOutBlueIn;
    public bool blueOutRedInOverrideState, blueOutGreenInOverrideState, blueOutBlueInOverrideState;
    public float blueOutRedIn, blueOutGreenIn, blueOutBlueIn = 100;
}

public sealed class ColorLookupTrack : GradingTrack<ColorLookupBehaviour, ZColorLookupVolume>;
public sealed class ColorLookup : PlayableAssetEx<ColorLookupBehaviour>;

[Serializable]
public sealed class ColorLookupBehaviour : GradingBehaviour<ColorLookupBehaviour, ZColorLookupVolume>
{
    public bool textureOverrideState, contributionOverrideState;
    public Texture? texture;
    public float contribution;
}

public sealed class ShadowsMidtonesHighlightsTrack : GradingTrack<ShadowsMidtonesHighlightsBehaviour, ZShadowsMidtonesHighlightsVolume>;
public sealed class ShadowsMidtonesHighlights : PlayableAssetEx<ShadowsMidtonesHighlightsBehaviour>;

[Serializable]
public sealed class ShadowsMidtonesHighlightsBehaviour : GradingBehaviour<ShadowsMidtonesHighlightsBehaviour, ZShadowsMidtonesHighlightsVolume>
{
    public bool shadowsOverrideState, midtonesOverrideState, highlightsOverrideState;
    public Vector4 shadows = new(1, 1, 1), midtones = new(1, 1, 1), highlights = new(1, 1, 1);
    public bool shadowsStartOverrideState, shadowsEndOverrideState, highlightsStartOverrideState, highlightsEndOverrideState;
    /// <summary>
    /// By default the shadows run from 0 to 0.3 and the highlights from 0.55 to 1, which leaves the
    /// range between to the midtones.
    /// </summary>
    public float shadowsStart, shadowsEnd = 0.3f, highlightsStart = 0.55f, highlightsEnd = 1;
}

public sealed class ColorCurveTrack : GradingTrack<ColorCurveBehaviour, ZColorCurvesVolume>;
public sealed class ColorCurve : PlayableAssetEx<ColorCurveBehaviour>;

[Serializable]
public sealed class ColorCurveBehaviour : GradingBehaviour<ColorCurveBehaviour, ZColorCurvesVolume>
{
    static readonly Vector2 whole = new(0, 1);

    public bool masterOverrideState, redOverrideState, greenOverrideState, blueOverrideState;
    public KeyframeCurve master = Straight, red = Straight, green = Straight, blue = Straight;

    public bool hueVsHueOverrideState, hueVsSatOverrideState, satVsSatOverrideState, lumVsSatOverrideState;
    public KeyframeCurve hueVsHue = new([]), hueVsSat = new([]), satVsSat = new([]), lumVsSat = new([]);

    /// <summary>
    /// Built at the first Set and kept, so later changes to the curve fields have no effect on this
    /// behaviour.
    /// </summary>
    TextureCurve[]? curves;

    /// <summary>
    /// Runs from (0, 0) to (1, 1) with slope 1, so each tone maps to itself: 0.4 stays 0.4. Each
    /// read builds a new curve.
    /// </summary>
    static KeyframeCurve Straight => new(new Keyframe { InTangent = 1, OutTangent = 1 }, new Keyframe { Time = 1, Value = 1, InTangent = 1, OutTangent = 1 });

    private protected override void Set(ZColorCurvesVolume volume, bool isOn)
    {
        base.Set(volume, isOn);
        curves ??= [Tone(master), Tone(red), Tone(green), Tone(blue), Round(hueVsHue), Round(hueVsSat), Round(satVsSat), Round(lumVsSat)];
        // This list, curves and count are matched by index. A new curve needs the same place in
        // all three, or it gets the value or flag of another.
        ReadOnlySpan<CurveParameter> all = [volume.master, volume.red, volume.green, volume.blue, volume.hueVsHue, volume.hueVsSat, volume.satVsSat, volume.lumVsSat];
        ReadOnlySpan<bool> count =
        [
            masterOverrideState, redOverrideState, greenOverrideState, blueOverrideState,
            hueVsHueOverrideState, hueVsSatOverrideState, satVsSatOverrideState, lumVsSatOverrideState,
        ];
        // The value is written even when the clip is off, but it overrides only if isOn and its
        // own flag are both true. With only masterOverrideState set, master counts and the other
        // seven do not.
        for (var i = 0; i < all.Length; i++)
            (all[i].Value, all[i].Overridden) = (curves[i], isOn && count[i]);

        // Tone and Round differ in their second and third arguments, so a curve has to go through
        // the helper of its kind: the four tone curves through Tone, the hue and saturation curves
        // through Round.
        static TextureCurve Tone(KeyframeCurve curve) => new(curve, 0, false, whole);
        static TextureCurve Round(KeyframeCurve curve) => new(curve, 0.5f, true, whole);
    }
}
