/*
 * Builds a scene from the sample landscape and draws it, for tests that compare pictures. The
 * constructor opens the content, sets the pipeline, chooses the passes, and then puts up ground,
 * things, plants, camera and weather. Tests move the eye with Look, switch passes through Passes,
 * draw with ShowAt and read the frame. Pipeline and vegetation are global state, so one village
 * should live at a time and must be disposed before the next.
 */
using System.Globalization;
using Engine.Tests.Content;
using Halvor.Rendering;
using Orvex.Core;
using VeltEngine;

namespace Landscapes;

/// <summary>The road through the sample landscape's village with all that surrounds it, drawn by the game's pipeline.</summary>
sealed partial class Village : IDisposable
{
    /// <summary>
    /// In metres: 12 by 8 ground tiles. Depth also turns map coordinates, which count to the south,
    /// into scene coordinates, which count to the north.
    /// </summary>
    const int TileSize = 128, Width = 1536, Depth = 1024;

    // Kind, east, height, north, yaw.
    const string Things = """
        house_small 347 52.3 418 354; house_small 360 51.7 451 184; house_small 377 50.2 416 358; house_tall 346 52.3 450 188; house_tall 362 51.2 417 4
        oak 388 49.2 445 220; lantern 347 52.5 438.6 180; lantern 364 51.2 429.4 0; lantern 381 50 438.6 180; well 412 46.5 427 200; bush_round 369 51.1 441 302
        path_slab 342.3 52.7 434.2 242; path_slab 344.4 52.6 434.4 327; path_slab 346.4 52.5 434.3 292; path_slab 348.5 52.4 434.4 176; path_slab 350.5 52.3 434.6 283
        """;

    /// <summary>
    /// These models have a second part that glows, so they need two materials where the others need
    /// one.
    /// </summary>
    static readonly string[] glowing = ["house_small", "house_tall", "lantern"];

    /// <summary>
    /// What was loaded, by address, so that things of the same kind share one mesh and one
    /// material.
    /// </summary>
    readonly Dictionary<string, VeltObject> loaded = [];
    readonly ContentFolder content = ContentFolder.OfProgram(ContentFolder.Lands);

    readonly List<Scenode> tiles = [];

    /// <summary>The surroundings name classes of the game, whose assemblies have to be loaded before.</summary>
    static Village() => GC.KeepAlive((typeof(ZPhysx.Velt.SphereColliderProxy), typeof(ZOrvex.Audio.ZAdareTriggerBride)));

