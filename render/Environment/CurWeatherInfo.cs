namespace Halvor.Rendering;

/// <summary>The light and weather of a scene at a moment. Who asks gets the same object each time, which is good until somebody asks again.</summary>
public sealed class CurWeatherInfo
{
    // Hours know no rain.
    static readonly Action<FarshoreEnvConfig, FarshoreEnvRecordConfig> hourOf = FieldMap.Copy<FarshoreEnvConfig, FarshoreEnvRecordConfig>([.. FieldMap.Names(typeof(FarshoreEnvConfig)).Except(EnvFields.Rain)]);
    static readonly Action<FarshoreEnvRecordConfig, FarshoreEnvRecordConfig> copy = FieldMap.Copy<FarshoreEnvRecordConfig, FarshoreEnvRecordConfig>(FieldMap.Names(typeof(FarshoreEnvRecordConfig)));

    public float SunIntensity, ShadowStrength, SkyIntensity = 1;
    /// <summary>Turns the forward axis to where the light shines to; each angle is within a full turn.</summary>
    public Vector3 LightAngle;
    public Color lightColor = Color.Black, SkyColor = Color.Black, AoColor = Color.White;

    /// <summary>All that can be blended. It may be changed.</summary>
    public FarshoreEnvRecordConfig config { get; } = new();

    readonly FarshoreEnvRecordConfig none = new();

    /// <summary>What the land says. What played scenes make of it for the moment does not count, unless nobody else says anything.</summary>
    internal void Take(FarshoreEnvMgr? land, FarshoreEnvRecordConfig? weather, FarshoreEnvConfig? hour)
    {
        copy(weather ?? none, config);
        if (hour is not null)
            hourOf(hour, config);
        if (weather is null && hour is null)
            land?.GetConfig(config);
        (SunIntensity, ShadowStrength, SkyIntensity) = (config.sunIntensity, config.sunShadowStrength, config.skyIntensity);
        (lightColor, SkyColor, AoColor) = (config.lightColor, config.skyColor, config.aoColor);
        if (land?.TimeOfDay is { } day && day.GetSunDir() is { Length: > 0 } ahead)
            LightAngle = Quaternion.LookRotation(ahead).EulerAngles;
    }

    internal void Destroy()
    {
        VeltObject.Destroy(config);
        VeltObject.Destroy(none);
    }
}
