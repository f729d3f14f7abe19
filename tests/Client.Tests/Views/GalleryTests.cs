/*
 * Tries out the components of one sample screen: pictures and effects, lists and layouts, and
 * looks that change with a press or a choice. Of fetches a component of the screen by its type,
 * with a name where that alone would not do. A test then calls the component or drives the pointer
 * through UiDriver, and waits with Until or Frames where the result takes time to show.
 */
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine;

namespace Client.Tests;

/// <summary>Pictures, lists and changing looks that no screen has yet.</summary>
public sealed class GalleryTests(RunningGame game) : SampleStage(game, "ui/samples/gallery")
{
    [Fact]
    public void Pictures_run_fade_and_clear()
    {
        var film = Of<ZTextureAnimator>();
        film.SetAnimation("food");
        var first = film.RawImage!.Texture;
        Assert.True(first);
        Until(() => !ReferenceEquals(film.RawImage.Texture, first));

        var (fading, group) = (Of<ZUIFadeEffect>(), Of<CanvasGroup>("fading"));
        fading.PlayFade(ZUIFadeType.FadeOut, null);
        // The end of a fade out is seen by its node being switched off, as no callback is passed.
        Until(() => !group.Scenode.ActiveSelf);

        var (fog, isClear) = (Of<UIMistUnlockMapClass>(), false);
        fog.DoUnlockAnim(UiDriver.MiddleOf(fog), true, () => isClear = true);
        Until(() => isClear);
        Of<UIRelativeUV>().SetMatBound(true);
        var bound = Of<UIRelativeUV>().GetRelativeBound(Of<RectTransform>("region"), Of<RectTransform>("window"));
        Assert.Equal((0.25f, 0.5f), (MathF.Round(bound.X, 2), MathF.Round(bound.W, 2)));

        var paper = Of<ZCanDrawRawImage>();
        paper.InitUI(new(64, 36, TextureFormat.RGBA32, mips: false));
        Assert.Equal((64, true), (paper.submitText.Width, paper.RawImg!.Texture));
        paper.ClearAll();

        var (light, effect) = (Of<ZFx2RTMono>(), Of<ZRawImage>("sparkling"));
        // The dictionary is keyed by the render texture, so the picture that the image shows leads
        // to its entry, which must hold exactly one renderer.
        Assert.Single(ZModel2RT.Instance.Model2RTDataDict[Assert.IsType<RenderTexture>(effect.Texture)].Renders!);
        light.Enabled = false;
        // Switching the component off takes the picture from the image as well.
        Assert.Null(effect.Texture);
        light.Enabled = true;
    }

    [Fact]
    public void Lists_run_inside_each_other_and_rows_fill()
    {
        var pages = Of<RectTransform>("pages");
        var from = pages.AnchoredPosition.Y;
        UiDriver.MoveTo(UiDriver.MiddleOf(Of<RectTransform>("inner")));
        // The drag begins over the inner list, yet the outer pages must move: the inner one passes
        // on what it does not use itself.
        UiDriver.Drag(new(0, 60));
        Assert.True(pages.AnchoredPosition.Y > from + 10);

        var houses = Of<ZLoopListView>();
        // Begins with -1, so the wait below can be met only by a range that the listener was told.
        var seen = (First: -1, Last: -1);
        houses.InitListView(20, (list, _) => list.NewListViewItem("house"));
        Of<ZLoopListScreenItem>().SetLoopListView(houses);
        Of<ZLoopListScreenItem>().OnShowIndexChange.AddListener((first, last) => seen = (first, last));
        UiDriver.MoveTo(UiDriver.MiddleOf(houses));
        UiDriver.Drag(new(-250, 0));
        Until(() => seen.First > 0 && seen.Last < 20);

        Of<ZUnevenGridLayout>().SetLayoutGroup();
        // The layout sorts its children into rows of their own, so two wide ones no longer share a
        // parent.
        Assert.NotSame(Of<RectTransform>("wide_1").Parent, Of<RectTransform>("wide_2").Parent);
        Of<ZUnevenGridLayout>().UnInit();
        Of<ZUnevenGridLayoutAuto>().SetLayoutGroup();
        Assert.True(Of<RectTransform>("word_2").Position.Y < Of<RectTransform>("word_1").Position.Y);
        Of<ZRectSizeFitter>().RefreshRectSize(0, 0);
        Assert.Equal(260, Of<RectTransform>("fitted").Rect.Width);

        var field = Of<ZInputField>();
        field.text = "A text that is longer than the field was at first";
        // The field's width follows its text only after frames have passed.
        Frames(2);
        Assert.True(((RectTransform)field.Transform).Rect.Width > 250);
        field.text = "";
    }

    [Fact]
    public void Looks_follow_what_happens()
    {
        var (button, lamp) = (Of<ZButton>("button"), Of<ZImage>("lamp"));
        UiDriver.MoveTo(UiDriver.MiddleOf(button));
        UiDriver.Press();
        Frames(20);
        // The colour is read while the button is still held, so the release has to come
        // afterwards.
        Assert.NotEqual(Color.White, lamp.Renderer.GetColor());
        UiDriver.Release();

        var (first, second) = (Of<ZToggle>("first"), Of<ZToggle>("second"));
        UiDriver.Click(first);
        UiDriver.Click(second);
        // Choosing the second switches the first off, although nobody clicked that one again.
        Assert.Equal((false, true), (first.IsOn, second.IsOn));

        Of<ZUIStateChange>().ChangeStateByKey("eaten");
        Assert.Equal("cheese", Of<ZImage>("changing").Sprite!.Name);

        var clicks = 0;
        Of<ZButton>("below").OnClickEvent.AddListener(() => clicks++);
        // The click lands on the component that lies above and must reach the button below it
        // once, not twice.
        UiDriver.Click(Of<ClickEventPenetration>());
        Assert.Equal(1, clicks);

        var (unit, aside) = (Of<ZUiUnit>(), Of<RectTransform>("aside"));
        unit.SetParent(aside.Scenode);
        Assert.Equal((aside, Vector3.Zero), (unit.Transform.Parent, unit.Transform.LocalPosition));

        var moving = Of<ZUIMoveAnimComp>();
        moving.PlayAnim(100, 0, 400, null);
        // The move has no callback here, so its arrival at 0 is read from the position.
        Until(() => moving.Transform.LocalPosition.X <= 0);
    }

    [Fact]
    public void What_only_authors_should_see_is_reported()
    {
        var leftOver = Of<ZUIPreviewTmpletItemComp>().Scenode;
        leftOver.SetActive(true);
        // Single demands exactly one report, and its text has to name the node that was left
        // switched on.
        Assert.Contains("left_over", Assert.Single(TakeFaults()));
        leftOver.SetActive(false);
    }
}
