using VeltEngine;

namespace Orvex.ZGame;

partial class DynamicLightData
{
    /// <summary>The light has all that is said here. One for no layer in particular shines on all.</summary>
    public void SetLight(Light light)
    {
        (light.Type, light.Range, light.InnerSpotAngle, light.SpotAngle) = (Type, Range, InnerSpotAngle, SpotAngle);
        (light.Color, light.Intensity, light.BounceIntensity) = (Color, Intensity, BounceIntensity);
        (light.Shadows, light.RenderMode, light.CullingMask) = (Shadows, RenderMode, CullingMask == 0 ? -1 : CullingMask);
        light.Transform.SetPositionAndRotation(Position, Quaternion.Euler(Rotation));
    }
}
