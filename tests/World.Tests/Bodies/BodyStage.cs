/*
 * Runs a test on the GPU thread against the game's model managers, a small ECS world, a drawn
 * village, a sun and a camera. Run builds the stage, hands it to the test and disposes of it,
 * while it collects logged errors. Tests add models, then move time on with Step, Pass or Until,
 * which all end in the same Update. The managers are shared singletons, so the stage clears them
 * both before and after its use.
 */
using System.Runtime.ExceptionServices;
using DAraz;
using Data.Tests;
using Engine.Tests;
using Halvor;
using Halvor.Rendering;
using Halvor.Table;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;

namespace World.Tests.Bodies;

/// <summary>Models in a lit place, with the game's own tables, content and pipeline, and a clock that tests turn.</summary>
sealed class BodyStage : IDisposable
{
    /// <summary>
    /// Each name here has its counterpart in LoadTables, so a new table must be added in both
    /// places.
    /// </summary>
    static readonly string[] tables = ["ModelTable", "ModelHumanTable", "ModelNpcTable", "ModelWpNpcTable", "ModelSpecialTable", "FashionTable", "FaceTable", "FaceStickerTable", "FacialLibraryTable", "MaterialPriorityTable",
        "ProfessionTable", "EquipTable", "EquipWeaponTable", "WeaponSkinTable", "BotAITable", "ColorGroupTable"];

    readonly Ecs.Tests.World world = new(Scene.RegisterBrokers, typeof(GoLayerAttrWatcherSystem), typeof(GoScaleAttrWatcherSystem), typeof(GoTransAttrWatcherSystem), typeof(GoTransParentAttrWatcherSystem),
        typeof(ModelDissolutionSystem), typeof(ModelOutlineSystem), typeof(ModelOutlineShapeSystem), typeof(ModelEmissionColorSystem), typeof(ModelStoneColorSystem), typeof(ModelChangeTextureSystem),
        typeof(AnimBaseAttrWatcherSystem), typeof(AnimUpperAttrWatcherSystem), typeof(AnimAdditiveAttrWatcherSystem), typeof(ModelActionEmoteSystem));
    /// <summary>
    /// Stays null until Build gets that far, which is why Dispose asks before it disposes of it.
    /// </summary>
    RunningLoader running = null!;

    /// <summary>Fails when anything is logged as an error, too.</summary>
    public static void Run(Action<BodyStage> test) => GpuThread.Run(() =>
    {
        // Loads the tables that nobody here looks at.
        Scene.UseTables();
        // Kept rather than let through, so that a failing test still shows the errors that were
        // logged before it failed.
        Exception? failure = null;
        var errors = LoggedErrors.During(() =>
        {
            try
            {
                // Disposed inside the collecting call, so errors logged while the stage is torn
                // down fail the test as well.
                using var stage = new BodyStage();
                stage.Build();
                test(stage);
            }
            catch (Exception e)
            {
                failure = e;
            }
        });
        // Logged errors come first, with the exception appended to the message. An exception
        // without any logged error is thrown again below with its first stack trace.
        Assert.True(errors.Length == 0, string.Join('\n', [.. errors, failure?.ToString() ?? ""]));
        if (failure != null)
            ExceptionDispatchInfo.Throw(failure);
    });

