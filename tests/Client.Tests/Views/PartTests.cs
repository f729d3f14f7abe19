/*
 * Exercises UI building blocks on nodes of the stage: visibility and layout room, the Init and
 * UnInit calls of widgets on a reused view, lookup through a binder from C# and from Lua, and
 * state changes applied from a list. Recorder serves the lifecycle test, which joins the recorded
 * calls into one string and so checks their order as well as their number.
 */
using Orvex;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;
using ZResource;

namespace Client.Tests;

public sealed class PartTests(RunningGame game) : ViewStage(game)
{
    static readonly Color red = new(1, 0, 0), green = new(0, 1, 0);

    [Fact]
    public void A_container_that_was_switched_off_comes_back_whatever_it_got_since()
    {
        var panel = Add<ZPanel>();
        panel.SetVisible(false, true);
        Assert.False(panel.Scenode.ActiveSelf);
        // This alpha is set while the node is inactive. Showing the panel must overwrite it, so 1
        // is expected at the end and not 0.5.
        panel.SetAlpha(0.5f);
        panel.SetVisible(true, true);
        Assert.True(panel.Scenode.ActiveSelf);
        Assert.Equal(1, panel.CanvasGroup.Alpha);
    }

    [Fact]
    public void A_hidden_group_gives_up_its_room_unless_it_never_had_any()
    {
        var group = Add<ZWidget>();
        var element = group.Scenode.AddComponent<LayoutElement>();
        var free = Add<ZWidget>(null, "free", ("ignoreLayout_", true));
        var freeElement = free.Scenode.AddComponent<LayoutElement>();
        (element.IgnoreLayout, freeElement.IgnoreLayout) = (false, true);

        // With false as second argument the group is hidden but keeps its room; with true, below,
        // its element leaves the layout.
        group.SetVisible(false, false);
        Assert.False(element.IgnoreLayout);
        group.SetVisible(false, true);
        free.SetVisible(false, true);
        Assert.True(element.IgnoreLayout);
        Assert.False(group.IsVisible);
        group.SetVisible(true, true);
        free.SetVisible(true, true);
        // Showing gives the room back to the group alone. The other was authored with
        // ignoreLayout_ set, so its element must still be ignored.
        Assert.Equal((false, true), (element.IgnoreLayout, freeElement.IgnoreLayout));
    }

    [Theory]
    [InlineData(typeof(ZWidget), "Init UnInit Init UnInit Init")]
    [InlineData(typeof(ZUIBinder), "UnInit Init UnInit Init")]   // widgets of views start by themselves
    public void Widgets_end_when_their_view_is_put_away_and_start_again_with_it(Type keeper, string calls)
    {
        Scenode? view = null;
        var node = Create();
        var recorder = node.AddComponent<Recorder>();
        node.AddComponent(keeper);
        for (var use = 0; use < 2; use++)
        {
            // ReleaseInstance takes its argument by reference and may overwrite it, so a second
            // variable is passed and node stays usable for the comparison.
            view = node;
            ZResLoader.Instance.ReleaseInstance(ref view);
            // The same node must come back, because the recorder sits on it and would miss the
            // calls on a fresh instance.
            Assert.Same(node, Create());
        }
        // Two rounds give UnInit and Init twice. ZWidget adds one Init in front for its own start;
        // ZUIBinder does not.
        Assert.Equal(calls, string.Join(' ', recorder.Calls));
        view = node;
        // Released without the cache, so that the node with its two added components is not handed
        // out again.
        ZResLoader.Instance.ReleaseInstance(ref view, useCache: false);

        Scenode Create()
        {
            var task = ZResLoader.Instance.CreateInstanceAsync("ui/parts/button", DAraz.ZCancelSource.NeverCancelToken, parent: Stage);
            Until(() => task.Status != VeltTaskStatus.Pending);
            return task.GetAwaiter().GetResult()!;
        }
    }

    [Fact]
    public void A_binder_finds_parts_by_name_and_by_object()
    {
        var part = Add<Image>();
        var visible = Add<ZUIComp>(part.Scenode);
        var group = part.GetComponent<CanvasGroup>()!;
        var binder = Add<ZUIBinder>();
        binder.UIBinderList.Add(new("pic", UIBinderType.RectTransform, part.RectTransform, false));
        binder.UIBinderList.Add(new("shown", UIBinderType.CanvasGroup, group, true) { UIComp = visible });
        // The name "pic" now stands in both lists. The C# lookup still gives the RectTransform,
        // while the script finds pic equal to shown, whose entry holds the same group as this one.
        binder.OverrideUIBinderList.Add(new("pic", UIBinderType.CanvasGroup, group, false));

        Assert.Same(part.RectTransform, binder.GetBinderInfoComponent("pic"));
        Assert.Equal("pic", binder.GetBinderInfoByComp(part)!.Name);
        binder.SetVisible(part, false, false);
        Assert.Equal(0, group.Alpha);

        // Scripts see what replaces it.
        Run("function bound(node) local t = UIBinderToLua(node) return t.pic == t.shown end");
        using var bound = LuaClient.GetMainState().GetFunction("bound")!;
        Assert.True(bound.Invoke<Scenode, bool>(binder.Scenode));
    }

    [Fact]
    public void A_look_changes_only_what_it_names()
    {
        var (sprite, image, text, scaled) = (new Sprite(), Add<ZImage>(), Add<ZSdftText>(null, "text", ("languageKey_", "")), Add<RectTransform>());
        (image.color, text.text, text.FontSize) = (red, "as it was", 30);
        // The image entry names a sprite and no colour, so red stays; the text entry names a
        // colour, so wording and size 30 stay; the RectTransform entry names nothing, so the scale
        // stays at one. The last entry has no component and must be passed over without failing.
        ZUIStateChange.RefreshStateInfoByList(
        [
            new() { CompType = ZUIStateChange.ChangeCompType.ZImage, Comp = image, Sprite = sprite },
            new() { CompType = ZUIStateChange.ChangeCompType.ZSdftText, Comp = text, LanguageKey = ZUIStateChange.LOAD_LANGUAGE_KEY, Color = green },
            new() { CompType = ZUIStateChange.ChangeCompType.RectTransform, Comp = scaled },
            new() { CompType = ZUIStateChange.ChangeCompType.Null },
        ]);
        Assert.Equal((sprite, red), (image.Sprite, image.color));
        Assert.Equal(("as it was", 30f, green), (text.text, text.FontSize, text.color));
        Assert.Equal(Vector3.One, scaled.LocalScale);
    }

    sealed class Recorder : VeltBehaviour, IWidget
    {
        public List<string> Calls { get; } = [];

        public string DefaultName => "";
        public string ShortName => "";
        public void Init() => Calls.Add(nameof(Init));
        public void UnInit() => Calls.Add(nameof(UnInit));
        public void ClearAll() { }
    }
}
