using VeltEngine;

namespace VeltContent.Lands;

/// <summary>A plant for those who draw thousands without a graphics card: each bent blade becomes one triangle.</summary>
static class ThinPlant
{
    const int Bent = 3;

    public static MeshData Of(MeshData plant)
    {
        var indices = new List<int>();
        foreach (var part in PartsOf(plant.Indices[0]))
        {
            var corners = part.Distinct().OrderBy(corner => plant.Positions[corner].Y).ToArray();
            // Two at its foot, two where it bends, and the tip.
            if (part.Count == Bent * 3 && corners.Length == Bent + 2)
                indices.AddRange([corners[0], corners[1], corners[^1]]);
            else
                indices.AddRange(part);
        }
        return new()
        {
            Positions = plant.Positions, Normals = plant.Normals, Colors = plant.Colors, Uvs = plant.Uvs, Indices = [[.. indices]], Center = plant.Center, Size = plant.Size,
        };
    }

    /// <summary>The triangles of everything that hangs together.</summary>
    static IEnumerable<List<int>> PartsOf(int[] indices)
    {
        var parts = new Dictionary<int, List<int>>();
        for (var i = 0; i < indices.Length; i += 3)
        {
            var own = new List<int> { indices[i], indices[i + 1], indices[i + 2] };
            foreach (var met in own.Select(parts.GetValueOrDefault).OfType<List<int>>().Distinct().ToArray())
                own.InsertRange(0, met);
            foreach (var corner in own)
                parts[corner] = own;
        }
        return parts.Values.Distinct();
    }
}
