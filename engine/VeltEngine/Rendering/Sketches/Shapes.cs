/*
 * Builds scene objects from code: a cube, a sphere or a cylinder, or a text on a canvas in the
 * world. Make takes the mesh of its kind from a static cache, which MakeMesh fills when the slot
 * is empty, and puts it on a new object together with one material for all kinds. MakeMesh gathers
 * positions, normals and indices in local lists, through AddFace for the cube and AddRing for the
 * round bodies, and hands them to the mesh at the end.
 */
using VeltEngine.Sdft;

namespace VeltEngine;

/// <summary>Plain things in the world that code makes, for what has no model of its own.</summary>
public static class Shapes
{
    const int Segments = 24;

    /// <summary>
    /// One slot for each ShapeKind, indexed by its number; a new kind needs a longer array as well
    /// as a case in MakeMesh.
    /// </summary>
    static readonly Mesh?[] meshes = new Mesh?[3];
    static Material? material;

    public static Scenode Make(ShapeKind kind)
    {
        // A ref into the array, so that the assignment below fills the slot and later calls find
        // the mesh.
        ref var mesh = ref meshes[(int)kind];
        if (!mesh)
            mesh = MakeMesh(kind);
        if (!material)
            material = new Material(Shader.Find("Velt/Unlit")!) { Name = "shapes" };
        var made = new Scenode(kind.ToString());
        made.AddComponent<MeshFilter>().SharedMesh = mesh;
        made.AddComponent<MeshRenderer>().SharedMaterial = material;
        return made;
    }

    /// <summary>Text that stands in the world and is read along its forward axis. The size is that of a line, in metres.</summary>
    public static SdfText MakeText(string text, float size = 0.3f)
    {
        const float unitsPerLine = 40;
        var made = new Scenode("Text", typeof(Canvas));
        made.GetComponent<Canvas>()!.RenderMode = RenderMode.WorldSpace;
        // Turns canvas units into metres: a size of 0.3 gives a scale of 0.0075, and 40 units to a
        // line come out as 0.3 again.
        made.Transform.LocalScale = Vector3.One * (size / unitsPerLine);
        var shown = made.AddComponent<SdfText>();
        (shown.FontSize, shown.Alignment, shown.Wrapping, shown.RaycastTarget, shown.text) = (unitsPerLine, TextAlignment.Center, false, false, text);
        return shown;
    }

    static Mesh MakeMesh(ShapeKind kind)
    {
        var made = new Mesh { Name = kind.ToString() };
        var (positions, normals, indices) = (new List<Vector3>(), new List<Vector3>(), new List<int>());
        switch (kind)
        {
            case ShapeKind.Cube:
                foreach (var side in (ReadOnlySpan<Vector3>)[Vector3.Right, Vector3.Up, Vector3.Forward])
                    foreach (var normal in (ReadOnlySpan<Vector3>)[side, -side])
                    {
                        // Moving the components round by one gives a right angle to any normal
                        // along an axis: (1, 0, 0) becomes (0, 0, 1), and the cross product is
                        // then (0, -1, 0).
                        var across = new Vector3(normal.Y, normal.Z, normal.X);
                        AddFace(normal, across, Vector3.Cross(normal, across));
                    }
                break;
            case ShapeKind.Sphere:
                // Thirteen rings from the bottom up: i = 0 has radius 0 at height -0.5, i = 6 has
                // radius 0.5 at height 0, and i = 12 closes the top.
                for (var i = 0; i <= Segments / 2; i++)
                {
                    var (sin, cos) = MathF.SinCos(MathF.PI * i / (Segments / 2));
                    AddRing(sin * 0.5f, -cos * 0.5f, sin, -cos, isJoined: i > 0);
                }
                break;
            case ShapeKind.Cylinder:
                // Three strips of two rings: bottom, side and top. The rings at the rims are made
                // twice, because cap and side need different normals at the same place.
                AddRing(0, -1, 0, -1, isJoined: false);
                AddRing(0.5f, -1, 0, -1, isJoined: true);
                AddRing(0.5f, -1, 1, 0, isJoined: false);
                AddRing(0.5f, 1, 1, 0, isJoined: true);
                AddRing(0.5f, 1, 0, 1, isJoined: false);
                AddRing(0, 1, 0, 1, isJoined: true);
                break;
        }
        made.SetVertices([.. positions]);
        made.SetNormals([.. normals]);
        made.SetIndices<int>([.. indices], Topology.Triangles, 0);
        return made;

        void AddFace(Vector3 normal, Vector3 across, Vector3 up)
        {
            var first = positions.Count;
            positions.AddRange([(normal - across - up) * 0.5f, (normal - across + up) * 0.5f, (normal + across + up) * 0.5f, (normal + across - up) * 0.5f]);
            normals.AddRange([normal, normal, normal, normal]);
            // Both triangles turn so that the cross product of their first two edges points along
            // the normal; AddRing keeps the same turn.
            indices.AddRange([first, first + 2, first + 1, first, first + 3, first + 2]);
        }

        void AddRing(float radius, float height, float outwards, float upwards, bool isJoined)
        {
            // One point more than there are segments: the last lies where the first does, so that
            // the strip closes without indices that wrap around.
            for (var i = 0; i <= Segments; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / Segments);
                positions.Add(new Vector3(cos * radius, height, sin * radius));
                normals.Add(new Vector3(cos * outwards, upwards, sin * outwards));
            }
            if (!isJoined)
                return;
            // Joins the last two rings of 25 points, so a ring must be added right after the one
            // it joins. With 50 points in the list, below runs from 0 to 23 and above from 25 to
            // 48.
            for (var below = positions.Count - 2 * (Segments + 1); below < positions.Count - Segments - 2; below++)
            {
                var above = below + Segments + 1;
                indices.AddRange([below, above, above + 1, below, above + 1, below + 1]);
            }
        }
    }
}
