using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>Chooses the lights that matter to a view: suns first, then by their brightness at the camera.</summary>
internal sealed class VisibleLights
{
    // The dimmest comes out first, of equals the newest.
    readonly PriorityQueue<Light, ulong> brightest = new();

    public void Collect(in CullingParameters view, List<VisibleLight> into)
    {
        into.Clear();
        if ((view.Options & CullingOptions.Lighting) == 0 || view.MaxVisibleLights <= 0)
            return;
        var eye = view.Camera.Transform.Position;
        var frustum = new Frustum(view);
        var dimmest = 0f;
        var order = uint.MaxValue;
        foreach (var light in CollectionsMarshal.AsSpan(Light.Running))
        {
            var position = light.Place.Position;
            var isSun = light.Type == LightType.Directional;
            // Suns come first whatever their brightness; even a dark one may be the scene's own.
            var brightness = isSun ? float.MaxValue : light.Intensity / (1 + (position - eye).SquaredLength);
            // Most are too dim to be worth a look at where they shine.
            if (!(brightness > dimmest) || !isSun && !frustum.Touches(position, light.Range) || light.CullingMask == 0)
                continue;
            // The bits of positive floats are in the order of their values.
            var key = (ulong)BitConverter.SingleToUInt32Bits(brightness) << 32 | order--;
            if (brightest.Count < view.MaxVisibleLights)
                brightest.Enqueue(light, key);
            else
                brightest.DequeueEnqueue(light, key);
            if (brightest.Count == view.MaxVisibleLights && brightest.TryPeek(out _, out var least))
                dimmest = BitConverter.UInt32BitsToSingle((uint)(least >> 32));
        }
        CollectionsMarshal.SetCount(into, brightest.Count);
        var places = CollectionsMarshal.AsSpan(into);
        while (brightest.TryDequeue(out var light, out _))
            places[brightest.Count] = new VisibleLight(light);
    }
}
