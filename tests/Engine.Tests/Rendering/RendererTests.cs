/*
 * Tests which renderers are drawn, in which order and with which values. The headless tests build
 * quads with Add and one-colour shaders with Paint, then either let Order cull for a camera and
 * describe the resulting queue as text, or read the renderer's own state. The others go through
 * GpuThread.Run, because they need a real frame, and look at the picture or at the memory used.
 */
using Engine.Tests.Content;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Engine.Tests;

public class RendererTests
{
    /// <summary>
    /// The passes Order asks for; a pass with another tag, such as ShadowCaster, stays out.
    /// </summary>
    static readonly ShaderTag[] tags = [ShaderTag.Unlit, ShaderTag.Forward];

    /// <summary>
    /// Makes a unit quad at the given place with one sub-mesh for each material, so that "name[2]"
    /// in a description stands for the third one.
    /// </summary>
    static MeshRenderer Add(string name, Vector3 at, params Material[] materials)
    {
        var mesh = Drawn.Quad(-0.5f, -0.5f, 0.5f, 0.5f);
        mesh.RecalculateBounds();
        for (var part = 1; part < materials.Length; part++)
        {
            // Part 0 keeps the quad's own indices. Each further part needs some of its own and
            // gets one triangle.
            mesh.SubMeshCount = part + 1;
            mesh.SetIndices<int>([0, 1, 2], Topology.Triangles, part);
        }
        var node = new Scenode(name, typeof(MeshFilter), typeof(MeshRenderer));
        node.Transform.Position = at;
        node.GetComponent<MeshFilter>()!.SharedMesh = mesh;
        var renderer = node.GetComponent<MeshRenderer>()!;
        renderer.SharedMaterials = materials;
        return renderer;
    }

    static Material Paint(string tag, int queue = 2000, string passes = "")
    {
        // The name tells the variants apart, for example "Test/Unlit2450x0" for queue 2450 without
        // further passes.
        var name = $"Test/{tag}{queue}x{passes.Length}";
        // With two dollar signs the single braces are shader text, and just the double ones are
        // filled in.
        return new Material(ShaderLibrary.Add(name, $$"""
            shader "{{name}}" queue {{queue}}
            include "velt/core.glsl"
            pass "{{tag}}" tag "{{tag}}" { vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position); } } fragment { layout(location = 0) out vec4 color; void main() { color = vec4(1); } } }
            {{passes}}
            """));
    }

    /// <summary>
    /// Gives the draws as "name[material] pass", parted by spaces, in the order they would be made.
    /// Nothing is drawn, so this works headless.
    /// </summary>
    static string Order(Camera camera, SortFlags flags, RenderQueueRange queue, float farthest = float.MaxValue)
    {
        Assert.True(camera.TryGetCullingParameters(out var parameters));
        var drawing = new DrawingSettings(tags[0], new SortingSettings(camera) { Flags = flags });
        drawing.SetTag(1, tags[1]);
        return DrawQueue.Describe(new RenderContext().Cull(ref parameters), drawing, new FilteringSettings { Queue = queue, Farthest = farthest }).Replace('\n', ' ');
    }

    [Fact]
    public void Draws_are_sorted_by_layer_queue_and_distance()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var camera = new Scenode("eye").AddComponent<Camera>();
        Material solid = Paint("Unlit"), cut = Paint("Unlit", 2450), glass = Paint("Unlit", 3000), shadow = Paint("ShadowCaster");
        Add("far", new(0, 0, 9), solid);
        Add("near", new(0, 0, 2), solid);
        // The nearest of all, with three materials. Its first comes last among the opaque ones
        // because queue 2450 goes after 2000, its second has an unwanted tag, and its third
        // belongs to the transparent range.
        Add("cut", new(0, 0, 1), cut, shadow, glass);
        Add("glass", new(0, 0, 5), glass);
        // As the farther one it would come before the glass at 5, but the higher sorting order
        // puts it last.
        Add("above", new(0, 0, 7), glass).SortingOrder = 1;
        Add("below", new(0, 0, 3), solid).SortingLayer = -1;

