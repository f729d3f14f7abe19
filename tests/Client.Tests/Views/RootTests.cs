/*
 * Tests ZUiRoot through its static instance: the updaters, the canvas size, notch margins, layer
 * visibility and the sorting depth of views. As that instance is shared, the tests take their
 * changes back: updaters are unregistered, resolution, notch and hidden layers are reset, and
 * views placed in a layer are destroyed. Updater is a scripted widget whose delegate decides how
 * its turn ends.
 */
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;

namespace Client.Tests;

public sealed class RootTests(RunningGame game) : ViewStage(game)
{
    static ZUiRoot Root => ZUiRoot.Instance;

    [Fact]
    public void Widgets_may_start_end_and_fail_while_all_have_their_turn()
    {
        var turns = new List<string>();
        var late = new Updater("late", turns, () => true);
        var victim = new Updater("victim", turns, () => false);
        Updater[] all =
        [
            new("once", turns, () => true),
            new("fails", turns, () => throw new InvalidOperationException("on purpose")),
            new("changes", turns, () =>
            {
                // Registering and unregistering from inside a turn changes the set of updaters
                // while Update is going through it, which must neither throw nor skip the others.
                Root.RegisterUpdater(late);
                Root.UnregisterUpdater(victim);
                return false;
            }),
            victim,
        ];
        try
        {
            foreach (var updater in all)
                Root.RegisterUpdater(updater);
            Root.Update(0.02f);
            // In any order: whom another ended before his turn has none.
            Assert.Equal(["changes", "fails", "once"], turns.Except(["victim"]).Order());
            // IndexOf gives -1 when the victim had no turn. If it had one, that must have come
            // before "changes" ended it, so both orders pass.
            Assert.True(turns.IndexOf("victim") < turns.IndexOf("changes"));

            turns.Clear();
            Root.Update(0.02f);
            // "once" returned true and is gone, "late" has joined, and "fails" is still called
            // although it threw in the first round.
            Assert.Equal(["changes", "fails", "late"], turns.Order());
        }
        finally
        {
            // Some of these are no longer registered by now, so unregistering must put up with
            // that.
            foreach (var updater in all.Append(late))
                Root.UnregisterUpdater(updater);
        }
    }

