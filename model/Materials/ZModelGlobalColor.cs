/*
 * Holds the names of two global shader properties for the light on pictured bodies, resets both,
 * and hands a chosen light type to ZModel2RTLight.
 */
using Halvor.Rendering;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The light on bodies in pictures of them.</summary>
public static partial class ZModelGlobalColor
{
    public const string creatureRTLightColor_ = "_creatureRTLightColor", creatureLightDir_ = "_creatureLightDir";

    /// <param name="i">an <see cref="ECreatureRTLightType"/></param>
    public static void SwitchLightType(int i) => ZModel2RTLight.CurCreatureRTLightType = i;

    public static void ResetRTLightType()
    {
        // Both are globals, so one reset reaches all materials that read them.
        Shader.SetGlobalColor(Shader.PropertyId(creatureRTLightColor_), new(1, 1, 1, 0));
        Shader.SetGlobalVector(Shader.PropertyId(creatureLightDir_), default);
    }
}
