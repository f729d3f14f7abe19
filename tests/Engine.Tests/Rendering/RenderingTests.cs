/*
 * Checks the parts of rendering that give an answer on the CPU, with the engine started headless
 * before each test case. Most cases build their objects, call the engine once and compare plain
 * values or text. The pipeline tests instead swap in a pipeline that writes to a log, step whole
 * frames and compare the order of the entries. That pipeline, its event listeners and the picture
 * time are static state, so these tests put them back in a finally block. The volume test updates
 * one shared stack again and again and reads the same component after each update.
 */
using VeltEngine;

namespace Engine.Tests;

/// <summary>What needs no graphics: files, lists, the pipeline's hook, cameras, volumes.</summary>
public class RenderingTests
{
    /// <summary>
    /// xUnit makes a new instance of the class for each case, each row of a theory included, so
    /// this runs before every one of them.
    /// </summary>
    public RenderingTests() => EngineHost.Start(new HostOptions { Headless = true });

    /// <summary>
    /// The number in brackets is the line of the shader text: one line break stands before 'flot',
    /// which gives 2, and two stand before the pass, which gives 3.
    /// </summary>
    [Theory]
    [InlineData("", "the shader has no name")]
    [InlineData("shader \"A\"", "has no pass")]
    [InlineData("shader \"A\"\nproperties { _X flot 1 }", "(2): 'flot' is not a type")]
    [InlineData("shader \"A\"\n\npass \"P\" { vertex { void main() {}  }", "(3): pass 'P' does not end")]
    [InlineData("shader \"A\" pass \"P\" { vertex { void main() { ", "a stage does not end")]
    [InlineData("shader \"A\" pass \"P\" { state { cull Sideways } }", "'Sideways' is no CullMode")]
    public void Damaged_shader_files_say_where(string text, string message) =>
        Assert.Contains(message, Assert.Throws<FormatException>(() => ShaderReader.Read("a.shader", text)).Message);

    [Fact]
    public void Materials_copy_everything_and_find_passes_by_name()
    {
        // The source differs from a fresh material in queue, colour, list, keyword and pass state,
        // so a kind of state that CopyFrom forgets shows up in one of the asserts.
        var source = new Material(Shader.Find("Velt/Unlit")!) { RenderQueue = 2450 };
        source.SetColor("_Color", new Color(1, 0, 0));
        source.SetFloats("_List", [1, 2]);
        source.EnableKeyword("_ON");
        source.SetPassEnabled("Unlit", false);
        var copy = new Material(Shader.Find("Velt/UI")!);
        // These two exist in the copy alone. They must be gone afterwards, because CopyFrom
        // replaces what was there and does not merge.
        copy.SetFloat("_Stale", 1);
        copy.EnableKeyword("_STALE");
        copy.CopyFrom(source);
        // Changed after the copying: the copy must still give 1 as its first element, so it may
        // not share the array with the source.
        source.SetFloats("_List", [3, 4]);

        Assert.Equal((2450, new Color(1, 0, 0), 1f), (copy.RenderQueue, copy.GetColor("_Color"), copy.Values.Has(Shader.PropertyId("_List")) ? ((float[])copy.Values.Find(Shader.PropertyId("_List")).Content!)[0] : 0));
        Assert.Equal((true, false, false, false), (copy.IsKeywordEnabled("_ON"), copy.IsKeywordEnabled("_STALE"), copy.Has(Shader.PropertyId("_Stale")), copy.IsPassEnabled("Unlit")));
        // The copy began with Velt/UI, so finding "Unlit" at index 0 shows that the shader came
        // along too. A name that no pass has gives -1.
        Assert.Equal((0, -1), (copy.FindPass("Unlit"), copy.FindPass("Forward")));
    }

