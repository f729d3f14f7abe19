namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

static class Lines
{
    /// <summary>Below this distance two lines touch, and their difference no longer gives a direction.</summary>
    public const float Touching = 1e-6f;

    const float Short = 1e-12f;

    /// <summary>The shortest way from the line that begins at <paramref name="p"/> to the one from the zero point to <paramref name="axis"/>.</summary>
    public static Vector3 Between(Vector3 p, Vector3 line, Vector3 axis)
    {
        float aa = axis.LengthSquared(), ll = line.LengthSquared(), al = Vector3.Dot(axis, line), ap = Vector3.Dot(axis, p), lp = Vector3.Dot(line, p);
        float s, t;
        if (ll < Short)
            (s, t) = (aa < Short ? 0 : Math.Clamp(ap / aa, 0, 1), 0);
        else
        {
            var across = aa * ll - al * al;
            s = aa >= Short && across > Short * aa * ll ? Math.Clamp((ap * ll - al * lp) / across, 0, 1) : 0;
            t = (s * al - lp) / ll;
            if (t is < 0 or > 1)
            {
                t = Math.Clamp(t, 0, 1);
                s = aa < Short ? 0 : Math.Clamp((ap + t * al) / aa, 0, 1);
            }
        }
        return axis * s - p - line * t;
    }
}