        Assert.Equal("below[0] Unlit near[0] Unlit far[0] Unlit cut[0] Unlit", Order(camera, SortFlags.CommonOpaque, RenderQueueRange.Opaque));
        // Drops what is farther than 8, here the one at 9.
        Assert.Equal("below[0] Unlit near[0] Unlit cut[0] Unlit", Order(camera, SortFlags.CommonOpaque, RenderQueueRange.Opaque, farthest: 8));
        Assert.Equal("glass[0] Unlit cut[2] Unlit above[0] Unlit", Order(camera, SortFlags.CommonTransparent, RenderQueueRange.Transparent));
    }

    [Fact]
    public void Each_wanted_tag_of_a_material_is_drawn_unless_it_is_switched_off()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var camera = new Scenode("eye").AddComponent<Camera>();
        const string second = "pass \"Lit\" tag \"Forward\" { vertex { void main() { } } fragment { void main() { } } }";
        // One material with two passes, the first tagged Unlit and the second Forward, both of
        // which Order asks for.
        var both = Paint("Unlit", passes: second);
        var renderer = Add("thing", new(0, 0, 3), both);
        Assert.Equal("thing[0] Unlit thing[0] Lit", Order(camera, SortFlags.CommonOpaque, RenderQueueRange.All));
        both.SetPassEnabled("Unlit", false);
        Assert.Equal("thing[0] Lit", Order(camera, SortFlags.CommonOpaque, RenderQueueRange.All));
        // Such a renderer is left to the shadow maps, so the camera's queue is empty.
        renderer.Shadows = ShadowCasting.ShadowsOnly;
        Assert.Equal("", Order(camera, SortFlags.CommonOpaque, RenderQueueRange.All));
    }

    /// <summary>
    /// At depth 3 a field of view of 60 degrees reaches 3 * tan(30°) = 1.73 to each side. The quad
    /// is half a unit wide each way: around 2.2 it begins at 1.7 and is just seen, around 4 it
    /// begins at 3.5.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 3, true)]
    [InlineData(0, 0, -3, false)]         // behind
    [InlineData(0, 0, 30, false)]         // beyond the far plane
    [InlineData(0, 0, 15, false)]         // farther than its layer is drawn
    [InlineData(2.2f, 0, 3, true)]        // its middle is outside, an edge is not
    [InlineData(4, 0, 3, false)]
    public void Only_what_the_camera_sees_counts_as_visible(float x, float y, float z, bool seen)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var camera = new Scenode("eye").AddComponent<Camera>();
        (camera.FieldOfView, camera.Aspect, camera.Far, camera.LayerCullDistances[0]) = (60, 1, 20, 10);
        var renderer = Add("thing", new(x, y, z), Paint("Unlit"));
        // Visibility is found out during a step, so nothing is visible before the first.
        Assert.False(renderer.IsVisible);
        EngineHost.Step(0.02f);
        Assert.Equal(seen, renderer.IsVisible);
        // Bit 1 is layer 1, while the thing lies on layer 0.
        camera.CullingMask = 2;
        EngineHost.Step(0.02f);
        EngineHost.Step(0.02f);
        Assert.False(renderer.IsVisible);
    }

    [Fact]
    public void Lists_and_blocks_are_copies()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var (renderer, block, read) = (Add("thing", default, Paint("Unlit"), Paint("Unlit")), new MaterialPropertyBlock(), new MaterialPropertyBlock());
        // Writes into the returned array, which must not reach the renderer.
        renderer.SharedMaterials[0] = null;
        Assert.NotNull(renderer.SharedMaterial);
        block.SetFloat("_A", 1);
        renderer.SetPropertyBlock(block);
        // The first SetPropertyBlock has taken its values by now, so the whole renderer keeps 1
        // and just material 1 gets 2.
        block.SetFloat("_A", 2);
        renderer.SetPropertyBlock(block, 1);
        block.Clear();
        // GetPropertyBlock replaces what the block held before, so _Old must vanish.
        read.SetFloat("_Old", 1);
        renderer.GetPropertyBlock(read);
        Assert.Equal((1, false), (read.GetFloat("_A"), read.Has(Shader.PropertyId("_Old"))));
        Assert.Equal((1, 2), (renderer.ValuesOf(0)!.GetFloat("_A"), renderer.ValuesOf(1)!.GetFloat("_A")));
        // The block is empty by now. Setting it takes away the values of material 1 alone, which
        // then falls back to those of the whole renderer.
        renderer.SetPropertyBlock(block, 1);
        Assert.Equal(1, renderer.ValuesOf(1)!.GetFloat("_A"));
    }

    [Fact]
    public void A_template_shows_with_its_mesh_material_and_texture() => GpuThread.Run(() =>
    {
        using var content = ContentFolder.OfProgram("assets/samples", "assets/shaders").Open();
        var crate = VeltObject.Instantiate(content.Load<Scenode>("samples/crate")!);
        // Set before the second copy is made, so that one inherits the rotation and needs just its
        // own place and scale.
        crate.Transform.SetPositionAndRotation(new Vector3(-0.9f, 0, 4), Quaternion.Euler(new(20, 30, 0)));
        // A mirrored one keeps its outside.
        var mirrored = VeltObject.Instantiate(crate);
        mirrored.Transform.LocalScale = new Vector3(-1, 1, 1);
        mirrored.Transform.Position = new Vector3(0.9f, 0, 4);
        // The tint lies on the renderer, so the material both crates share keeps its colour.
        var tint = new MaterialPropertyBlock();
        tint.SetColor("_Color", new Color(0.4f, 0.6f, 1));
        mirrored.GetComponent<MeshRenderer>()!.SetPropertyBlock(tint);
        var camera = new Scenode("eye").AddComponent<Camera>();
        camera.FieldOfView = 40;
        EngineHost.Step(0.02f);
        Assert.Empty(content.Log);
        StoredPicture.Check("crates", FrameTarget.Texture);
    });

    [Fact]
    public void Drawing_the_same_again_allocates_nothing() => GpuThread.Run(() =>
    {
        new Scenode("eye").AddComponent<Camera>();
        Add("solid", new(0, 0, 3), Paint("Unlit")).SetPropertyBlock(new MaterialPropertyBlock());
        Add("glass", new(0, 0, 2), Paint("Unlit", 3000));
        var canvas = new Scenode("canvas", typeof(Canvas), typeof(Image));
        new Scenode("text", typeof(SdfText)).Transform.SetParent(canvas.Transform, false);
        // Warms up first, so that what is allocated once and then kept does not count. The scene
        // has an opaque and a transparent mesh, an image and a text, to go through the different
        // ways of drawing.
        for (var i = 0; i < 60; i++)
            EngineHost.Step(0.02f);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 100; i++)
                EngineHost.Step(0.02f);
        }));
    });
}