    [Fact]
    public void A_block_keeps_its_values_while_it_grows()
    {
        var block = new MaterialPropertyBlock();
        // 200 different ids make the block outgrow its first storage. Each value is its own id, so
        // one that is lost or lands in another's place while growing is noticed.
        var ids = Enumerable.Range(0, 200).Select(i => Shader.PropertyId($"_Grow{i}")).ToArray();
        foreach (var id in ids)
            block.SetFloat(id, id);
        Assert.All(ids, id => Assert.Equal(id, block.GetFloat(id)));
        block.Clear();
        Assert.True(block.IsEmpty && !block.Has(ids[7]));
    }

    [Fact]
    public void Lists_tell_what_they_hold()
    {
        var list = CommandList.Get("frame");
        var material = new Material(Shader.Find("Velt/Unlit")!);
        list.GetTemporary(Shader.PropertyId("_Half"), new RenderTextureDescriptor { Width = 64, Height = 32, Format = GraphicsFormat.B10G11R11_UFloatPack32 });
        // The second argument is the depth target, which the dump calls "frame" because it is the
        // camera's.
        list.SetRenderTarget(new RenderTargetId(Shader.PropertyId("_Half")), RenderTargetId.CameraTarget);
        list.Clear(ClearFlag.Color, new Color(0, 0.5f, 0));
        // A single float is listed as a vector with zeros behind it, hence "2 0 0 0" in the dump.
        list.SetGlobalFloat(Shader.PropertyId("_Amount"), 2);
        list.DrawMesh(Drawn.Quad(), Matrix4x4.Identity, material, 0, 0);
        list.Blit(new RenderTargetId(Shader.PropertyId("_Half")), RenderTargetId.CameraTarget);
        // The indentation of the closing quotes is cut from each line, and the empty line before
        // them stands for the line break that ends the dump.
        Assert.Equal("""
            temporary _Half 64x32 B10G11R11_UFloatPack32 depth 0
            target _Half, depth frame
            clear Color 0 0.5 0 1
            _Amount = 2 0 0 0
            draw quad[0] with Velt/Unlit pass Unlit
            blit _Half to frame

            """, list.Dump());
        // Executing works without graphics as far as global state goes: the float is then set, and
        // the temporary texture can be found as a global under its own id.
        Graphics.Execute(list);
        Assert.Equal(2, Shader.Globals.GetFloat("_Amount"));
        Assert.Equal(64, Shader.Globals.GetTexture("_Half")!.Width);
    }

    [Fact]
    public void Combined_meshes_keep_the_order_of_their_parts()
    {
        var (a, b) = (Drawn.Quad(), Drawn.Quad());
        // Two bind poses here and one in b: the bones of b must move up by two in the combined
        // mesh, so its default Bone0 of 0 becomes 2.
        a.BindPoses = [Matrix4x4.Identity, Matrix4x4.Identity];
        b.BindPoses = [Matrix4x4.Translate(Vector3.Up)];
        a.BoneWeights = [.. Enumerable.Repeat(new BoneWeight { Bone0 = 1 }, 4)];
        b.BoneWeights = new BoneWeight[4];
        var all = new Mesh();
        all.Combine([new() { Mesh = a, Transform = Matrix4x4.Identity }, new() { Mesh = b, Transform = Matrix4x4.Translate(new Vector3(5, 0, 0)) }], mergeSubMeshes: true, useTransforms: true);
        Assert.Equal((8, 12u, 3), (all.VertexCount, all.IndexCount(0), all.BindPoses.Length));
        Assert.Equal([1, 1, 1, 1, 2, 2, 2, 2], all.BoneWeights.Select(w => w.Bone0));
        // The second quad's indices are raised by the four vertices of the first: 0 1 2 0 2 3
        // becomes 4 5 6 4 6 7.
        Assert.Equal([0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7], all.IndicesOf(0).ToArray());
        // The second quad is moved by 5 along x, so two quads of width 2 reach over 5 + 2 = 7.
        Assert.Equal(new Vector3(7, 2, 0), all.Bounds.Size);
        // With eight vertices 7 is the last valid index, so 8 must be refused.
        Assert.Throws<ArgumentOutOfRangeException>(() => all.SetIndices<ushort>([0, 1, 8], Topology.Triangles, 0));
    }

