/*
 * Checks what a view relies on: effects that are sorted, hidden and resumed with their panel,
 * pictures of the screen shared by key, and a model held by several components of one panel. Nodes
 * hang under view, a canvas made anew for a test and destroyed before the stage. The manager of
 * the pictures is a singleton, so its test clears it at both ends. Some checks follow a call with
 * no frame between, which means that the effect has to be immediate.
 */
using System.Reflection;
using Halvor.Rendering;
using Orvex.Utility;
using Orvex.ZUi;
using VeltEngine;

namespace Play.Tests.Screens;

/// <summary>Effects between the parts of views, and blurred pictures behind them.</summary>
[Collection(nameof(RunningGame))]
public sealed class ViewEffectTests : IDisposable
{
    readonly Stage stage = new Stage();
    readonly Scenode view = new("view", typeof(RectTransform), typeof(Canvas), typeof(CanvasGroup), typeof(ZUIDepth));

    public void Dispose()
    {
        VeltObject.DestroyImmediate(view);
        stage.Dispose();
    }

    [Fact]
    public void An_effect_lies_between_panels_fades_with_them_and_comes_back_in_phase()
    {
        var depth = view.GetComponent<ZUIDepth>()!;
        depth.Init();
        depth.UpdateDepth(20);
        var node = new Scenode("effect", typeof(RectTransform));
        // Kept inactive until the fields are set, so the effect finds its depth and offset when it
        // wakes.
        node.SetActive(false);
        node.Transform.SetParent(view.Transform, false);
        var effect = node.AddComponent<ZUIEffect>();
        Set(effect, "parentUIDepth_", depth);
        Set(effect, "orderOffset_", 3);
        node.SetActive(true);
        effect.CreatEFFGO("ui/effects/ready", default, visibale: false);
        stage.Until(() => effect.HasActiveEffectGo);
        // Hidden ones lie right too, and again after another one.
        var shown = Shown();
        Assert.False(shown.ActiveSelf);
        // The panel's depth and the effect's offset: 20 + 3.
        AssertOrder(23);
        effect.ReleseEffGo();
        effect.CreatEFFGO("ui/effects/ready", default);
        stage.Until(() => effect.HasActiveEffectGo);
        depth.UpdateDepth(40);
        // Raising the panel must carry an effect that is already there: 40 + 3.
        AssertOrder(43);

        // Looked up again, since the first effect was released and another may hang there now.
        shown = Shown();
        var particles = shown.GetComponentInChildren<ParticleSystem>(true)!;
        stage.Pass(0.2f);
        var (before, group) = (particles.Time, view.GetComponent<CanvasGroup>()!);
        group.Alpha = 0;
        // No frame has passed: fading to nothing hides the effect at once.
        Assert.False(shown.ActiveSelf);
        stage.Pass(0.3f);
        // Scripts let more frames pass.
        for (var i = 0; i < 10; i++)
            effect.Update();
        // The time it was hidden: 0.3 seconds of frames and ten updates by hand, each counted as
        // one frame's time.
        var passed = 0.3f + 10 * Time.DeltaTime;
        group.Alpha = 0.5f;
        Assert.True(shown.ActiveSelf);
        // Compared as remainders of the duration, so it doesn't matter how many rounds the clock
        // has made.
        Assert.Equal((before + passed) % particles.Duration, particles.Time % particles.Duration, 0.05f);

        Scenode Shown() => node.Transform.GetChild(0).Scenode;

        void AssertOrder(int order)
        {
            var renderers = new List<Renderer>();
            node.GetComponentsInChildren(true, renderers);
            Assert.NotEmpty(renderers);
            Assert.All(renderers, each => Assert.Equal(order, each.SortingOrder));
        }
    }

    [Fact]
    public void All_who_ask_for_a_blurred_picture_are_told_in_their_turn()
    {
        var (masks, heard) = (ZSceneMaskMgr.Instance, new List<string>());
        // A picture left from before would be answered at once and spoil the order.
        masks.ClearAll();
        Ask("one", "first");
        Ask("one", "second");
        Ask("other", "third");
        stage.Until(() => heard.Count == 3);
        Assert.Equal(["first", "second", "third"], heard);
        Ask("one", "fourth");
        // The picture for this key exists, so the answer comes within the call.
        Assert.Equal("fourth", heard[^1]);
        // Who asks for one that is there, or gives up the next one, is told at once.
        Ask("more", "last");
        Ask("one", "fifth");
        Ask("late", "sixth");
        masks.ClearSceneMaskTexture("late");
        // "last" still waits for its picture, yet the two asked after it are answered: one has its
        // picture, the other was given up. It follows as the seventh.
        Assert.Equal(["fourth", "fifth", "sixth"], heard[3..]);
        stage.Until(() => heard.Count == 7);
        // The next capture must not make a picture for the key that was given up.
        Assert.Null(masks.GetSceneMaskTexture("late"));

        var picture = Add<ZSceneMask>("picture");
        picture.SetSceneMaskByKey("one");
        Assert.Equal(masks.GetSceneMaskTexture("one"), picture.Texture);
        // Nobody shows what is gone.
        masks.ClearSceneMaskTexture("one");
        Assert.Null(picture.Texture);
        masks.ClearAll();

        void Ask(string key, string name) => masks.CaptureScreen(key, true, () => heard.Add(name));
    }

    [Fact]
    public void A_model_in_a_panel_is_turned_by_nobody_else()
    {
        var panel = Add<ZRawImage>("panel").Scenode;
        panel.AddComponent<ZModel2RTMono>();
        var turning = panel.AddComponent<ZUIModeAttrModify>();
        var shown = panel.AddComponent<ZUIModel>();
        // There is no model yet, and resetting the turn must bear that.
        turning.ResetModeRot();
        var model = Orvex.ZGame.ZModelManager.Instance.GenerateModelUI(34, ZLayerUtils.LAYER_INVISIBLE, false)!;
        shown.SetModel(model);
        // Setting the same model again must not let go of it.
        shown.SetModel(model);
        Assert.Same(model, turning.ZModel);
        shown.SetModel(null);
        Assert.Null(turning.ZModel);
        // Taking the model away must also end its drawing, not only its turning.
        Assert.Empty(ZModelSnapshotRenderPass.Instance!.ModelInfoList);
    }

    T Add<T>(string name) where T : Component
    {
        var node = new Scenode(name, typeof(RectTransform));
        node.Transform.SetParent(view.Transform, false);
        return node.AddComponent<T>();
    }

    /// <summary>
    /// Private fields are reached by name: after a rename GetField gives null, and the test fails
    /// only when it runs.
    /// </summary>
    static void Set(ZUIEffect effect, string field, object value) => typeof(ZUIEffect).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(effect, value);
}
