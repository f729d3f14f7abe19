namespace Halvor.Rendering;

static class ShadowCacheUtils
{
    /// <summary>A cube with sides of 1 round the origin.</summary>
    public static Mesh volumeCube => field ??= MakeCube();

    /// <summary>The sun's view of a square. It moves by whole texels, so that edges don't crawl.</summary>
    /// <param name="reach">Metres before and behind the middle that count.</param>
    public static void CalulateCasterMatrix(Quaternion light, Vector3 center, float radius, int resolution, float reach, out Matrix4x4 proj, out Matrix4x4 view)
    {
        var toLight = Quaternion.Inverse(light);
        var (away, texel) = (toLight * center * -1, 2 * radius / resolution);
        view = Matrix4x4.Scale(new Vector3(1, 1, -1)) * Matrix4x4.Trs(new(Snap(away.X), Snap(away.Y), Snap(away.Z)), toLight, Vector3.One);
        proj = Matrix4x4.Ortho(-radius, radius, -radius, radius, -reach, reach);

        float Snap(float v) => MathF.Floor(v / texel) * texel;
    }

    static Mesh MakeCube()
    {
        var mesh = new Mesh { Name = "PerObjectVolumeCube" };
        Span<Vector3> corners = stackalloc Vector3[8];
        for (var i = 0; i < corners.Length; i++)
            corners[i] = new((i & 1) - 0.5f, (i >> 1 & 1) - 0.5f, (i >> 2) - 0.5f);
        mesh.SetVertices(corners);
        mesh.SetIndices<int>([0, 2, 1, 1, 2, 3, 2, 6, 3, 3, 6, 7, 4, 5, 6, 5, 7, 6, 0, 1, 4, 1, 5, 4, 1, 3, 5, 5, 3, 7, 0, 4, 2, 4, 6, 2], Topology.Triangles, 0);
        mesh.Upload(dropCpuCopy: false);
        return mesh;
    }
}
