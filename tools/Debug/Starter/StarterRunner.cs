/*
 * Starts the managers in an ordinary scene and puts one character on the ground under this object.
 * Awake removes an editor scope and launches init, which goes on over many frames: container,
 * synchronous Init, resources, quality, Lua, queued loading, the remaining managers, the
 * character, then the scripts' first screen and OnStart. Later steps use what earlier ones made
 * ready, so their order matters. OnGui stays idle until addCharacter has stored entity_; its
 * buttons then move the character to its model's place or back to the start.
 */
using DAraz.Interface;
using Halvor.Rendering;
using Orvex.Core;
using Orvex.Hud;
using Orvex.Launch;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZAnim;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Orvex.ZInput;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI.Immediate;
using ZPhysx;
using ZPhysx.Velt;
using ZResource;
using Zproto;

namespace Orvex.Development;

/// <summary>Brings up a part of the game in whatever scene it stands, with one character and no server.</summary>
public sealed partial class StarterRunner : GuiBehaviour
{
    const string EditorScope = "EditorGameLifetimeScope";
    const float AboveGround = 0.01f, LookUp = 2, LookDown = 200, Gravity = -25;

    /// <summary>
    /// Passes zoom input on as the camera's wheel event, with the same number; init subscribes it
    /// once the character is there.
    /// </summary>
    readonly ZEventHandler<float> camZoomEvent_ = new(static delta => ZWorld.Instance.FireWorldEvent(EEventLocalType.CameraMouseWheel, delta));
    readonly ZEventHandler<Vector2> camRotationEvent_ = new(static way => ZWorld.Instance.FireWorldEvent(EEventLocalType.CameraViewRot, way));
    bool init_;
    Vector3 originalPos_;
    Quaternion originalRot_;
    ZEntity? entity_;
    TerrainInfoLoader? terrainLoader_;

    /// <summary>Shows buttons that take the character's place over, or back.</summary>
    public bool SyncPosition;

    /// <summary>What <see cref="hideVegetations"/> takes for plants.</summary>
    public ZVegetationFilter? VegetationFilter;

    /// <summary>Runs when all is there.</summary>
    public static event Func<Task>? OnStart;

    /// <summary>A floor to walk on.</summary>
    public static void OpenScene()
    {
        GameContext.Setup();
        var floor = Shapes.Make(ShapeKind.Cube);
        (floor.Name, floor.Transform.LocalScale, floor.Transform.Position) = ("floor", new(60, 1, 60), new(0, -0.5f, 0));
        var look = new MaterialPropertyBlock();
        look.SetColor("_Color", new(0.35f, 0.4f, 0.35f));
        floor.GetComponent<MeshRenderer>()!.SetPropertyBlock(look);
        floor.AddComponent<BoxColliderProxy>();
        DevelopmentScene.AddLight();
        // Only subscribed here. init calls it near its end, when CameraManager has been
        // initialized and can change its state.
        OnStart += static async () =>
        {
            await ZRenderPipelineAsset.Use();
            CameraManager.Instance.ForceToTransit(CameraDefine.ECameraState.Default);
        };
        // The node gets its place before the runner is added, since addCharacter looks for ground
        // from there: with the floor's top at 0, the character starts at (1, 0.01, 1).
        var starter = new Scenode("starter");
        starter.Transform.Position = new(1, 0, 1);
        starter.AddComponent<StarterRunner>().SyncPosition = true;
    }

    protected override void Awake()
    {
        // Removed at once and not later in the frame, because init builds a scope of its own right
        // after.
        if (SceneManager.ActiveScene.Roots.FirstOrDefault(root => root.Name == EditorScope) is { } old)
            DestroyImmediate(old);
        GameContext.StarterRun = true;
        init().Forget();
    }

