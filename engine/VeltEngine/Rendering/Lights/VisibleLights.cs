using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>Chooses the lights that matter to a view: suns first, then by their brightness at the camera.</summary>
internal sealed class VisibleLights
{
    readonly List<Light> candidates = [];
    readonly KeyOrder order = new();

    public void Collect(in CullingParameters view, List<VisibleLight> into)
    {
        into.Clear();
        if ((view.Options & CullingOptions.Lighting) == 0)
            return;
        var eye = view.Camera.Transform.Position;
        var frustum = new Frustum(view);
        foreach (var light in Light.Running)
            if (light.CullingMask != 0 && BrightnessAt(light, eye, frustum) is > 0 and var brightness)
            {
                candidates.Add(light);
                // The bits of positive floats are in the order of their values. These tell apart what differs by half a percent.
                order.Add(ushort.MaxValue - (BitConverter.SingleToUInt32Bits(brightness) >> 15));
            }
        order.Sort();
        for (var i = 0; i < candidates.Count && i < view.MaxVisibleLights; i++)
            into.Add(new VisibleLight(candidates[order[i]]));
        candidates.Clear();
        order.Clear();
    }

    // Asked for each of thousands.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static float BrightnessAt(Light light, Vector3 eye, in Frustum frustum)
    {
        // Suns come first whatever their brightness; even a dark one may be the scene's own.
        if (light.Type == LightType.Directional)
            return float.MaxValue;
        var position = light.Transform.Position;
        if (!frustum.Touches(position, light.Range))
            return 0;
        var away = position - eye;
        return light.Intensity / (1 + Vector3.Dot(away, away));
    }
}