    /// <param name="scale">Size of the inner picture.</param>
    /// <param name="withThings">Those at the beginning of the road. All others come with <see cref="Furnish"/>.</param>
    public Village(float scale = 0.667f, bool withThings = true)
    {
        content.Open();
        var pipeline = content.Load<ZRenderPipelineAsset>("render/pipeline")!;
        pipeline.renderScale = scale;
        // Has to be set before Draw, which finds its passes through the current pipeline.
        RenderPipelineAsset.Current = pipeline;
        Draw(withAll: false);

        VeltObject.Instantiate(content.Load<Scenode>("environment/world")!);
        Put("lands/world/horizon", ["lands/solid"], new(0, 0, Depth), 180);
        Put("scenes/world_terrains/world_water", ["lands/water"]);
        // The level of a tile follows its distance from column 3, where the village lies: column 3
        // gets level 0, columns 2 and 4 level 1, the others level 2.
        for (var z = 0; z < Depth / TileSize; z++)
            for (var x = 0; x < Width / TileSize; x++)
                tiles.Add(Put($"scenes/world_terrains/world_terrain_{x}_{z}_mesh_lod{Math.Clamp(Math.Abs(x - 3), 0, 2)}", ["scenes/world_terrains/world_mat"], new(x * TileSize, 0, z * TileSize)));
        foreach (var thing in withThings ? Things.Split([';', '\n'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) : [])
        {
            var words = thing.Split(' ');
            // Read with the invariant culture, so that 52.3 means the same on a machine that
            // writes a decimal comma.
            var numbers = Array.ConvertAll(words[1..], word => float.Parse(word, CultureInfo.InvariantCulture));
            // North is already a scene coordinate here, so it is not taken from Depth as in Look.
            Put($"lands/world/props/{words[0]}/{words[0]}_lod0", glowing.Contains(words[0]) ? ["lands/solid", "lands/glow"] : ["lands/solid"], new(numbers[0], numbers[1], numbers[2]), numbers[3], ShadowCasting.On);
        }
        ZVegetationMgr.Instance.Add(content.Load<ZVegetationData>("vegetation/world")!, "world");

        Eye = new Scenode("eye") { Tag = "MainCamera" }.AddComponent<Camera>();
        (Eye.Near, Eye.Far) = (0.3f, 6000);
        // The view that tests start from. Some turn away and come back to exactly these numbers to
        // compare pictures.
        Look(331, 590, 55, 460, 588, 51.5f);
        FarshoreEnvInterface.instance!.SetUpdateWeatherByServer(false);
    }

    public Camera Eye { get; }
    public ContentFolder Content => content;
    /// <summary>Pieces of the ground.</summary>
    public IReadOnlyList<Scenode> Tiles => tiles;
    public IReadOnlyList<string> Log => content.Log;

    /// <param name="withAll">Also what only the better grades have. Never what comes in slowly, and is not the same twice, nor what takes the place of a plainer pass.</param>
    public static void Draw(bool withAll)
    {
        // Sets every pass of the list on or off, so changes made by a test are lost. Passes in the
        // first group are off in both cases, those in the second are on only with withAll, and the
        // rest are on in both. For example, ZTaaRenderPass stays off, while ZHizMapPass follows
        // withAll.
        foreach (var pass in Passes)
            pass.runtimeActive = pass is not (ZTaaRenderPass or ZVignetteRenderPass or ZLensFlareRenderPass or ZMotionVectorPass or ZFSR3RenderPass or ShadowASMPass or ZShadowCachePass or ZObjectShadowPass
                or ZSsaoPass or ZScreenSpaceGlobalIlluminationPass or ZHizShadowMaskPass or ZSobelOutlineFinalPass or ZCustomDepthPass or ZRimPass
                    or ZAdvancedBloomRenderPass or ZUEBloomRenderPass or ZBloomLensFlareRenderPass or ZAdvancedLensFlareRenderPass or ZSnnRenderPass or ZVeltDepthOfFieldPass or ZGaussFRenderPass
                    or ClusterLightDebugPass or ZHizShadowMaskDebugPass)
                && (withAll || pass is not (ZDrawDepthOnlyPass or ZBloomRenderPass or ZHbaoRenderPass or ZPostFogPass or ZPlanarReflectionsRenderPass or ZColorGradingRenderPass or MultiLightPass
                    or ZCompositionAfterLightingPass or ShadowCharacterPass or ShadowAdditionalPass or ZShadowOffsetPass or GrassOffsetRenderPass or VolumeLightShadowPass or VolumeLightRenderingPass or ZVolumeFogPass or ZHizMapPass or ZHizCullPass or ZVegetationCullPass or ZVegetationDrawPreZPass or ZWaterSsprRenderPass
                    or TerrainVTPass or ZTerrainGpuComputePass or ZTerrainGpuDrawPass));
        // Comes after the loop, which has just switched the passes for deferred light on because
        // neither group names them.
        Light(deferred: false);
    }

    /// <summary>First what everything is made of, then the sun's light on all at once; or one thing after the other.</summary>
    public static void Light(bool deferred)
    {
        foreach (var pass in Passes)
            if (pass is ZGBufferPass or ZDeferredLightingPass or ZVolumetricShadowRenderPass or ZLightScatteringRenderPass or ZSSRPass)
                pass.runtimeActive = deferred;
    }

    /// <summary>
    /// Only the top level of the list: passes inside groups are not reached by the loops that use
    /// this. A pipeline must be set, or reading it throws.
    /// </summary>
    public static IEnumerable<ZScriptableRendererPass> Passes => ((ZRenderPipelineAsset)RenderPipelineAsset.Current!).scriptableRendererData!.rendererPassList.OfType<ZScriptableRendererPass>();

    /// <summary>A square that faces whoever looks north.</summary>
    public Scenode PutWall(Vector3 at, float side, string material = "lands/solid")
    {
        var mesh = new Mesh { Name = "wall" };
        var half = side / 2;
        // Centred on the node: a side of 1 runs from -0.5 to 0.5. Corners and normals face south,
        // towards an eye that looks north.
        mesh.SetVertices([new Vector3(-half, -half), new Vector3(-half, half), new Vector3(half, half), new Vector3(half, -half)]);
        mesh.SetNormals([new(0, 0, -1), new(0, 0, -1), new(0, 0, -1), new(0, 0, -1)]);
        mesh.SetIndices<int>([0, 1, 2, 0, 2, 3], Topology.Triangles, 0);
        var node = new Scenode("wall", typeof(MeshFilter), typeof(MeshRenderer));
        node.Transform.Position = at;
        node.GetComponent<MeshFilter>()!.SharedMesh = mesh;
        node.GetComponent<MeshRenderer>()!.SharedMaterials = [content.Load<Material>(material)!];
        return node;
    }

    /// <summary>Places count as on a map: to the east and to the south.</summary>
    /// <param name="above">Metres over the sea.</param>
    public void Look(float x, float z, float above, float toX, float toZ, float toAbove, float angle = 38)
    {
        // A place at 590 to the south lies at 1024 - 590 = 434 in the scene. The direction below
        // swaps its operands for the same reason: z - toZ equals (Depth - toZ) - (Depth - z).
        Eye.Transform.Position = new(x, above, Depth - z);
        Eye.Transform.Rotation = Quaternion.LookRotation(new(toX - x, toAbove - above, z - toZ));
        Eye.FieldOfView = angle;
        GameContext.SceneCenterPos = Eye.Transform.Position + Eye.Transform.Forward * 4;
    }

    /// <summary>The last picture.</summary>
    public static Color32[] Pixels()
    {
        // With no render texture active, ReadPixels takes the finished frame and not the target
        // some pass left bound.
        RenderTexture.Active = null;
        var copy = new Texture2D(FrameTarget.Texture.Width, FrameTarget.Texture.Height, GraphicsFormat.R8G8B8A8_SRGB);
        copy.ReadPixels(new Rect(0, 0, copy.Width, copy.Height), 0, 0);
        return copy.GetPixels<Color32>().ToArray();
    }

    public void Rain()
    {
        FarshoreEnvInterface.instance!.EnvRecord!.EnableDayAndNightCross(true, 1);
        // Fifty steps of a tenth of a second give the weather five seconds to change.
        for (var frame = 0; frame < 50; frame++)
            EngineHost.Step(0.1f);
    }

    /// <summary>Draws a few frames, until everything has grown and faded.</summary>
    public void ShowAt(float hour)
    {
        // Clouds and grass move with the time.
        Time.Reset();
        FarshoreEnvInterface.instance!.SetCurWeatherTime24(hour, true);
        // Each round draws first, then updates the plants and waits for them. What has grown in
        // one round is therefore seen only from the next, and a single frame would lack it.
        for (var frame = 0; frame < 4; frame++)
        {
            EngineHost.Step(0.01f);
            ZVegetationMgr.Instance.Update(0.01f);
            ZVegetationMgr.Instance.WaitForGrowth();
        }
    }

    /// <summary>
    /// The plants and the pipeline are let go before the content they came from is closed. The
    /// vegetation manager lives on, and would otherwise keep this land for the next test.
    /// </summary>
    public void Dispose()
    {
        ZVegetationMgr.Instance.Clear();
        RenderPipelineAsset.Current = null;
        content.Dispose();
    }

    /// <summary>
    /// Builds one node with mesh and materials. The parts must be in the order of the mesh's
    /// submeshes, since materials are matched by position.
    /// </summary>
    Scenode Put(string mesh, string[] parts, Vector3 at = default, float yaw = 0, ShadowCasting shadows = ShadowCasting.Off, float scale = 1)
    {
        var node = new Scenode(mesh, typeof(MeshFilter), typeof(MeshRenderer));
        (node.Transform.Position, node.Transform.Rotation, node.Transform.LocalScale) = (at, Quaternion.Euler(0, yaw, 0), Vector3.One * scale);
        node.GetComponent<MeshFilter>()!.SharedMesh = Load<Mesh>(mesh);
        var renderer = node.GetComponent<MeshRenderer>()!;
        renderer.SharedMaterials = Array.ConvertAll(parts, Load<Material>);
        renderer.Shadows = shadows;
        return node;
    }

    /// <summary>
    /// Loads an address once and then hands out the same object, so a change to it shows on
    /// everything that uses it. Asking for a known address as an unrelated type fails in the cast.
    /// </summary>
    public T Load<T>(string address) where T : VeltObject => (T)(loaded.TryGetValue(address, out var known) ? known : loaded[address] = content.Load<T>(address)!);
}