    /// <summary>Apart from the constructor: a stage that fails here still gives back what it has begun.</summary>
    void Build()
    {
        var files = new TableFiles();
        foreach (var table in tables)
        {
            // A table without a file becomes an empty list, so it can still be initialised and
            // simply has no rows.
            var file = PathOfContent($"tables/{table}.json");
            files.Add(table, File.Exists(file) ? File.ReadAllText(file) : "[]");
        }
        LoadTables();
        // Tests without a stage may have left some, and what these showed.
        ZModelManager.Instance.UnInit();
        ZModelMeshMgr.Instance.UnInit();
        ZModelCombineTexMgr.Instance.UnInit();
        // Every asynchronous start below goes through this loader, whose Finish returns only when
        // the task is done. The string pool and the clips are thus there before the mesh and
        // texture managers begin.
        running = new RunningLoader();
        running.Finish(ZModelStringPool.Instance.InitAsync());
        running.Finish(ZAnimClipManager.Instance.InitAsync());
        ZModelMeshMgr.Instance.Init();
        ZModelCombineTexMgr.Instance.Init();
        running.Finish(ZRenderPipelineAsset.Use());
        Landscapes.Village.Draw(withAll: false);

        var sun = new Scenode("sun").AddComponent<Light>();
        (sun.Type, sun.Color, sun.Intensity, sun.Shadows) = (VeltEngine.LightType.Directional, new Color(1, 0.95f, 0.85f), 0.85f, LightShadowMode.Soft);
        sun.Transform.Rotation = Quaternion.Euler(40, 155, 0);
        RenderSettings.AmbientSky = new Color(0.62f, 0.68f, 0.78f);
        Camera = new Scenode("eye").AddComponent<Camera>();
        // Seen, but not looked at.
        Camera.Target = Picture(32, 18);
        (Camera.Background, Camera.FieldOfView) = (new Color(0.45f, 0.55f, 0.6f), 30);
        Camera.Transform.Position = new Vector3(0.1f, 0.95f, 7.4f);
        Camera.Transform.Rotation = Quaternion.Euler(0, 180, 0);
    }

    public Camera Camera { get; private set; } = null!;

    /// <summary>
    /// Returns only once the model is loaded, so callers may touch its parts at once. What must be
    /// set before the model is created belongs in prepare.
    /// </summary>
    public ZModel Add(int modelId, Vector3 position = default, float turn = 0, Action<ZModel>? prepare = null)
    {
        var model = Begin(modelId, position, turn, prepare);
        Until(() => model.Loaded);
        return model;
    }

    /// <summary>A model that is still loading.</summary>
    public ZModel Begin(int modelId, Vector3 position = default, float turn = 0, Action<ZModel>? prepare = null) => ZModelManager.Instance.GenerateModel(modelId, preCreateFunc: created =>
    {
        // Place and turn are set first, so prepare may still replace them.
        created.SetAttrGoPosition(position);
        created.SetAttrGoRotation(Quaternion.Euler(0, turn, 0));
        prepare?.Invoke(created);
    })!;

    /// <summary>Stops a body in a moment of a clip, so that pictures do not hang on how long it took to load.</summary>
    public void Hold(ZModel model, string clip, float time)
    {
        // Needs a loaded model, since the body object is taken from its component.
        var body = ((ModelGoComp)model.ModelGoComp!).UGo!;
        // Otherwise the animator would write its own pose over the sampled one in the next frame.
        body.GetComponent<Animator>()!.Enabled = false;
        Load<AnimationClip>($"characters/{clip}").Sample(body, time);
    }

    /// <summary>A few more frames, as large as one looks at them.</summary>
    public RenderTexture Look()
    {
        // The camera has a tiny picture until now, which keeps the frames spent on loading cheap.
        // From here on it stays at the large size.
        Camera.Target = Picture(640, 360);
        for (var frame = 0; frame < 4; frame++)
            Step();
        return Camera.Target;
    }

    /// <summary>
    /// One loader step and one update of 0.1 seconds, so 60 steps give the managers 6 seconds.
    /// Tests use it to get somewhere quickly, and Pass where the timing of single frames matters.
    /// </summary>
    public void Step()
    {
        running.Step();
        Update(0.1f);
    }

    /// <summary>Frames as a player sees them.</summary>
    public void Pass(float seconds, Action? afterFrame = null)
    {
        // Frames of a sixtieth of a second, rounded to whole ones: 0.6 seconds are 36 frames, and
        // 4.1 seconds are 246. The action runs after each frame's updates and so sees their
        // results.
        for (var frame = 0; frame < (int)MathF.Round(seconds * 60); frame++)
        {
            EngineHost.Step(1 / 60f);
            running.Loader.Update(1 / 60f);
            Update(1 / 60f);
            afterFrame?.Invoke();
        }
    }