    async VeltTask init()
    {
        GameData.Provide(Scenode);
        register();
        Screen.SetResolution(Screen.Width, Screen.Height, true);
        DIScopeManager.Instance.InitGameLifetimeScope(Transform, scope => scope.AddTiderunConfigure((builder, options) =>
        {
            foreach (var install in diInstallers_)
                install(builder, options);
            Zservice.ServiceRegister.RegisterAll(builder, options);
        }));
        // The callbacks of the build above fill this list, so it is complete only now.
        foreach (var initialize in initList)
            initialize();
        DisableTransformAttach(true);
        await ZResLoader.Instance.InitAsync();
        await QualityGradeSetting.Init();
        await initLua();
        foreach (var initialize in asyncInitList)
            await initialize();
        // These were registered without loading, so asyncInitList does not hold them. One that
        // stood in both places would run its InitAsync twice.
        foreach (var manager in (IInitAsync[])[ZUiRoot.Instance, HudMgr.Instance, ZAnimClipManager.Instance, ZCampMgr.Instance, CameraManager.Instance, ZParkourDataMgr.Instance, ZInputManager.Instance, ZModelStringPool.Instance])
            await manager.InitAsync();
        // Attaching is let back on while the character is made, then switched off again for the
        // scripts and OnStart.
        DisableTransformAttach(false);
        await addCharacter();

        ZWorld.Instance.RegWorldEvent(EEventLocalType.InputZoom, camZoomEvent_);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.InputRotation, camRotationEvent_);
        DisableTransformAttach(true);
        // Scripts open their first screen, and want all managers for it.
        LuaClient.Instance?.LateInit();
        CallLuaBridge.SendEvent("ON_SHOW_MAINUI");
        TerrainVTPass.Instance?.RefreshAll();
        if (OnStart is { } handlers)
            await handlers();
        init_ = true;
        DisableTransformAttach(false);
    }

    async VeltTask addCharacter()
    {
        var character = ZEntityCreator.CreateEntity(1, EEntityType.EntChar, true) ?? throw new InvalidOperationException("There is no character.");
        var place = Transform.Position;
        // Not awaited, so the character does not wait for the terrain's data.
        loadTerrain().Forget();
        originalRot_ = Transform.Rotation;
        Transform.Rotation = Quaternion.Identity;
        var mask = ZLayerUtils.LAYER_MASK_DEFAULT | ZLayerUtils.LAYER_MASK_BLOCK | ZLayerUtils.LAYER_MASK_WATER | ZLayerUtils.LAYER_MASK_AIRWALL;
        // The ray starts 2 above the object and ends 198 below it, so ground a little higher than
        // the object is found too. From y = 10 it covers 12 down to -188, and a hit at 9.5 gives
        // 9.51. Without a hit the object's own position is used.
        if (PhysxExt.Raycast(null, place + Vector3.Up * LookUp, -Vector3.Up, mask, LookDown, out var hit))
            place = hit.Point + Vector3.Up * AboveGround;
        // Position and target get the same value, so the character has nowhere to go when it
        // appears.
        using (var writer = character.PureComponents.Write<AttrPosComponent>(WriteNotify.Delay))
            writer.Value.Value = place;
        using (var writer = character.PureComponents.Write<AttrTargetPosComponent>(WriteNotify.Delay))
            writer.Value.Value = place;
        character.SetAttrScale(1, WriteNotify.Delay);
        character.SetAttr(EAttrType.AttrJumpExCount, 4);
        character.SetAttr(EAttrType.AttrCanFlow, 1);
        character.SetAttr(EAttrType.AttrCanGlide, 1);
        character.SetAttr(EAttrType.AttrRushCD, 2f);
        character.SetAttr(EAttrType.AttrRushCountClearInterval, 0.5f);
        character.SetAttr(EAttrType.AttrRushMaxCount, 3);
        character.SetGravity(Gravity);
        (originalPos_, entity_) = (place, character);
        ZEntityMgr.Instance.AddEntity(character, EAppearType.EAppearNull, true);
        // Looks again each frame, without a time limit; init goes no further until the model is
        // loaded.
        while (character.Model is not { Loaded: true })
            await VeltTask.NextFrame(FramePhase.Update);
    }

    async VeltTask loadTerrain()
    {
        // Gives back the loader of an earlier call, so that this object holds one at most.
        TerrainInfoLoader.Return(ref terrainLoader_);
        terrainLoader_ = TerrainInfoLoader.Rent();
        await terrainLoader_.LoadTerrainInfo(TerrainHelper.GetTerrainInfoAddrPath(SceneManager.ActiveScene.Name));
    }

    public void UnloadTerrain() => TerrainInfoLoader.Return(ref terrainLoader_);

    /// <summary>The plants of the scene make room for those that are drawn in great numbers.</summary>
    public void hideVegetations()
    {
        // Without a filter the comparison is false and nothing is hidden. Where the parent has a
        // LodGroup the whole parent is switched off, so its other levels of detail go too;
        // otherwise just the renderer's own node.
        foreach (var renderer in FindAll<MeshRenderer>())
            if (VegetationFilter?.IsValidVegetation(renderer) == true)
                (renderer.Transform.Parent is { } parent && parent.GetComponent<LodGroup>() ? parent.Scenode : renderer.Scenode).SetActive(false);
    }

    /// <summary>As in the game: scripts live on this object from then on.</summary>
    async VeltTask initLua()
    {
        await Module.LuaManager.Instance.InitAsync();
        ZUiLuaBind.Register(LuaClient.GetMainState());
    }

    static void DisableTransformAttach(bool on) => PhysxContext.GetManager<ScenodePhysxManager>()!.DisableTransformAttach = on;

    protected override void OnGui(Gui gui)
    {
        if (!SyncPosition || entity_ is not { } character)
            return;
        // entity_ is set before the model has loaded, so a press does nothing until there is a
        // model object to read from.
        if (gui.Button(new Rect(10, 10, 100, 100), "同步位置") && character.Model?.ModelGoComp is { } body)
            Place(character, body.Position, body.Rotation);
        if (!gui.Button(new Rect(10, 120, 100, 100), "重置位置"))
            return;
        Place(character, originalPos_, originalRot_);
        character.SetAttrPos(originalPos_, WriteNotify.Delay);
    }

    /// <summary>
    /// Sets the virtual position, its target and the model's object together, so that none of them
    /// keeps the old place.
    /// </summary>
    static void Place(ZEntity character, Vector3 position, Quaternion rotation)
    {
        character.SetLocalAttrVirtualPos(position);
        character.SetLocalAttrVirtualTargetPos(position);
        character.SetAttrGoPosition(position);
        character.SetLocalAttrVirtualRot(rotation);
        character.SetAttrGoRotation(rotation);
    }
}
