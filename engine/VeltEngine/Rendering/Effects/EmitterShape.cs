/*
 * Turns three random numbers into a particle's starting place and direction, both in the emitter's
 * own space with forward along z. Choose picks an angle from a and a distance from b or c, then
 * shapes them by Kind.
 */
namespace VeltEngine;

[Serializable]
public sealed class EmitterShape
{
    public EmitterKind Kind = EmitterKind.Cone;
    public float Radius = 0.1f;
    /// <summary>Degrees between forward and the edge of a cone.</summary>
    public float Angle = 20;
    public Vector3 Size = Vector3.One;
    public Vector3 Scale = Vector3.One;
    /// <summary>Only from the edge or the surface.</summary>
    public bool OnEdge;

    /// <summary>Three numbers from 0 to 1 choose the place.</summary>
    internal void Choose(float a, float b, float c, out Vector3 place, out Vector3 direction)
    {
        var (sin, cos) = MathF.SinCos(a * MathF.Tau);
        // The root spreads places evenly over a disc: b = 0.25 gives half the radius, which
        // encloses a quarter of the area.
        var out2 = OnEdge ? 1 : MathF.Sqrt(b);
        direction = Vector3.Forward;
        switch (Kind)
        {
            case EmitterKind.Sphere:
                // Even steps in height cover a sphere's surface evenly.
                var height = b * 2 - 1;
                var ring = MathF.Sqrt(1 - height * height);
                direction = new Vector3(cos * ring, height, sin * ring);
                // Volume grows with the cube, so c = 0.125 gives half the radius.
                place = direction * (OnEdge ? Radius : Radius * MathF.Cbrt(c));
                break;
            case EmitterKind.Cone:
                place = new Vector3(cos, sin) * (out2 * Radius);
                // The tilt grows outwards: with 20 degrees, halfway out leans by 10.
                var (side, ahead) = MathF.SinCos(Angle * Mathf.Deg2Rad * out2);
                direction = new Vector3(cos * side, sin * side, ahead);
                break;
            case EmitterKind.Disc:
                direction = new Vector3(cos, sin);
                place = direction * (out2 * Radius);
                break;
            case EmitterKind.Box:
                place = Vector3.Scale(new Vector3(a - 0.5f, b - 0.5f, c - 0.5f), Size);
                break;
            default:
                place = default;
                break;
        }
        // Scales the place only; directions keep their length of 1.
        place = Vector3.Scale(place, Scale);
    }
}
