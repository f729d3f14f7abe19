/*
 * Works out from the hour and a place on the globe where the sun stands, sets the moon against it,
 * and turns the scene's sun light away from whichever is up. UpdateTime24 stores the hour and
 * calls UpdateLight at once; LateUpdate calls it every frame unless time is frozen. UpdateLight
 * takes the direction from updateOrbital, then writes the shader globals. IsNight is set by
 * updateOrbital and decides which of the two directions the getters use.
 */
namespace Halvor.Rendering;

/// <summary>Sends sun and moon round the sky and turns the scene's sun light with whichever is up.</summary>
public sealed class FarshoreEnvTimeOfDay : VeltBehaviour
{
    static readonly int lightVector = Shader.PropertyId("_LightVector"), lightVector2 = Shader.PropertyId("_LightVector2"), lightColor = Shader.PropertyId("_LightColor"),
        lightColor2 = Shader.PropertyId("_LightColor2"), contribution = Shader.PropertyId("_MainLightContribution"), contribution2 = Shader.PropertyId("_MainLightContribution2"),
        freshLightColor = Shader.PropertyId("_FrshLightColor"), sunDirSize = Shader.PropertyId("_SunDirSize"), moonDirSize = Shader.PropertyId("_MoonDirSize"),
        weatherParams = Shader.PropertyId("_WeatherParams");
    internal static readonly int creatureLightDir = Shader.PropertyId("_CreatureLightDir");

    /// <summary>The sun goes the other way.</summary>
    public bool InverseLightAndMoon;
    /// <summary>The light always falls steeply, so that shadows stay short.</summary>
    public bool LimitLightAngle = true;
    public float Latitude, Longitude;
    /// <summary>Creatures are lit from where the sun is; otherwise they have an orbit of their own.</summary>
    public bool CreatureFollowEnv;
    public float CreatureLatitude, CreatureLongitude;
    public float limitGradientPC, limitRangePC = 1;
    bool frozenTime;

    [field: SerializeField] public LensFlareSource?[] AppendLensFlareComs { get; private set; } = [];
    public float Time24 { get; set; } = 12;
    public bool IsNight { get; private set; }
    /// <summary>Towards the sun and towards the moon.</summary>
    public Vector3 SunDir { get; private set; }
    public Vector3 MoonDir { get; private set; }

    /// <summary>
    /// Stops only the update in LateUpdate; UpdateTime24 still moves the light.
    /// </summary>
    public void IsFrozenTime(bool frozen) => frozenTime = frozen;

    public void UpdateTime01(float time01) => UpdateTime24(time01 * 24);

    public void UpdateTime24(float time24)
    {
        Time24 = time24;
        UpdateLight();
    }

    /// <summary>Where the present light shines to.</summary>
    public Vector3 GetSunDir() => Mirrored(IsNight ? SunDir : MoonDir);

    public Vector3 GetSunDirForCreature() => Mirrored(IsNight ? MoonDir : SunDir);

    protected override void LateUpdate()
    {
        if (!frozenTime)
            UpdateLight();
    }

    /// <summary>
    /// Sun and moon share X and have opposite Y and Z, so turning X of the one gives the exact
    /// opposite of the other: with the sun at (0.6, 0.8, 0) the moon is at (0.6, -0.8, 0), and by
    /// day GetSunDir gives (-0.6, -0.8, 0).
    /// </summary>
    static Vector3 Mirrored(Vector3 v) => new(-v.X, v.Y, v.Z);

    /// <summary>Towards the sun at the present hour, for an observer at a place on the globe.</summary>
    internal Vector3 updateOrbital(float longitude, float latitude)
    {
        // An hour is 15 degrees, and half a turn is added so that noon makes a full one: at
        // longitude and latitude 0 the sun stands overhead at 12 and straight below at 0.
        float hour = (Time24 * 15 + 180 + longitude) * Mathf.Deg2Rad, up = latitude * Mathf.Deg2Rad;
        var phi = MathF.Atan2(MathF.Sin(hour), MathF.Cos(hour) * MathF.Sin(up)) + MathF.PI;
        var theta = MathF.PI / 2 - MathF.Asin(Math.Clamp(MathF.Cos(hour) * MathF.Cos(up), -1, 1));
        var direction = new Vector3(MathF.Sin(phi) * MathF.Sin(theta), MathF.Cos(theta), MathF.Cos(phi) * MathF.Sin(theta));
        // Holds for the place of this call, so the latest call decides it.
        IsNight = direction.Y < 0;
        return direction;
    }

    internal void UpdateLight()
    {
        // Without a sun light the directions, IsNight and the shader globals keep their last
        // values.
        if (RenderSettings.Sun is not { } sun)
            return;
        var orbit = updateOrbital(Longitude, Latitude);
        var x = InverseLightAndMoon ? -orbit.X : orbit.X;
        (SunDir, MoonDir) = (new Vector3(x, orbit.Y, orbit.Z), new Vector3(x, -orbit.Y, -orbit.Z));
        var forward = GetSunDir().Normalized;
        // Y comes to lie between -1.35 and -1.5 while the level part is at most 1 long. Light from
        // the horizon, (1, 0, 0), becomes (1, -1.35, 0) and falls at about 53 degrees.
        if (LimitLightAngle)
            forward = new Vector3(forward.X, 1.5f * (-0.9f - 0.1f * Mathf.Clamp01(-forward.Y)), forward.Z).Normalized;
        if (forward.Length > 0)
            sun.Transform.Forward = forward;

        Shader.SetGlobalVector(lightVector, Sized(SunDir, orbit.Y));
        Shader.SetGlobalVector(lightVector2, Sized(MoonDir, -orbit.Y));
        Shader.SetGlobalVector(sunDirSize, Sized(SunDir, orbit.Y));
        Shader.SetGlobalVector(moonDirSize, Sized(MoonDir, -orbit.Y));
        Shader.SetGlobalColor(lightColor, sun.Color);
        Shader.SetGlobalColor(lightColor2, sun.Color);
        Shader.SetGlobalColor(freshLightColor, sun.Color);
        // Read before CreatureDirection, which may set IsNight for another place.
        Shader.SetGlobalFloat(contribution, IsNight ? 0 : 1);
        Shader.SetGlobalFloat(contribution2, IsNight ? 1 : 0);
        // A wave with two peaks a day: 1 at 0 and 12, 0 at 6 and 18, and 0.5 at 3.
        Shader.SetGlobalFloat(weatherParams, (MathF.Sin((Time24 / 6 + 0.5f) * MathF.PI) + 1) * 0.5f);
        Shader.SetGlobalVector(creatureLightDir, CreatureDirection());
    }

    Vector3 CreatureDirection()
    {
        if (CreatureFollowEnv)
            return GetSunDirForCreature();
        var orbit = updateOrbital(CreatureLongitude, CreatureLatitude);
        var x = InverseLightAndMoon ? -orbit.X : orbit.X;
        // By night Y and Z are turned, as for the moon, so that the light still comes from above.
        return IsNight ? new Vector3(x, -orbit.Y, -orbit.Z) : new Vector3(x, orbit.Y, orbit.Z);
    }

    static Vector4 Sized(Vector3 v, float w) => new(v.X, v.Y, v.Z, w);
}