    /// <summary>
    /// The ratio in these rows is the larger of 1920 / width and 1080 / height, and the canvas is
    /// the screen times that ratio. For 1600 x 1200 these are 1.2 and 0.9, so 1.2 is taken and the
    /// canvas becomes 1920 x 1440.
    /// </summary>
    [Theory]
    [InlineData(2400, 1080, 2400, 1080, 1)]
    [InlineData(1600, 1200, 1920, 1440, 1.2f)]
    [InlineData(3840, 2160, 1920, 1080, 0.5f)]
    public void The_canvas_keeps_the_design_on_every_screen(int width, int height, float canvasWidth, float canvasHeight, float ratio)
    {
        var (oldWidth, oldHeight) = (Screen.Width, Screen.Height);
        var changes = 0;
        var told = new ZEventHandler(() => changes++);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.UIResolutionChange, told);
        try
        {
            Screen.SetResolution(width, height, false);
            EngineHost.Step(0.02f);
            EngineHost.Step(0.02f);
            // Two frames have passed, yet the event may have come just once for one change of
            // resolution.
            Assert.Equal((new Vector2(canvasWidth, canvasHeight), ratio, 1), (Root.CurCanvasSize, Root.ScreenRatio, changes));
            Assert.Equal(new Vector2(canvasWidth, canvasHeight), Root.GetLayerTrans((int)EUiLayer.UILayerMain)!.Rect.Size);
        }
        finally
        {
            // The handler goes before the old resolution returns, and the step afterwards lets the
            // root take that size over before another test reads it.
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.UIResolutionChange, told);
            Screen.SetResolution(oldWidth, oldHeight, false);
            EngineHost.Step(0.02f);
        }
    }

    [Fact]
    public void A_notch_narrows_all_layers_but_that_of_the_platform()
    {
        Root.SetNotchHeight(90, ENotchOffsetDir.All);
        // A notch of 90 for all directions moves both sides inwards: the left by +90, the right by
        // -90.
        Assert.Equal((90f, -90f), (Root.GetLayerTrans((int)EUiLayer.UILayerMain)!.OffsetMin.X, Root.GetLayerTrans((int)EUiLayer.UILayerMain)!.OffsetMax.X));
        Assert.Equal(Vector2.Zero, Root.GetLayerTrans((int)EUiLayer.UILayerSDK)!.OffsetMin);
        Root.SetNotchHeight(0, ENotchOffsetDir.All);
        Assert.Equal(Vector2.Zero, Root.GetLayerTrans((int)EUiLayer.UILayerMain)!.OffsetMin);
    }

    /// <summary>Talks, cutscenes and interactions hide the same layers at the same time.</summary>
    [Fact]
    public void A_layer_shows_again_when_all_who_hid_it_agree()
    {
        const EUiLayer layer = EUiLayer.UILayerFunc;
        var info = Root.UILayerManager.GetLayerInfo(layer)!;
        Root.SetLayerIgnore(layer, true, EIgnoreMaskSource.ECutScene);
        Root.SetLayersIgnore(UILayerVisibilityRules.TalkHideUILayers, true, EIgnoreMaskSource.EUITalk);
        Root.SetLayerIgnore(layer, false, EIgnoreMaskSource.ECutScene);
        // The cutscene has let go, but the talk still hides the layer, so it stays off in all four
        // respects.
        Assert.Equal((false, false, 0f, false), (Root.GetLayerVisible((int)layer), info.Canvas.Enabled, info.CanvasGroup.Alpha, info.CanvasGroup.BlocksRaycasts));
        // This call takes a bit mask of sources, while SetLayerIgnore takes the source itself;
        // hence the shift.
        Root.ClearUIIgnoreBySource(1 << (int)EIgnoreMaskSource.EUITalk);
        Assert.Equal((true, true, 1f, true), (Root.GetLayerVisible((int)layer), info.Canvas.Enabled, info.CanvasGroup.Alpha, info.CanvasGroup.BlocksRaycasts));
    }

    [Fact]
    public void Views_sort_by_their_place_and_what_is_in_them_by_its_offset()
    {
        var layer = Root.GetLayerTrans((int)EUiLayer.UILayerFunc)!;
        // Parent of the new node is the layer itself, so the view becomes a sibling of "first" and
        // does not stand at place 0.
        var view = Add<ZUIDepth>(Add<RectTransform>(layer, "first").Parent!, "view");
        var inner = Add<ZUIDepth>(view.Transform, "inner", ("offsetDepth_", 5));
        var plain = Add<ZUIDepth>(inner.Transform, "plain");
        view.AddChildDepth(inner);
        inner.RegisterToParentDepthByTransfrom(view.Transform);
        plain.RegisterToParentDepthByTransfrom(inner.Transform);
        view.Transform.SetSiblingIndex(3);
        view.UpdateViewDepth((int)EUiLayer.UILayerFunc);

        // The index is read back and not assumed to be 3. At index 3 the view would sort at 630
        // and inner at 635; plain has no offset, takes 635 from inner and does not override the
        // sorting.
        var order = 600 + 10 * view.Transform.SiblingIndex;
        Assert.Equal((order, order + 5, order + 5), (view.Canvas!.SortingOrder, inner.Canvas!.SortingOrder, plain.Depth));
        Assert.False(plain.Canvas!.OverrideSorting);
        VeltObject.DestroyImmediate(layer.Find("first")!.Scenode);
        VeltObject.DestroyImmediate(view.Scenode);
    }

    [Fact]
    public void Each_view_lies_over_those_before_it_whoever_has_gone_since()
    {
        const int Layer = (int)EUiLayer.UILayerFunc;
        var views = new List<ZUIDepth>();
        for (var i = 0; i < 6; i++)
        {
            // Before the fifth view the three oldest go, so view 3 moves to the front while later
            // ones are added. An order computed from the new places alone could then fall to or
            // below the one view 3 already has.
            if (i == 4)
                for (var gone = 0; gone < 3; gone++)
                {
                    VeltObject.DestroyImmediate(views[0].Scenode);
                    views.RemoveAt(0);
                }
            views.Add(Add<ZUIDepth>(null, $"view {i}"));
            Root.SetLayerTrans(views[^1].Scenode, Layer);
        }
        var orders = views.Select(view => view.Canvas!.SortingOrder).ToList();
        // Equality with the distinct, sorted list means the orders rise strictly: a tie or a step
        // down would fail.
        Assert.Equal(orders.Distinct().Order(), orders);
        views.ForEach(view => VeltObject.DestroyImmediate(view.Scenode));
    }

    [Fact]
    public void Canvases_that_belong_to_a_view_follow_it_after_it_was_put_away()
    {
        var inner = Add<ZUIDepth>(null, "inner", ("offsetDepth_", 1));
        var view = Add<ZUIDepth>(null, "view", ("updateDepthComponentList_", new List<Component> { inner }));
        view.UnInit();
        view.Init();
        // The listed canvas must still follow after UnInit and Init: 40 plus its offset of 1 gives
        // 41.
        view.UpdateDepth(40);
        Assert.Equal(41, inner.Depth);
    }

    sealed class Updater(string name, List<string> turns, Func<bool> turn) : IWidgetUpdater
    {
        public bool UpdateWidget(float deltaTime)
        {
            // Noted before the delegate runs, so a turn that throws is counted too.
            turns.Add(name);
            return turn();
        }
    }
}