    sealed class CountingPipeline(List<string> log, bool fails) : RenderPipeline
    {
        /// <summary>
        /// Throws so that a frame which came in through the array overload instead of the list
        /// would leave its entry out of the log and fail the test.
        /// </summary>
        protected internal override void Render(RenderContext c, Camera[] cameras) => throw new NotSupportedException();

        protected internal override void Render(RenderContext c, List<Camera> cameras)
        {
            RenderEvents.RaiseBeginContext(c, cameras);
            log.Add($"{cameras.Count} cameras");
            // Leaves before the end event is raised. The test still expects "end" in the log, so
            // the engine has to raise it in the pipeline's place, and may not raise it twice when
            // the pipeline did so itself.
            if (fails)
                throw new InvalidOperationException("expected");
            RenderEvents.RaiseEndContext(c, cameras);
        }
    }

    sealed class CountingAsset : RenderPipelineAsset
    {
        public List<string> Log = [];
        public bool Fails;
        /// <summary>
        /// The pipeline writes into the asset's own list, so the test can read it after the
        /// pipeline is gone. Fails is read here, so it must be set before the first frame.
        /// </summary>
        protected internal override RenderPipeline CreatePipeline() => new CountingPipeline(Log, Fails);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]   // listeners collect at the end what they started at the begin
    public void The_pipeline_runs_once_a_frame_also_without_cameras(bool fails)
    {
        var asset = new CountingAsset { Fails = fails };
        void Begin(RenderContext c, List<Camera> cameras) => asset.Log.Add("begin");
        void End(RenderContext c, List<Camera> cameras) => asset.Log.Add("end");
        RenderEvents.BeginContext += Begin;
        RenderEvents.EndContext += End;
        RenderPipelineAsset.Current = asset;
        try
        {
            // This frame has no camera and must reach the pipeline with an empty list; the next
            // one has the camera made in between.
            EngineHost.Step(0.02f);
            new Scenode("eye").AddComponent<Camera>();
            EngineHost.Step(0.02f);
        }
        finally
        {
            RenderPipelineAsset.Current = null;
            RenderEvents.BeginContext -= Begin;
            RenderEvents.EndContext -= End;
        }
        Assert.Equal(["begin", "0 cameras", "end", "begin", "1 cameras", "end"], asset.Log);
    }

    [Fact]
    public void A_picture_stands_as_long_as_it_shall()
    {
        var asset = new CountingAsset();
        RenderPipelineAsset.Current = asset;
        try
        {
            EngineHost.Step(0.02f);
            // Under this limit the second step comes too soon and draws nothing; with 0 the third
            // draws again. Three steps therefore leave two entries.
            RenderQuality.LeastPictureTime = 1000;
            EngineHost.Step(0.02f);
            RenderQuality.LeastPictureTime = 0;
            EngineHost.Step(0.02f);
        }
        finally
        {
            (RenderPipelineAsset.Current, RenderQuality.LeastPictureTime) = (null, 0);
        }
        Assert.Equal(["0 cameras", "0 cameras"], asset.Log);
    }

