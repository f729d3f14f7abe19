/*
 * Checks how models are drawn into render textures: a live image stays in the render pass's list
 * as long as its node exists, while a portrait is taken once and leaves nothing there. Drawn reads
 * that list from a singleton, so an entry left by one test would disturb the other. Loading and
 * drawing go on only as frames pass, hence Until steps the stage between two looks.
 */
using DAraz;
using Halvor.Rendering;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;

namespace Play.Tests.Screens;

/// <summary>Models and faces that are drawn into pictures of the interface.</summary>
[Collection(nameof(RunningGame))]
public sealed class PictureTests : IDisposable
{
    const int Lantern = 34, Woman = 2;

    readonly Stage stage = new Stage().Player();

    public void Dispose() => stage.Dispose();

    static Dictionary<RenderTexture, ZModel2RTInfo> Drawn => ZModelSnapshotRenderPass.Instance!.ModelInfoList;

    [Fact]
    public void A_thing_is_drawn_as_long_as_its_image_is_there()
    {
        var image = new Scenode("thing", typeof(RectTransform), typeof(ZRawImage), typeof(ZModel2RTMono), typeof(ZUIModel));
        var panel = new Scenode("panel", typeof(RectTransform));
        image.Transform.SetParent(panel.Transform);
        // The model is set while the panel is hidden, so the image has to start drawing when it is
        // shown.
        panel.SetActive(false);
        image.GetComponent<ZUIModel>()!.SetModel(ZModelManager.Instance.GenerateModelUI(Lantern, ZLayerUtils.LAYER_INVISIBLE, false));
        panel.SetActive(true);
        // Single throws unless there is exactly one entry, so the image must be listed by the
        // first look; only its first drawn frame is waited for.
        Until(() => Drawn.Values.Single().Frame > 0);
        VeltObject.DestroyImmediate(panel);
        Assert.Empty(Drawn);
    }

    [Fact]
    public void Portraits_are_there_soon_and_not_drawn_after_that()
    {
        var model = ZModelManager.Instance.GenerateModelUI(Woman, ZLayerUtils.LAYER_INVISIBLE, false)!;
        Until(() => model.Loaded);
        // One does not keep the other from being taken.
        var portraits = Array.ConvertAll([RTRenderMode.Head, RTRenderMode.Half], kind => ZModel2RT.Instance.ScreenshotForModel(model, kind, ZCancelSource.NeverCancelToken, false).GetAwaiter());
        // Both were started before this wait. They are polled, not awaited, because the frames
        // that finish them are stepped from here.
        Until(() => Array.TrueForAll(portraits, portrait => portrait.IsCompleted));
        // A result of 0 stands for no picture.
        Assert.DoesNotContain(0, Array.ConvertAll(portraits, portrait => portrait.GetResult()));
        Assert.Empty(Drawn);
        ZModelManager.Instance.RecycleModel(model);
    }

    void Until(Func<bool> condition) => Wait.Until(condition, () => stage.Frames(1));
}
