namespace VeltEngine;

/// <summary>Chooses the lights that matter to a view: suns first, then by their brightness at the camera.</summary>
internal sealed class VisibleLights
{
    readonly record struct Candidate(Light Light, float Brightness) : IComparable<Candidate>
    {
        public int CompareTo(Candidate other) => other.Brightness.CompareTo(Brightness);
    }

    readonly List<Candidate> candidates = [];

    public void Collect(in CullingParameters view, List<VisibleLight> into)
    {
        into.Clear();
        if ((view.Options & CullingOptions.Lighting) == 0)
            return;
        var eye = view.Camera.Transform.Position;
        var frustum = new Frustum(view);
        foreach (var light in Light.Running)
            if (light.CullingMask != 0 && BrightnessAt(light, eye, frustum) is > 0 and var brightness)
                candidates.Add(new(light, brightness));
        candidates.Sort();
        for (var i = 0; i < candidates.Count && i < view.MaxVisibleLights; i++)
            into.Add(new VisibleLight(candidates[i].Light));
        candidates.Clear();
    }

    static float BrightnessAt(Light light, Vector3 eye, in Frustum frustum)
    {
        // Suns come first whatever their brightness; even a dark one may be the scene's own.
        if (light.Type == LightType.Directional)
            return float.MaxValue;
        var position = light.Transform.Position;
        if (!frustum.Touches(new Bounds(position, Vector3.One * (light.Range * 2))))
            return 0;
        var away = position - eye;
        return light.Intensity / (1 + Vector3.Dot(away, away));
    }
}