    [Theory]
    [InlineData(false, 0, 0, 10, 640, 360)]      // straight ahead
    [InlineData(false, 0, 10, 10, 640, 720)]     // the field of view is vertical: 45 degrees up is the upper edge
    [InlineData(false, 10, 0, 10, 1000, 360)]
    [InlineData(true, 2.5f, 0, 77, 820, 360)]    // without perspective only the height seen counts
    public void Cameras_map_between_world_and_screen(bool orthographic, float x, float y, float z, float screenX, float screenY)
    {
        // Fixes the centre at 640, 360. With 90 degrees the half height seen at depth 10 is 10
        // units or 360 pixels, so x = 10 lands at 640 + 360 = 1000. Without perspective 2.5 units
        // make 180 pixels, which means a half height of 5 whatever the depth.
        Screen.SetResolution(1280, 720, false);
        var node = new Scenode("eye");
        var camera = node.AddComponent<Camera>();
        (camera.FieldOfView, camera.Orthographic) = (90, orthographic);
        // The camera is moved and turned, and the point is given in its own space, so the expected
        // pixels stay simple while the world transform is tested as well.
        node.Transform.SetPositionAndRotation(new Vector3(1, 2, 3), Quaternion.Euler(0, 90, 0));
        var world = node.Transform.TransformPoint(new Vector3(x, y, z));

        var screen = camera.WorldToScreen(world);
        Assert.Equal((screenX, screenY, z), (MathF.Round(screen.X, 1), MathF.Round(screen.Y, 1), MathF.Round(screen.Z, 2)));
        Assert.True(Vector3.Distance(world, camera.ScreenToWorld(screen)) < 0.01f);
        var ray = camera.ScreenToRay(screen);
        // The cross product vanishes when the point lies on the line of the ray.
        Assert.True(Vector3.Cross(ray.Direction, world - ray.Origin).Length < 0.01f);

        var planes = new Plane[6];
        FrustumPlanes.Of(camera, planes);
        // The margin is for rounding: the point at 45 degrees lies exactly on the upper plane.
        Assert.All(planes, plane => Assert.True(plane.DistanceTo(world) > -0.01f));
        // A point one unit behind the camera must be outside at least one plane, or planes that
        // face the wrong way could pass.
        Assert.Contains(planes, plane => plane.DistanceTo(node.Transform.TransformPoint(new Vector3(0, 0, -1))) < 0);
    }

    sealed class Glow : VolumeComponent
    {
        public readonly FloatParameter Strength = new(1);
        public readonly ClampedIntParameter Steps = new(2, 0, 8);
        public readonly BoolParameter On = new(false);
    }

    /// <summary>
    /// Without a place the volume is global. Strength is always overridden, On only with a weight
    /// above 0.5, and Steps is left alone, so it must keep its default of 2.
    /// </summary>
    static void AddVolume(float priority, float weight, float strength, Vector3? at = null)
    {
        var volume = new Scenode("volume").AddComponent<Volume>();
        (volume.Priority, volume.Weight, volume.IsGlobal, volume.BlendDistance) = (priority, weight, at == null, 2);
        volume.Transform.Position = at ?? default;
        volume.SharedProfile = new VolumeProfile();
        var glow = volume.SharedProfile.Add<Glow>();
        (glow.Strength.Value, glow.Strength.Overridden, glow.On.Value, glow.On.Overridden) = (strength, true, true, weight > 0.5f);
    }

    [Fact]
    public void Volumes_blend_overridden_values_by_priority_weight_and_distance()
    {
        var viewer = new Scenode("viewer").Transform;
        // Fetched once and read after each update, so the stack has to write into this same
        // component.
        var glow = Volumes.Stack.Get<Glow>();
        Volumes.Update(viewer, -1);
        Assert.Equal((1f, 2, false), (glow.Strength.Value, glow.Steps.Value, glow.On.Value));

        AddVolume(priority: 2, weight: 0.5f, strength: 10);
        AddVolume(priority: 1, weight: 1, strength: 5);
        Volumes.Update(viewer, -1);
        // The lower priority goes first although it was added last: 1 becomes 5 at full weight,
        // then half the way to 10 gives 7.5. On comes from the volume of weight 1 alone.
        Assert.Equal((7.5f, 2, true), (glow.Strength.Value, glow.Steps.Value, glow.On.Value));

        AddVolume(priority: 3, weight: 1, strength: 0, at: new Vector3(1.5f, 0, 0));   // its box begins one unit away, half the blend distance
        Volumes.Update(viewer, -1);
        // Half the blend distance gives half the weight, so 7.5 goes half the way to 0. The last
        // argument is the number of decimals compared.
        Assert.Equal(3.75f, glow.Strength.Value, 3);
        // With 0 no volume counts, and the value must fall back to its default instead of keeping
        // the last blend.
        Volumes.Update(viewer, 0);
        Assert.Equal(1, glow.Strength.Value);
    }
}
