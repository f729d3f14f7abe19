/*
 * Checks the stage of ZUnrealSceneMgr, here Figures, and the components that scripts use on it or
 * on the world's canvas. Open brings the stage up in the order it needs: activate, load the
 * configuration, load the scene, set up the camera. Loads answer by callback, so a test lets the
 * callback set a local and steps frames until it has changed. Figures is a singleton that outlives
 * a test, so disposal takes it down before the game stage goes.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex;
using Orvex.Utility;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;

namespace Play.Tests.Screens;

/// <summary>Things on a stage that scripts bring, change and move, and those that keep to a screen.</summary>
[Collection(nameof(RunningGame))]
public sealed class StageObjectTests : IDisposable
{
    /// <summary>
    /// Used both to attach an effect and to find it again in Glowing.
    /// </summary>
    const string Hand = "ap_r_weapon01_point";

    readonly Stage stage = new Stage().Player();

    static ZUnrealSceneMgr Figures => ZUnrealSceneMgr.Instance;

    public void Dispose()
    {
        // Also reached by tests that never opened the stage or have left it already, so leaving
        // twice must do no harm.
        Figures.DeActive();
        stage.Dispose();
    }

    void Open()
    {
        var isThere = false;
        Figures.Active();
        // The scene is asked for only in the callback of its configuration, and isThere is set
        // when both are loaded.
        Figures.AsyncLoadUnrealSceneConfig("stages/room_view", () => Figures.AsyncLoadUnrealScene("stages/room", () => isThere = true));
        stage.Until(() => isThere);
        Figures.InitSceneCamera(true);
        stage.Frames(3);
    }

    [Fact]
    public void A_thing_leaves_the_stage_as_it_came()
    {
        Open();
        Scenode? crate = null;
        Figures.AsyncLoadUnrealSceneTmplet("samples/crate", null, Vector3.Up, ZCancelSource.NeverCancelToken, loaded => crate = loaded);
        stage.Until(() => crate is not null);
        // The place given counts from the origin of the stage, not of the world, and the crate is
        // moved to the layer of the stage.
        Assert.Equal((Figures.INIT_SCENE_POS + Vector3.Up, ZLayerUtils.LAYER_UNREALSCENE), (crate!.Transform.Position, crate.Layer));
        var (renderer, isPainted, values) = (crate.GetComponentInChildren<Renderer>()!, false, new MaterialPropertyBlock());
        Figures.ChangeLoadTmpletTexture(crate, 0, "_MainTex", "effect/ring", ZCancelSource.NeverCancelToken, () => isPainted = true);
        stage.Until(() => isPainted);
        // The texture goes into the renderer's property block, so the shared material stays as it
        // was for others who use it.
        renderer.GetPropertyBlock(values, 0);
        Assert.NotNull(values.GetTexture(Shader.PropertyId("_MainTex")));
        // Kept because blackening may put another material on the renderer; leaving the stage must
        // bring this very one back.
        var material = renderer.SharedMaterial;
        Figures.SetNodeRenderColorByName(crate.Name, true);
        Assert.Equal(Color.Black, renderer.SharedMaterial!.GetColor(Shader.PropertyId("_MainColor")));
        Figures.DeActive();
        renderer.GetPropertyBlock(values, 0);
        // Leaving undoes both changes: the block is empty and the first material is back.
        Assert.Equal((true, material), (values.IsEmpty, renderer.SharedMaterial));
        // Nobody has the stage any more: what comes late goes back.
        var late = crate;
        Figures.AsyncLoadUnrealSceneTmplet("samples/crate", null, default, ZCancelSource.NeverCancelToken, loaded => late = loaded);
        // It began as the crate, so only a callback that hands over null can end the wait.
        stage.Until(() => late is null);
    }

    [Fact]
    public void The_next_scene_of_a_screen_has_a_sky_too()
    {
        Open();
        // Opened again without leaving first, so the second scene takes the place of the first.
        Open();
        var sky = Figures.GetTransByName("view")!.Scenode.GetComponent<Renderer>()!;
        var own = sky.SharedMaterial!.GetTexture(Shader.PropertyId("_MainTex"));
        // What comes too late for the last one is not painted on this one.
        var isThere = false;
        // Asked for while the old scene is there, and the next one is loaded at once: the picture
        // belongs to the scene that goes.
        Figures.AsyncSetBackGround("effect/ground_crack");
        Figures.AsyncLoadUnrealScene("stages/room", () => isThere = true);
        stage.Until(() => isThere);
        Figures.InitSceneCamera(true);
        // Time enough for the late picture to arrive and do damage, if it could.
        stage.Frames(20);
        Assert.Same(own, sky.SharedMaterial!.GetTexture(Shader.PropertyId("_MainTex")));
        Figures.AsyncSetBackGround("effect/ring");
        // The same call does paint when no scene change comes between, so the check above isn't
        // met by a sky that never changes.
        stage.Until(() => sky.SharedMaterial!.GetTexture(Shader.PropertyId("_MainTex"))!.Name.EndsWith("ring", StringComparison.Ordinal));
    }

    [Fact]
    public void What_hangs_beside_a_panel_goes_with_it()
    {
        LuaClient.GetMainState().Run("Z.UIMgr:Open('figure')", "@test");
        Scenode? lantern = null, panel = null;
        // The view and its stage come over several frames, so both nodes are looked up again at
        // each step until they are found.
        stage.Until(() => Figures.IsUnrealSceneState && (lantern = Named<ZUnrealSceneGoAttrCtrl>()) is not null && (panel = Named<ZUnrealSceneGoUpdater>()) is not null);
        stage.Frames(20);
        Assert.InRange(Apart(), 0, 2);
        var before = lantern!.Transform.Position;
        // Only the panel is moved; the lantern has to follow within two frames.
        panel!.Transform.LocalPosition += new Vector3(-200, 0, 0);
        stage.Frames(2);
        Assert.InRange(Apart(), 0, 2);
        // Being close together isn't enough: this shows that the lantern itself has moved.
        Assert.True(Vector3.Distance(before, lantern.Transform.Position) > 0.1f);
        LuaClient.GetMainState().Run("Z.UIMgr:Close('figure')", "@test");

        static Scenode? Named<T>() where T : Component => VeltObject.FindFirst<T>()?.Scenode;

        // The two are seen by different cameras, so they are compared in screen pixels; Vector2
        // drops the depth.
        float Apart() => Vector2.Distance(CameraManager.Instance.MainCamera!.WorldToScreen(lantern!.Transform.Position), ZUiRoot.Instance.UICam!.WorldToScreen(panel!.Transform.Position));
    }

    [Fact]
    public void Clothes_glow_on_the_stage_too_until_it_is_left()
    {
        var me = stage.Me.Model!;
        stage.Until(() => me.Loaded);
        Wear(me, new FreeMountData { ModelPath = "effect/sword_trail", MountPointName = Hand });
        stage.Until(() => Glowing(me) == 1);
        Open();
        ZModel? shown = null;
        // The stage shows a figure of its own, so it is dressed separately from the model in the
        // world.
        Figures.GetCachePlayerModel(onLoaded: model => shown = model);
        stage.Until(() => shown != null);
        Wear(shown!, new FreeMountData { ModelPath = "effect/sword_trail", MountPointName = Hand });
        stage.Until(() => Glowing(shown!) == 1);
        Figures.DeActive();
        stage.Until(() => Glowing(shown!) == 0);
        // Leaving the stage takes the glow from its figure only.
        Assert.Equal(1, Glowing(me));
        // Without effects an empty list is set, which takes off what was worn.
        Wear(me);
        stage.Until(() => Glowing(me) == 0);

        static void Wear(ZModel model, params FreeMountData[] effects)
        {
            var worn = ZList<FreeMountData>.Rent();
            foreach (var effect in effects)
                worn.Add(effect);
            model.SetAttr(EAttrModelType.EModelFashionEffect, worn);
            // The list goes back to the pool right after SetAttr, so the model must not need it
            // any longer by then.
            ZList.Return(ref worn!);
        }

        // Counts only effects bound to this hand and this model, so the figure and the player
        // don't count for each other.
        static int Glowing(ZModel model) => ZEffectManager.Instance.EffectDict!.Values.Count(effect => effect.Context is { BindTrans: Hand } context && context.TargetModel == model);
    }

    [Fact]
    public void What_hangs_on_the_canvas_of_the_world_stays_before_the_camera()
    {
        var sign = new Scenode("sign", typeof(RectTransform));
        (sign.Transform.Position, sign.Transform.LocalScale) = (Vector3.One, Vector3.One * 5);
        ZWorldUIMgr.Instance.SetCanvasRoot(sign.Transform);
        stage.Frames(5);
        var camera = CameraManager.Instance.MainCamera!;
        Assert.Equal((Vector3.One, ZLayerUtils.LAYER_UNREALSCENE, camera), (sign.Transform.LocalScale, sign.Layer, sign.Transform.Parent!.Scenode.GetComponent<Canvas>()!.WorldCamera));
        // Its own place of (1, 1, 1) is given up: it hangs 20 units straight ahead of the camera.
        // The scale of 5 has gone back to 1 too.
        Assert.InRange(Vector3.Distance(camera.Transform.Position + camera.Transform.Forward * 20, sign.Transform.Position), 0, 0.1f);
        VeltObject.Destroy(sign);
    }

    [Fact]
    public void Prizes_and_models_to_choose_from_do_as_scripts_say()
    {
        var (prize, isOpen) = (new Scenode("prize").AddComponent<ZUnrealSceneGashaModel>(), false);
        prize.Scenode.SetActive(true);
        // It has nothing to play: whoever waits goes on.
        prize.PlayOpenAnim(1, () => isOpen = true);
        // No frame runs in between, so the callback must come within the call, and the prize is
        // hidden by then.
        Assert.Equal((true, false), (isOpen, prize.Scenode.ActiveSelf));

        var (book, shown, values) = (new Scenode("book").AddComponent<ZUnrealMapBookModel>(), new Scenode("shown").AddComponent<MeshRenderer>(), new MaterialPropertyBlock());
        book.showModelGo_ = [shown.Scenode];
        book.SetModelGray(0, true);
        book.SetModelSelect(0, true);
        // There is one model, so 1 is past the end: nothing may be thrown, and model 0 keeps its
        // outline.
        book.SetModelSelect(1, true);
        shown.GetPropertyBlock(values);
        Assert.Equal((0, 1), (values.GetFloat(Shader.PropertyId("_Saturation")), values.GetFloat(Shader.PropertyId("_UseOutLine"))));

        var picture = shown.Scenode.AddComponent<ZUnrealSceneEffectCtrl>();
        (picture.changeNode, picture.textures) = ([shown.Scenode], [null, Texture2D.White]);
        // The first texture is null: setting it must pass quietly, and the next call must still
        // paint the white one.
        picture.ChangeMatTex(0, "_MainTex", 0);
        picture.ChangeMatTex(0, "_MainTex", 1);
        shown.GetPropertyBlock(values);
        Assert.Same(Texture2D.White, values.GetTexture(Shader.PropertyId("_MainTex")));

        var line = new Scenode("line").AddComponent<LineRenderer>();
        // One point for each end of the link.
        line.PositionCount = 2;
        var link = line.Scenode.AddComponent<ZUnrealModelLinkLine>();
        (link.StartObj, link.EndObj) = (book.Scenode, shown.Scenode);
        shown.Transform.Position = Vector3.Right;
        link.LinkLineGo();
        Assert.Equal((Vector3.Zero, Vector3.Right), (line.GetPosition(0), line.GetPosition(1)));

        // It turns further than once round.
        book.SetTransRotAnim(new(0, 450, 0), 1);
        stage.Pass(1.1f);
        // The turn takes one second and 1.1 have passed, so it is over: 450 - 360 = 90.
        Assert.Equal(90, book.Transform.EulerAngles.Y, 0.1f);
        foreach (var node in (Scenode[])[prize.Scenode, book.Scenode, shown.Scenode, line.Scenode])
            VeltObject.Destroy(node);
    }
}