    /// <summary>
    /// The order counts: entities and models update first, then the ECS systems, which react to
    /// attributes set so far, then the second halves. Meshes and combined textures follow, and the
    /// late update of the models closes the frame.
    /// </summary>
    void Update(float dt)
    {
        ZModelLodManager.Instance.Update(dt);
        ZEntityMgr.Instance.Update(dt);
        ZModelManager.Instance.Update(dt);
        world.Update(dt);
        ZEntityMgr.Instance.PostUpdate(dt);
        ZModelManager.Instance.PostUpdate(dt);
        ZModelMeshMgr.Instance.Update(dt);
        ZModelCombineTexMgr.Instance.Update(dt);
        ZModelManager.Instance.LateUpdate(dt);
    }

    public T Load<T>(string address) where T : VeltObject => running.Finish(running.Loader.LoadAssetAsync<T>(address, ZCancelSource.NeverCancelToken))!;

    public void Finish(VeltTask task) => running.Finish(task);

    /// <summary>
    /// Steps before it asks, so at least one frame passes even if the condition already holds.
    /// </summary>
    public void Until(Func<bool> condition) => running.Until(() =>
    {
        Step();
        return condition();
    });

    /// <summary>
    /// Also runs after a Build that stopped halfway, so each call here has to cope with a manager
    /// that was not begun. Entities go before the models they own, and the ECS world goes last.
    /// </summary>
    public void Dispose()
    {
        ZEntityMgr.Instance.UnInit();
        ZModelManager.Instance.UnInit();
        ZModelStringPool.Instance.UnInit();
        ZModelMeshMgr.Instance.UnInit();
        ZModelCombineTexMgr.Instance.UnInit();
        ZAnimClipManager.Instance.UnInit();
        ZModelStringPool.Instance.UnInit();
        RenderPipelineAsset.Current = null;
        running?.Dispose();
        world.Dispose();
    }

    static RenderTexture Picture(int width, int height) => new(new RenderTextureDescriptor { Width = width, Height = height, Format = GraphicsFormat.R8G8B8A8_SRGB, DepthBits = 32 });

    static void LoadTables()
    {
        ZAllTable.InitTable<int, ModelTableBase>();
        ZAllTable.InitTable<int, ModelHumanTableBase>();
        ZAllTable.InitTable<int, ModelNpcTableBase>();
        ZAllTable.InitTable<int, ModelWpNpcTableBase>();
        ZAllTable.InitTable<int, ModelSpecialTableBase>();
        ZAllTable.InitTable<int, FashionTableBase>();
        ZAllTable.InitTable<int, FaceTableBase>();
        ZAllTable.InitTable<int, FaceStickerTableBase>();
        ZAllTable.InitTable<int, FacialLibraryTableBase>();
        ZAllTable.InitTable<int, MaterialPriorityTableBase>();
        ZAllTable.InitTable<int, ProfessionTableBase>();
        ZAllTable.InitTable<int, EquipTableBase>();
        ZAllTable.InitTable<int, EquipWeaponTableBase>();
        ZAllTable.InitTable<int, WeaponSkinTableBase>();
        ZAllTable.InitTable<int, BotAITableBase>();
        ZAllTable.InitTable<int, ColorGroupTableBase>();
    }

    /// <summary>
    /// Climbs from the folder of the test binaries to the one that holds the solution file. Without
    /// such a folder above, the climb ends in an exception from Path.Combine at the root.
    /// </summary>
    public static string PathOfContent(string path)
    {
        var at = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(at, "Vexor.slnx")))
            at = Path.GetDirectoryName(at)!;
        return Path.Combine(at, "content", path);
    }
}
