/*
 * Lets timeline clips change the land's light: one offsets the strength of sun and surroundings,
 * the other sets the lens flare and the sun's latitude and longitude. Each behaviour names in
 * Changed what it alters, copies the present values in Remember, which returns the action that
 * writes them back, and writes the clip's own values in Change. Remember reaches its objects
 * without checks, so it must run only while Changed is not null.
 */
using Halvor.Rendering;
using Magic;
using Action = System.Action;

namespace Cutscene;

// Clips that change the light of the land.

public sealed class LightningTrack : TrackAssetEx<LightningBehaviour>;
public sealed class LightningClip : PlayableAssetEx<LightningBehaviour>;

[Serializable]
public sealed class LightningBehaviour : ChangeBehaviour
{
    public float SunIntensityOffset, EnvIntensityOffset, CharSunIntensityOffset, CharEnvIntensityOffset;

    /// <summary>
    /// The pattern rules out a null reference, the second test a land that is there but converts to
    /// false; either way there is nothing to change.
    /// </summary>
    private protected override object? Changed => FarshoreEnvInterface.instance?.EnvMgr is { } land && land ? land : null;

    private protected override string Missing => MainLightMixer.MissingLand;

    private protected override Action Remember()
    {
        var land = FarshoreEnvInterface.instance!.EnvMgr!;
        // Copied into locals before the clip writes, so the returned action still holds the old
        // numbers after Change has overwritten the land's.
        var (sun, all, sunOnPeople, allOnPeople) = (land.SunIntensityOffset, land.EnvIntensityOffset, land.CharSunIntensityOffset, land.CharEnvIntensityOffset);
        return () => Set(land, false, sun, all, sunOnPeople, allOnPeople);
    }

    private protected override void Change()
    {
        if (FarshoreEnvInterface.instance?.EnvMgr is { } land)
            Set(land, true, SunIntensityOffset, EnvIntensityOffset, CharSunIntensityOffset, CharEnvIntensityOffset);
    }

    /// <summary>
    /// Change comes here with true and the clip's values, the action from Remember with false and
    /// the old ones, so flag and offsets change together.
    /// </summary>
    static void Set(FarshoreEnvMgr land, bool isPlayed, float sun, float all, float sunOnPeople, float allOnPeople)
    {
        land.IsCutscene = isPlayed;
        (land.SunIntensityOffset, land.EnvIntensityOffset, land.CharSunIntensityOffset, land.CharEnvIntensityOffset) = (sun, all, sunOnPeople, allOnPeople);
    }
}

public sealed class LensFlareTrack : TrackAssetEx<LensFlareBehaviour>;
public sealed class LensFlareClip : PlayableAssetEx<LensFlareBehaviour>;

/// <summary>Moves the sun, and lets it flare.</summary>
[Serializable]
public sealed class LensFlareBehaviour : ChangeBehaviour
{
    public float Intensity = 4;
    public bool CustomLensFlareTime;
    public float LensFlareTime = 6.8f;
    public float Latitude, Longitude;

    /// <summary>One for each reflection, or none.</summary>
    public List<float> RotationList = [];

    /// <summary>It comes from elsewhere than the sun.</summary>
    public bool EnableFakeLensFlare;
    public float FakeLensFlareIntensity = 0.5f;
    public Vector3 FakeLensFlareVector;

    /// <summary>
    /// Flare and day are changed together, so both must be there, though only the day is returned.
    /// </summary>
    private protected override object? Changed => LensFlareSource.Sun is not null && FarshoreEnvInterface.instance?.GetTimeOfDay() is { } day && day ? day : null;

    private protected override Action Remember()
    {
        var (flare, day) = (LensFlareSource.Sun!, FarshoreEnvInterface.instance!.GetTimeOfDay()!);
        var (intensity, isCustom, time, latitude, longitude) = (flare.intensity, flare.customFlareTime, flare.flareTime, day.Latitude, day.Longitude);
        var (isFake, fakeIntensity, fakeWay) = (flare.fakeFlare, flare.fakeFlareIntensity, flare.fakeFlareDirection);
        // ToList reads the rotations now; a lazy query would read them at restoring time, when
        // Change has already overwritten them. Without flare data the list is empty.
        var turns = flare.data?.elements.Select(element => element.rotation).ToList() ?? [];
        return () =>
        {
            (flare.intensity, flare.customFlareTime, flare.flareTime, day.Latitude, day.Longitude) = (intensity, isCustom, time, latitude, longitude);
            (flare.fakeFlare, flare.fakeFlareIntensity, flare.fakeFlareDirection) = (isFake, fakeIntensity, fakeWay);
            Turn(flare, turns);
        };
    }

    private protected override void Change()
    {
        if (LensFlareSource.Sun is not { } flare || FarshoreEnvInterface.instance?.GetTimeOfDay() is not { } day)
            return;
        (flare.intensity, flare.customFlareTime, flare.flareTime, day.Latitude, day.Longitude) = (Intensity, CustomLensFlareTime, LensFlareTime, Latitude, Longitude);
        (flare.fakeFlare, flare.fakeFlareIntensity, flare.fakeFlareDirection) = (EnableFakeLensFlare, FakeLensFlareIntensity, FakeLensFlareVector);
        Turn(flare, RotationList);
    }

    static void Turn(LensFlareSource flare, List<float> turns)
    {
        // Rotations go by position, so the counts must agree. With three elements and an empty
        // list, 3 is not 0 and the rotations stay as they are; with three numbers each element
        // gets its own.
        if (flare.data is not { } data || data.elements.Length != turns.Count)
            return;
        for (var i = 0; i < turns.Count; i++)
            data.elements[i].rotation = turns[i];
    }
}
