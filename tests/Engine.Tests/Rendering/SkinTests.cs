/*
 * Tests skinned meshes in two ways. One test writes a template and materials into a content
 * folder, loads them, poses three copies of the person and compares the drawn frame with a stored
 * picture; it runs on the GPU thread. The other bakes a single vertex that hangs on three bones
 * and compares its place with the weighted sum worked out by hand. Join serves the first test by
 * turning the parts of one person into a single mesh, which must look as good as separate parts.
 */
using Engine.Tests.Content;
using VeltEngine;

namespace Engine.Tests;

/// <summary>Meshes that follow bones, from the file to the picture.</summary>
public sealed class SkinTests
{
    static readonly string[] parts = ["female_top_traveller", "female_bottom_traveller", "female_gloves_traveller", "female_shoes_traveller", "face/female_skin", "hair_long"];

    /// <summary>
    /// Pictures are named without the prefix, also behind a folder: "face/female_skin" becomes
    /// "face/skin", and "hair_long" stays as it is.
    /// </summary>
    static string PictureOf(string part) => part.Replace("female_", "");

    [Fact]
    public void A_person_walks_in_all_parts() => GpuThread.Run(() =>
    {
        // With two dollar signs a single brace is plain JSON and a double one is filled in. The
        // template gets one child per part, and each child names the material written below for
        // that part.
        using var content = new ContentFolder([
            ("assets/test/person.tmplet.json", $$"""
                { "name": "person", "model": "characters/skeleton", "components": { "Animator": {} }, "children": [ {{string.Join(",", parts.Select(part => $$"""
                  { "name": "{{part}}", "components": { "SkinnedMeshRenderer": { "sharedMesh_": "characters/{{part}}/lod0", "sharedMaterials_": ["test/{{part}}"] } } }
                  """))}} ] }
                """),
            .. parts.Select(part => ($"assets/test/{part}.mat.json", $$"""{ "shader": "Farshore/Creature/Normal", "properties": { "_Tex0_di": "characters/{{PictureOf(part)}}" } }"""))]);
        content.Take(["assets/shaders/scene/creature", "assets/shaders/scene/fading.glsl", "assets/shaders/light.glsl", "assets/shaders/face.glsl", "assets/shaders/moved.glsl", "assets/characters/skeleton", .. parts.Select(part => $"assets/characters/{part}"), .. parts.Select(part => $"assets/characters/{PictureOf(part)}.png")]);
        content.Open();
        Shader.SetGlobalVector(Shader.PropertyId("_MainLightPosition"), new Vector3(0.4f, 0.7f, 0.6f).Normalized);
        Shader.SetGlobalVector(Shader.PropertyId("_MainLightColor"), Color.White * 1.8f);
        var camera = new Scenode("eye").AddComponent<Camera>();
        (camera.Target, camera.Background, camera.FieldOfView) = (Drawn.Target(320, 180, GraphicsFormat.R8G8B8A8_SRGB), new Color(0.35f, 0.45f, 0.5f), 30);
        // Stands in front of the three persons at z = 0 and is turned round to look back at them.
        camera.Transform.Position = new Vector3(0, 0.9f, 4);
        camera.Transform.Rotation = Quaternion.Euler(0, 180, 0);

        var template = content.Load<Scenode>("test/person")!;
        var walk = content.Load<AnimationClip>("characters/skeleton/walk")!;
        // Three cases side by side: left the pose of the template, in the middle a step of the
        // walk with separate parts, right another step with all parts joined.
        foreach (var (x, turn, time) in new[] { (-1f, 0f, -1f), (0f, 30f, 0.2f), (1f, 90f, 0.6f) })
        {
            var person = VeltObject.Instantiate(template);
            person.Transform.Position = new Vector3(x, 0, 0);
            person.Transform.Rotation = Quaternion.Euler(0, turn, 0);
            if (time >= 0)
                walk.Sample(person, time);
            if (time > 0.5f)
                Join(person);
        }
        EngineHost.Step(0.01f);
        // Comes before the picture, so that a message from loading is reported itself and not as
        // pixels that differ.
        Assert.Empty(content.Log);
        StoredPicture.Check("person", camera.Target!);
    });

    /// <summary>From afar a vertex follows only the bones that move it most.</summary>
    [Theory]
    [InlineData(SkinQuality.Auto, 0.2f * 10 + 0.5f * 20 + 0.3f * 30)]
    [InlineData(SkinQuality.TwoBones, (0.5f * 20 + 0.3f * 30) / 0.8f)]
    [InlineData(SkinQuality.OneBone, 20f)]
    public void A_vertex_follows_as_many_bones_as_it_may(SkinQuality quality, float expected)
    {
        // The bones stand at x = 10, 20 and 30. With identity bind poses and a vertex at the
        // origin, each bone alone would carry the vertex to its own place.
        var bones = new Transform?[3];
        for (var i = 0; i < bones.Length; i++)
        {
            bones[i] = new Scenode("bone").Transform;
            bones[i]!.Position = new Vector3(10 * (i + 1), 0, 0);
        }
        // The weights are not in order of size, so dropping the last ones would be wrong. Two
        // bones keep 0.5 and 0.3 and divide by their sum: (10 + 9) / 0.8 = 23.75.
        var mesh = new Mesh { BindPoses = [Matrix4x4.Identity, Matrix4x4.Identity, Matrix4x4.Identity], BoneWeights = [new() { Weight0 = 0.2f, Weight1 = 0.5f, Weight2 = 0.3f, Bone1 = 1, Bone2 = 2 }] };
        mesh.SetVertices([Vector3.Zero]);
        var renderer = new Scenode("body").AddComponent<SkinnedMeshRenderer>();
        (renderer.SharedMesh, renderer.Bones, renderer.Quality) = (mesh, bones, quality);
        mesh.SetIndices<int>([0, 0, 0], Topology.Triangles, 0);
        // The copy in memory is dropped before baking, so BakeMesh must manage without it and
        // still give the three indices.
        mesh.Upload(dropCpuCopy: true);
        var (posed, places) = (new Mesh(), new List<Vector3>());
        renderer.BakeMesh(posed);
        posed.GetVertices(places);
        Assert.Equal((expected, 3u), (MathF.Round(places[0].X, 3), posed.IndexCount(0)));
    }

    /// <summary>Shows all parts as one mesh, which keeps no copy in memory.</summary>
    static void Join(Scenode person)
    {
        var parts = new List<SkinnedMeshRenderer>();
        person.GetComponentsInChildren(includeInactive: true, parts);
        var mesh = new Mesh { Name = "joined" };
        // The transforms are left out because the bones place the vertices.
        mesh.Combine([.. parts.Select(part => new CombineInstance { Mesh = part.SharedMesh! })], mergeSubMeshes: true, useTransforms: false);
        // Combine appends the bind poses part by part, so the bones must be strung together in the
        // same order, or vertices would follow the wrong ones.
        mesh.Upload(dropCpuCopy: true);
        (parts[0].SharedMesh, parts[0].Bones) = (mesh, [.. parts.SelectMany(part => part.Bones)]);
        // The first renderer now shows everything; the others would draw their parts a second
        // time.
        foreach (var part in parts.Skip(1))
            part.Enabled = false;
    }
}
