/*
 * Draws a translucent body over a zone while debug mode is on. The switch is static: its setter
 * raises markersChanged_, and each component that got through OnLoaded answers with RefreshMarker,
 * which OnLoaded also calls once itself. RefreshMarker takes the old marker away and, if the mode
 * is on, builds a new one from the zone's configuration. The material is shared by all markers,
 * while a ring's mesh belongs to one component and goes with its marker.
 */
using VeltEngine;

namespace Orvex.ZGame;

// Shows developers where the zone is.
partial class ZoneSetComp
{
    const string ringMeshName_ = "ring_mesh";
    const int minVerticesCount = 30, maxVerticesCount = 500;
    /// <summary>
    /// Used as a divisor, so it is metres of circumference per vertex: an outer diameter of 40
    /// gives 125.7 / 2, cut to 62 vertices; one of 10 gives 15.7, raised to the minimum of 30.
    /// </summary>
    const float oneVerticesPerMeterOnRing = 2;

    static bool inDebugMode_;
    static Material? markerLook_;
    static event Action? markersChanged_;

    Scenode? marker_;
    Mesh? ringMeshCache_;

    /// <summary>Shows where zones are. The next scene begins without.</summary>
    public static bool InDebugMode
    {
        get => inDebugMode_;
        set
        {
            inDebugMode_ = value;
            markersChanged_?.Invoke();
        }
    }

    /// <summary>A body of two circles of vertices below and two above; where the heights meet, its faces.</summary>
    public static Mesh CreateRingMesh(float outerDiameter, float innerDiameter, float height)
    {
        var n = (int)Math.Clamp(outerDiameter * MathF.PI / oneVerticesPerMeterOnRing, minVerticesCount, maxVerticesCount);
        var (vertices, indices) = (new List<Vector3>(4 * n), new List<int>(24 * n));
        // The order fixes where each circle starts: outer bottom at 0, inner bottom at n, outer
        // top at 2n, inner top at 3n. The bands below rely on these offsets.
        createCircleVertices(vertices, outerDiameter, 0, n);
        createCircleVertices(vertices, innerDiameter, 0, n);
        createCircleVertices(vertices, outerDiameter, height, n);
        createCircleVertices(vertices, innerDiameter, height, n);
        createTriangles(indices, 0, n, n, false);
        createTriangles(indices, 2 * n, 3 * n, n, false);
        createTriangles(indices, 0, 2 * n, n, false);
        // Wound the opposite way to the outer side, because the inner side faces the middle of the
        // ring.
        createTriangles(indices, n, 3 * n, n, true);
        var mesh = new Mesh { Name = ringMeshName_ };
        mesh.SetVertices([.. vertices]);
        mesh.SetIndices<int>([.. indices], Topology.Triangles, 0);
        return mesh;
    }

    static void createCircleVertices(List<Vector3> vertices, float diameter, float height, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau / count * i);
            vertices.Add(new(diameter / 2 * cos, height, diameter / 2 * sin));
        }
    }

    /// <summary>A band between two circles, by their first vertices.</summary>
    static void createTriangles(List<int> indices, int s1, int s2, int count, bool inverse)
    {
        if (inverse)
            (s1, s2) = (s2, s1);
        for (var i = 0; i < count; i++)
        {
            // Wraps round to close the band: with 30 vertices, number 29 is joined to number 0.
            var next = (i + 1) % count;
            indices.AddRange([s1 + i, s2 + i, s2 + next, s2 + next, s1 + next, s1 + i]);
        }
    }

    void RefreshMarker()
    {
        RemoveMarker();
        if (InDebugMode && Model.ModelGoComp is ModelGoComp { UGo: { } go } && go && Model.Host?.GetComponent<ZoneComp>()?.ZoneConfig is { } config)
            marker_ = MakeMarker(go.Transform, (ZoneShape)config.Shape, config.ZoneParam);
    }

    void RemoveMarker()
    {
        VeltObject.Destroy(marker_);
        VeltObject.Destroy(ringMeshCache_);
        (marker_, ringMeshCache_) = (null, null);
    }

    Scenode? MakeMarker(Transform parent, ZoneShape shape, Vector3 size)
    {
        if (shape is not (ZoneShape.Circle or ZoneShape.Rectangle or ZoneShape.Ring))
            return null;
        var made = Shapes.Make(shape == ZoneShape.Circle ? ShapeKind.Cylinder : ShapeKind.Cube);
        made.Transform.SetParent(parent, false);
        // The ring mesh already has its real size and stands on height 0, so it is neither scaled
        // nor raised like the other two shapes.
        if (shape == ZoneShape.Ring)
            made.GetComponent<MeshFilter>()!.SharedMesh = ringMeshCache_ = CreateRingMesh(size.X, size.Y, size.Z);
        else
            (made.Transform.LocalPosition, made.Transform.LocalScale) = (new(0, size.Z / 2, 0), ScaleOf(shape, size));
        if (!markerLook_)
        {
            markerLook_ = new(Shader.Find("Velt/Veil")!) { Name = "zones" };
            markerLook_.SetColor("_Color", new(0.2f, 0.8f, 1, 0.25f));
        }
        made.GetComponent<MeshRenderer>()!.SharedMaterial = markerLook_;
        return made;
    }
}
