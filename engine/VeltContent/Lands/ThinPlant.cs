using VeltEngine;

namespace VeltContent.Lands;

/// <summary>A plant for those who draw thousands without a graphics card: each bent blade becomes one triangle.</summary>
static class ThinPlant
{
    const int Bent = 3;

    /// <summary>A triangle covers less than a blade that keeps its width to the bend: by this share it grows to each side.</summary>
    const float Wider = 0.17f;

    public static MeshData Of(MeshData plant)
    {
        var (positions, indices) = (plant.Positions.ToArray(), new List<int>());
        foreach (var part in PartsOf(plant))
        {
            var corners = part.DistinctBy(corner => plant.Positions[corner]).OrderBy(corner => plant.Positions[corner].Y).ToArray();
            // Two at its foot, two where it bends, and the tip.
            if (part.Count == Bent * 3 && corners.Length == Bent + 2)
            {
                var more = (positions[corners[1]] - positions[corners[0]]) * Wider;
                positions[corners[0]] -= more;
                positions[corners[1]] += more;
                indices.AddRange([corners[0], corners[1], corners[^1]]);
            }
            else
                indices.AddRange(part);
        }
        return new()
        {
            Positions = positions, Normals = plant.Normals, Colors = plant.Colors, Uvs = plant.Uvs, Indices = [[.. indices]], Center = plant.Center, Size = plant.Size,
        };
    }

    /// <summary>The triangles of everything that hangs together. Neighbours meet in a place, seldom in a corner: their normals differ.</summary>
    static IEnumerable<List<int>> PartsOf(MeshData plant)
    {
        var (indices, parts) = (plant.Indices[0], new Dictionary<Vector3, List<int>>());
        for (var i = 0; i < indices.Length; i += 3)
        {
            var own = new List<int> { indices[i], indices[i + 1], indices[i + 2] };
            foreach (var met in own.Select(corner => parts.GetValueOrDefault(plant.Positions[corner])).OfType<List<int>>().Distinct().ToArray())
                own.InsertRange(0, met);
            foreach (var corner in own)
                parts[plant.Positions[corner]] = own;
        }
        return parts.Values.Distinct();
    }
}
