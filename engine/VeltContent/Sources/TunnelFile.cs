/*
 * Reads the points of a tunnel from JSON and writes them in binary form: a short head, then for
 * each point its place, its two handles, the lengths of the curve to the next point and the
 * point's own numbers. Handle derives the tangents from the neighbouring points, and Lengths
 * measures the cubic Bézier curve that they span. The order of the writes is the format, so a
 * reader has to follow it exactly.
 */
using System.Numerics;

namespace VeltContent.Sources;

/// <summary>Turns the points of a tunnel of wind into the smooth path through them, with the lengths along it.</summary>
static class TunnelFile
{
    public const string Suffix = ".tunnel.json";

    /// <summary>Of each piece between two points.</summary>
    const int Samples = 100;

    public static byte[] Read(string file)
    {
        var tunnel = ContentJson.Read<Tunnel>(file);
        if (tunnel.Points.Length < 2 || tunnel.Points.Any(point => point.At.Length != 3))
            throw new ContentException(file, "a tunnel needs two points or more, each at x, y and z");
        var places = Array.ConvertAll(tunnel.Points, point => new Vector3(point.At));
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(1f);
        writer.Write(tunnel.Radius);
        Write(Vector3.Zero);
        writer.Write(places.Length);
        for (var i = 0; i < places.Length; i++)
        {
            var point = tunnel.Points[i];
            Write(places[i]);
            // Handles are stored relative to the point, the arriving one first. They are exact
            // opposites, so the path has no kink here.
            Write(-Handle(i));
            Write(Handle(i));
            // The last point has no piece after it: it gets a length of 0 and no samples, which
            // makes its record 100 floats shorter.
            if (i < places.Length - 1)
            {
                var lengths = Lengths(places[i], places[i] + Handle(i), places[i + 1] - Handle(i + 1), places[i + 1]);
                writer.Write(lengths.Sum());
                Array.ForEach(lengths, writer.Write);
            }
            else
                writer.Write(0f);
            writer.Write(point.Speed);
            writer.Write(point.Acceleration);
            writer.Write(i == 0 ? 1 : 0);
            writer.Write(point.Rings);
            writer.Write(point.Interval);
        }
        return bytes.ToArray();

        // A sixth of the way from the previous point to the next. At the ends the point itself
        // stands in for the missing neighbour: with x at 0, 6 and 12 the handles are 1, 2 and 1.
        Vector3 Handle(int i) => (places[Math.Min(i + 1, places.Length - 1)] - places[Math.Max(i - 1, 0)]) / 6;

        void Write(Vector3 value)
        {
            writer.Write(value.X);
            writer.Write(value.Y);
            writer.Write(value.Z);
        }
    }

    static float[] Lengths(Vector3 from, Vector3 leaving, Vector3 arriving, Vector3 to)
    {
        var lengths = new float[Samples];
        var last = from;
        for (var i = 0; i < Samples; i++)
        {
            // t runs from 0.01 to 1, so the last sample lies on the end point; each length is the
            // straight distance from the sample before.
            var (t, r) = ((i + 1f) / Samples, 1 - (i + 1f) / Samples);
            var next = from * (r * r * r) + leaving * (3 * r * r * t) + arriving * (3 * r * t * t) + to * (t * t * t);
            (lengths[i], last) = ((next - last).Length(), next);
        }
        return lengths;
    }

    sealed record Tunnel(float Radius, Point[] Points);

    /// <param name="Speed">on the way to the next point, as are the rings</param>
    sealed record Point(float[] At, float Speed, float Acceleration, int Rings, float Interval);
}
