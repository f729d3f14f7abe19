/*
 * Sends up to four static lights to shaders, apart from the lamps that are chosen per camera.
 * Adding or removing one sets needRefreshStaticLight_, and the next UpdateStaticLight then
 * rebuilds colours and positions, while the fade is worked out on each call.
 */
namespace Halvor.Rendering;

public sealed partial class MultiLightManager
{
    /// <summary>
    /// Lights beyond the fourth wait in the list and move up when an earlier one is removed.
    /// </summary>
    const int MAX_STATIC_LIGHT_COUNT = 4;

    static readonly int staticCount = Shader.PropertyId("g_StaticLightCount"), staticDirections = Shader.PropertyId("g_staticLightDirections"), staticColors = Shader.PropertyId("g_staticLightColors"),
        staticAttenuations = Shader.PropertyId("g_staticLightAttenuations");

    readonly List<StaticLight> staticLights_ = [];
    readonly Vector4[] v4StaticColors_ = new Vector4[MAX_STATIC_LIGHT_COUNT], v4StaticDirection_ = new Vector4[MAX_STATIC_LIGHT_COUNT], v4StaticAttenuation_ = new Vector4[MAX_STATIC_LIGHT_COUNT];
    bool needRefreshStaticLight_ = true;

    public void AddStaticLight(StaticLight light)
    {
        staticLights_.Add(light);
        needRefreshStaticLight_ = true;
    }

    /// <summary>
    /// A light that was never added changes nothing, and a refresh that is already due stays due.
    /// </summary>
    public void RemoveStaticLight(StaticLight light) => needRefreshStaticLight_ |= staticLights_.Remove(light);

    /// <summary>They stay where they are; only how much of them is left follows the camera.</summary>
    public void UpdateStaticLight(CommandList cmd, Camera camera)
    {
        var count = Math.Min(staticLights_.Count, MAX_STATIC_LIGHT_COUNT);
        if (needRefreshStaticLight_)
        {
            needRefreshStaticLight_ = false;
            for (var i = 0; i < count; i++)
            {
                var light = staticLights_[i].Light!;
                var color = light.Color * light.Intensity;
                v4StaticColors_[i] = new Vector4(color.R, color.G, color.B, light.Range);
                v4StaticDirection_[i] = light.Transform.Position;
                v4StaticAttenuation_[i] = ZRenderPipeline.DistanceAttenuation(light.Range);
            }
            cmd.SetGlobalInt(staticCount, count);
            cmd.SetGlobalVectors(staticDirections, v4StaticDirection_);
            cmd.SetGlobalVectors(staticColors, v4StaticColors_);
        }
        // Comes after the count is sent, so that shaders also learn of zero.
        if (count == 0)
            return;
        // Uses the positions stored above and replaces Z alone. With StaticLight's defaults, a
        // camera 150 away gives 1 - 0.5 * 0.5 = 0.75.
        for (var i = 0; i < count; i++)
            v4StaticAttenuation_[i].Z = staticLights_[i].CalFade((camera.Transform.Position - (Vector3)v4StaticDirection_[i]).Length);
        cmd.SetGlobalVectors(staticAttenuations, v4StaticAttenuation_);
    }
}
