/*
 * Compares three meshes of the same stairs: the one that is drawn, the one for the feet and the
 * one that bodies collide with. The test builds them from the model file, then probes a grid of
 * points and takes the height of each mesh there with HeightAt. Feet must match the drawn steps
 * within a centimetre, bodies only within half a step.
 */
using MemoryPack;
using VeltContent.Lands;
using VeltContent.Sources;
using VeltEngine;
using World.Tests.Bodies;

namespace World.Tests.Movement;

public class FootingTests
{
    /// <summary>Bodies go over steps as on a ramp.</summary>
    const float HalfStep = 0.115f;

    [Fact]
    public void Feet_find_the_steps_where_they_are_seen_and_bodies_go_through_their_middle()
    {
        var land = new Landscape(BodyStage.PathOfContent("lands/pass/land.json"), BodyStage.PathOfContent("lands"));
        var prop = land.Prop("stone_stairs");
        Assert.True(prop.HasFooting);
        var model = new ModelSource(BodyStage.PathOfContent(prop.Address + ".glb"), "stairs");
        var seen = MemoryPackSerializer.Deserialize<MeshData>(model.Build(null!).Single(asset => asset.Address == "stairs/stone_stairs_lod0").Content)!;
        for (var z = 0.05f; z < 4.9f; z += 0.1f)
            for (var x = -1f; x <= 1; x += 0.5f)
            {
                var step = HeightAt(seen, x, z);
                Assert.Equal(step, HeightAt(model.Footing, x, z), 0.01f);
                Assert.Equal(step, HeightAt(model.Collider, x, z), HalfStep);
            }
    }

    /// <summary>Of the highest triangle there.</summary>
    static float HeightAt(MeshData mesh, float x, float z)
    {
        var highest = float.MinValue;
        foreach (var part in mesh.Indices)
            for (var i = 0; i < part.Length; i += 3)
            {
                Vector3 a = mesh.Positions[part[i]], ab = mesh.Positions[part[i + 1]] - a, ac = mesh.Positions[part[i + 2]] - a;
                var area = ab.X * ac.Z - ab.Z * ac.X;
                // Dividing by the signed area makes the winding irrelevant. For a = (0, 0, 0), ab
                // = (2, 1, 0), ac = (0, 0, 2), the point (1, 0.5) gives u = 0.5, v = 0.25 and
                // height 0.5. An upright triangle has area 0; its division yields no exception,
                // and the check below drops it.
                var (u, v) = (((x - a.X) * ac.Z - (z - a.Z) * ac.X) / area, (ab.X * (z - a.Z) - ab.Z * (x - a.X)) / area);
                if (area != 0 && u >= 0 && v >= 0 && u + v <= 1)
                    highest = MathF.Max(highest, a.Y + u * ab.Y + v * ac.Y);
            }
        return highest;
    }
}
