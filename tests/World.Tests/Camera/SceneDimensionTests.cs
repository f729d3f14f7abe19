/*
 * Checks the change between two versions of a scene, each with a root and a light root. The
 * constructor builds the roots in a running yard and starts the scene; the tests then change the
 * layer through the player's attribute, the manager or the scene itself. State sums up positions
 * and visibility in one line of text. For scenes that belong to one version alone, Step also
 * drives the resource loader, and Finish and Wait.Until repeat it until the awaited thing has
 * happened.
 */
using Data.Tests;
using Halvor.Rendering;
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using ZResource;
using Zproto;

namespace World.Tests.Cameras;

/// <summary>A scene in two versions, side by side.</summary>
public sealed class SceneDimensionTests : IDisposable
{
    const int FramesPerSecond = 60;
    /// <summary>
    /// The roots are 400 apart; a change shifts both by that much.
    /// </summary>
    const float Place = 100, Aside = 500;

    readonly CameraYard yard = new();
    readonly SceneDimensionMono scene = new Scenode("versions").AddComponent<SceneDimensionMono>();

    public SceneDimensionTests()
    {
        scene.LayerList = [Root(Place), Root(Aside)];
        scene.LightRootList = [Root(0), Root(0)];
        // The start is not awaited; the frames that follow let it go on.
        scene.InitSceneDimension().Forget();
        yard.Go(0.2f, FramesPerSecond);

        static Transform Root(float x)
        {
            var root = new Scenode("version").Transform;
            root.Position = new(x, 0, 0);
            return root;
        }
    }

    public void Dispose()
    {
        foreach (var root in (Transform[])[.. scene.LayerList, .. scene.LightRootList!, scene.Transform])
            VeltObject.Destroy(root.Scenode);
        EngineHost.Step(0);
        yard.Dispose();
    }

    /// <summary>Where the versions are, and which of them and of their lights are there.</summary>
    string State => string.Join(' ', scene.LayerList.Zip(scene.LightRootList,
        (root, light) => $"{root.Position.X}{(root.Scenode.ActiveSelf ? "+" : "-")}{(light!.Scenode.ActiveSelf ? "+" : "-")}"));

    [Fact]
    public void The_player_s_version_comes_to_the_place_of_the_first_while_the_picture_splits()
    {
        Assert.Equal("100++ 500--", State);
        var heard = new List<int>();
        ZWorld.Instance.RegWorldEvent(EEventLocalType.SceneDimensionLayerBeginChange, new ZEventHandler(() => heard.Add(-1)));
        ZWorld.Instance.RegWorldEvent(EEventLocalType.SceneDimensionLayerChanged, new ZEventHandler<int>(heard.Add));
        Assert.True(CameraYard.Camera.CurVolume!.Profile!.TryGet<ZRgbSplitGlitchVolume>(out var split));

        yard.Player.SetAttr(EAttrType.AttrLayer, 1);
        yard.Go(0.2f, FramesPerSecond);
        // Both roots have moved by -400: the first from 100 to -300, the second from 500 to 100.
        // This is done while the split is still seen and the change still runs.
        Assert.Equal(("-300-- 100++", true, true), (State, split.Active, SceneDimensionMgr.Instance.IsInChange));
        Assert.InRange(split.Distance.Value, 0.3f, 0.7f);
        yard.Go(1, FramesPerSecond);
        Assert.Equal(("-300-- 100++", false, false), (State, split.Active, SceneDimensionMgr.Instance.IsInChange));

        // The player hears of the next version after the change: only orders from elsewhere come in between.
        yard.Player.SetAttr(EAttrType.AttrLayer, 0);
        yard.Go(0.1f, FramesPerSecond);
        // This order and the next come before the change under way has ended, so each of them
        // overtakes the one before.
        SceneDimensionMgr.Instance.SetDimensionSceneEffect(1);
        yard.Go(0.1f, FramesPerSecond);
        SceneDimensionMgr.Instance.SetDimensionSceneEffect(0);
        yard.Go(1, FramesPerSecond);
        Assert.Equal(("100++ 500--", false, false), (State, split.Active, SceneDimensionMgr.Instance.IsInChange));
        // -1 stands for a beginning and any other number for the layer reached. The first change
        // gives -1, 1; the three that overtake each other give three beginnings but a single end,
        // at layer 0.
        Assert.Equal([-1, 1, -1, -1, -1, 0], heard);
    }

    [Fact]
    public void What_belongs_to_one_version_alone_comes_and_goes_with_it()
    {
        // Scenes of the game under other names. At first the first version has none.
        var (first, second, main) = (new ZResAddress("versions_occ0"), new ZResAddress("versions_occ1"), SceneManager.ActiveScene);
        // The entry leads the version's address to a scene that exists, and IsThere looks for that
        // same scene.
        ResourceManager.ConfilictAddressHashes.Add(second.Hash128, ResourceManager.GetAddressRealHash("scenes/empty"));
        scene.SetSceneFile("versions");
        var errors = LoggedErrors.During(() =>
        {
            foreach (var (layer, isThere) in (ReadOnlySpan<(int, bool)>)[(1, true), (0, false), (1, true)])
            {
                Finish(scene.ChangeLayer(layer));
                // The change may be finished before the scene has come or gone, so this waits for
                // it separately.
                Wait.Until(() => IsThere() == isThere, Step);
                // The added scene must not become the active one.
                Assert.Equal(main, SceneManager.ActiveScene);
            }
            // Who turns back on the way still has it.
            ResourceManager.ConfilictAddressHashes.Add(first.Hash128, ResourceManager.GetAddressRealHash("scenes/menu"));
            // This change is left unawaited and the next starts with no frame between; the scene
            // of version 1 must be loaded after every frame on the way.
            scene.ChangeLayer(0).Forget();
            Finish(scene.ChangeLayer(1), () => Assert.True(IsThere()));
            Step();
            Assert.True(IsThere());
        });
        Assert.Empty(errors);
    }

    [Fact]
    public void Who_changes_while_the_scene_still_comes_gets_what_belongs_to_his_version()
    {
        ResourceManager.ConfilictAddressHashes.Add(new ZResAddress("versions_occ1").Hash128, ResourceManager.GetAddressRealHash("scenes/empty"));
        // The layer is set before the scene's file is known and before it is initialised, so the
        // start itself has to pick the right version.
        yard.Player.SetAttr(EAttrType.AttrLayer, 1);
        Step();
        scene.SetSceneFile("versions");
        scene.InitSceneDimension().Forget();
        Wait.Until(() => IsThere() && !SceneDimensionMgr.Instance.IsInChange, Step);
    }

    /// <summary>
    /// The extra action runs after each step, which lets a test check every frame of the change and
    /// not just its end.
    /// </summary>
    void Finish(VeltTask change, Action? afterFrame = null) => Wait.Until(() => change.Status != VeltTaskStatus.Pending, () =>
    {
        Step();
        afterFrame?.Invoke();
    });

    static bool IsThere() => SceneManager.GetSceneByName($"{ResourceManager.GetAddressRealHash("scenes/empty")}").IsLoaded;

    /// <summary>
    /// Loading moves on only as the loader is updated, so that is done after the frame.
    /// </summary>
    void Step() => yard.Go(1f / FramesPerSecond, FramesPerSecond, afterFrame: () => ZResLoader.Instance.Update(1f / FramesPerSecond));
}
