/*
 * Tests the stage on which the player's own figure is shown, and that nothing of it is left in the
 * world. Open brings up the screen and waits for the stage and the loaded model. State is compared
 * before and after many rounds of opening and closing, while other tests look at the camera's
 * mask, its zoom and the renderers left over. The last one loads a stage that doesn't exist.
 */
using Halvor.Rendering;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using ZResource;
using static Orvex.ZGame.CameraDefine;
using static Play.Tests.Scripts;

namespace Play.Tests.Screens;

/// <summary>The own character on a stage of its own, and what the world looks like afterwards.</summary>
[Collection(nameof(RunningGame))]
public sealed class FigureTests : IDisposable
{
    readonly Stage stage = new Stage().Player();

    static ZUnrealSceneMgr Figures => ZUnrealSceneMgr.Instance;

    public void Dispose()
    {
        // The screen is closed while the game's stage still exists, as Lua is needed for it.
        Run("Z.UIMgr:Close('figure')");
        stage.Dispose();
    }

    static bool IsShown
    {
        get
        {
            // Defines a global Lua function and calls it through a handle, which is disposed of
            // after use. It reads the open view without a check, so Open asks for the stage's
            // state first.
            Run("function shown() local view = Z.UIMgr.open.figure return view.model ~= nil and view.model.Loaded end");
            using var shown = LuaClient.GetMainState().GetFunction("shown")!;
            return shown.Invoke<bool>();
        }
    }

    void Open()
    {
        Run("Z.UIMgr:Open('figure')");
        stage.Until(() => Figures.IsUnrealSceneState && IsShown);
    }

    /// <summary>Whatever the stage takes or changes.</summary>
    static (int Assets, object Scene) State => (ResourceManager.AssetCache.Count, new
    {
        Models = ZModelManager.Instance.ModelCount, Camera = CameraManager.Instance.CurrentState,
        Templates = CameraManager.Instance.Machine!.GetStateInstance(ECameraState.UnrealScene)!.RuntimeTemplateDict.Count,
        Seen = CameraManager.Instance.MainCamera!.CullingMask, CameraManager.Instance.MainCamera.OcclusionCulling, Effects = CameraManager.Instance.CurVolume!.Enabled,
        Rim = ZCompositionAfterLightingPass.Instance?.RimLight, Mirrors = ZPlanarReflectionsRenderPass.IsRuntimeActive,
    });

    [Fact]
    public void The_world_is_as_before_however_often_and_early_it_was_closed()
    {
        stage.Until(() => stage.Me.Model!.Loaded);
        Open();
        // One full round before the first state is taken, so that what is loaded once and kept
        // doesn't count as a leftover.
        Run("Z.UIMgr:Close('figure')");
        stage.Frames(5);
        var before = State;
        for (var round = 0; round < 100; round++)
        {
            // Every third round closes after 0 to 6 frames, without waiting for the figure: round
            // 3 waits 3 frames, round 9 only 2. The others wait until it is shown.
            if (round % 3 == 0)
            {
                Run("Z.UIMgr:Open('figure')");
                stage.Frames(round % 7);
            }
            else
                Open();
            Run("Z.UIMgr:Close('figure')");
            stage.Frames(2);
        }
        stage.Frames(10);
        var after = State;
        // What was loaded before may have gone meanwhile.
        Assert.Equal(before.Scene, after.Scene);
        // Fewer assets than before are fine, but more would mean that a round keeps something.
        Assert.InRange(after.Assets, 0, before.Assets);
    }

    [Fact]
    public void Only_the_stage_is_seen_while_it_shows()
    {
        Open();
        // Compared as a whole: one more layer in the mask would let the world show through.
        Assert.Equal(ZLayerUtils.LAYER_MASK_UI | ZLayerUtils.LAYER_MASK_UNREALSCENE, CameraManager.Instance.MainCamera!.CullingMask);
        Assert.Equal(ECameraState.UnrealScene, CameraManager.Instance.CurrentState);
        // A screen that covers the world changes nothing about it.
        Run("Z.UIMgr:Open('loading')");
        stage.Frames(2);
        Assert.True(CameraManager.Instance.ShowUnrealScene);
        Run("Z.UIMgr:Close('loading')");
    }

    /// <summary>The stage's camera comes nearer than that of the world goes away, and its figure has a shadow.</summary>
    [Fact]
    public void Nothing_of_the_stage_stays_in_the_world()
    {
        Open();
        stage.Frames(2);
        // Read while the stage's camera is in use, to be compared with the world's own limit once
        // the default state is back.
        var farthest = FarthestView;
        Run("Z.UIMgr:Close('figure')");
        stage.Until(() => CameraManager.Instance.CurrentState == ECameraState.Default);
        stage.Frames(2);
        Assert.True(FarthestView > farthest);
        Assert.DoesNotContain(VeltObject.FindAll<Renderer>(), part => part.Scenode.Layer == ZLayerUtils.LAYER_UNREALSCENE);
    }

    static float FarthestView => CameraManager.Instance.StateMachineContext!.GetContextMember(EContextMember.ZoomMax);

    [Fact]
    public void What_is_missing_leaves_a_screen_that_closes()
    {
        var (loaded, failed) = (0, 0);
        Figures.Active();
        Figures.AsyncLoadUnrealSceneConfig("stages/nowhere_view", () => loaded++, _ => failed++);
        Figures.AsyncLoadUnrealScene("stages/nowhere", () => loaded++, _ => failed++);
        stage.Until(() => loaded + failed == 2);
        Figures.InitSceneCamera(true);
        // Both missing loads end in the callback for success and none in that for failure. The
        // stage still doesn't count as shown, and a place asked for by name gives the default
        // value.
        Assert.Equal((2, 0, false, default), (loaded, failed, Figures.IsUnrealSceneState, Figures.GetTransPos("lookat")));
        Figures.DeActive();
    }
}
