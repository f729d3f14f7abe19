using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>Chooses the lights that matter to a view: suns first, then by their brightness at the camera.</summary>
internal sealed class VisibleLights
{
    /// <summary>Lights grow dimmer from frame to frame, but hardly by more.</summary>
    const float Dimmer = 0.8f;

    /// <summary>Nobody sees what a lamp lights that is fainter than this at the camera; a fire, some 400 metres away.</summary>
    const float Faintest = 2e-5f;

    // The dimmest comes out first, of equals the newest.
    readonly PriorityQueue<Light, ulong> brightest = new();
    /// <summary>Brightness of the last light that was chosen the last time, when there were more than enough.</summary>
    float expected;

    public void Collect(in CullingParameters view, List<VisibleLight> into)
    {
        into.Clear();
        if ((view.Options & CullingOptions.Lighting) == 0 || view.MaxVisibleLights <= 0)
            return;
        // What was too dim a moment ago is not worth a look. If that leaves too few, the view is another one.
        var dimmest = Choose(view, MathF.Max(expected * Dimmer, Faintest));
        if (brightest.Count < view.MaxVisibleLights && expected > 0)
        {
            brightest.Clear();
            dimmest = Choose(view, Faintest);
        }
        expected = brightest.Count == view.MaxVisibleLights ? dimmest : 0;
        CollectionsMarshal.SetCount(into, brightest.Count);
        var places = CollectionsMarshal.AsSpan(into);
        while (brightest.TryDequeue(out var light, out _))
            places[brightest.Count] = new VisibleLight(light);
    }

    /// <summary>Gives the brightness of the dimmest when no more can be chosen.</summary>
    float Choose(in CullingParameters view, float dimmest)
    {
        var eye = view.Camera.Transform.Position;
        var frustum = new Frustum(view);
        var order = uint.MaxValue;
        foreach (var light in CollectionsMarshal.AsSpan(Light.Running))
        {
            var position = light.Place.Position;
            var isSun = light.Type == LightType.Directional;
            // Suns come first whatever their brightness; even a dark one may be the scene's own.
            var brightness = isSun ? float.MaxValue : light.Intensity / (1 + (position - eye).SquaredLength);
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
        return dimmest;
    }
}
