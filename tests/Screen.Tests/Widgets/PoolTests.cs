/*
 * Checks that a widget in a pooled view comes back without traces of its former use. The table
 * uses holds, per widget, an action that sets it up with data 0 or 1 and hooks a callback. The
 * test uses the widget, closes the view in mid-change, opens it again, and compares what Describe
 * reads and what Touch can still set off. Of adds a component when it is first asked for and finds
 * it again later, so the same action serves each life.
 */
using System.Text;
using Orvex.ZGame;
using Orvex.ZUi;
using Screen.Tests.Lists;
using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

/// <summary>Views are put away when they close, and taken out again for something else.</summary>
public sealed class PoolTests : ListStage
{
    /// <summary>
    /// Both calls of Open use this address, which is how the second one gets the view that was put
    /// away.
    /// </summary>
    const string Address = "ui/parts/toggle";

    /// <summary>
    /// The data of a use, 0 or 1, is the index into this array.
    /// </summary>
    static readonly string[] pictures = ["samples/crate", "ui/parts/panel"];

    /// <summary>What a script does with a widget that has just been opened; it hears of what the player does then.</summary>
    static readonly Dictionary<string, Action<Scenode, int, Action>> uses = new()
    {
        ["image"] = (node, data, _) => Of<ZImage>(node).SetImage(pictures[data]),
        ["image target"] = (node, data, _) => Of<ZImageTarget>(node).SetImage(pictures[data]),
        ["bar"] = (node, data, _) =>
        {
            Of<ZSlicedFilledImage>(node).SetImage(pictures[data]);
            Of<ZSlicedFilledImage>(node).fillAmount = 0.4f + data;
        },
        ["raw image"] = (node, data, _) =>
        {
            Of<ZRawImage>(node).SetImage(pictures[data]);
            // The colour lives in the material and not in the image, so Describe reads it from
            // there too.
            Of<ZRawImage>(node).SetMatInstanceColor("_Color", data == 0 ? Color.White : Color.Black);
        },
        ["button"] = (node, data, hear) =>
        {
            // The listener is added anew in each life. One left from an earlier life would be
            // heard by Touch before the next use.
            Of<ZButton>(node).OnClickEvent.AddListener(() => hear());
            Of<ZButton>(node).IsDisabled = data == 1;
        },
        ["toggle"] = (node, data, hear) =>
        {
            Of<ZToggle>(node).OnPointClickEvent.AddListener((_, _) => hear());
            Of<ZToggle>(node).SetIsOnWithoutCallBack(data == 1);
        },
        ["listener"] = (node, _, hear) => Of<ZEventTriggerListener>(node).onClick.AddListener((_, _) => hear()),
        ["switch"] = (node, data, hear) =>
        {
            Of<ZEventTriggerListener>(node);
            Of<ZUiSwitch>(node).AddListener(_ => hear());
            Of<ZUiSwitch>(node).SetStateWithoutNotifyInstant(data == 1);
        },
        ["dropdown"] = (node, data, hear) =>
        {
            Of<ZSdftDropdown>(node).OnClickEvent.AddListener(() => hear());
            Of<ZSdftDropdown>(node).AddOptions(data == 0 ? ["one", "two"] : ["three"]);
        },
        ["plain text"] = (node, data, _) =>
        {
            Of<ZText>(node).text = "";
            // Three letters at 10 per second are soon typed, while a close after two frames
            // catches the typing at its start.
            Of<ZText>(node).DoTextByPreSec(data == 0 ? "one" : "two", 10);
        },
        ["plain input"] = (node, data, hear) =>
        {
            Of<ZInputField>(node, ("placeholder_", Of<ZText>(Part(node).Scenode)));
            Of<ZInputField>(node).OnSelectEvent.AddListener(_ => hear());
            Of<ZInputField>(node).text = $"<b>{data}</b>";
        },
        ["plain dropdown"] = (node, data, hear) =>
        {
            Of<ZDropdown>(node, ("options_", new List<OptionData> { new() { Text = "zero" } })).OnClickEvent.AddListener(() => hear());
            Of<ZDropdown>(node).AddOptions(data == 0 ? ["one", "two"] : ["three"]);
        },
        ["motion"] = (node, data, _) => Of<ZMotweenComp>(node).DoScale(Vector3.One * (data + 2), 1, false),
        ["fade out"] = (node, _, _) => Of<ZMotweenComp>(node).DoCanvasGroup(Of<ZMotweenComp>(node).CanvasGroup.Alpha / 2, 1, false, null),
        ["count"] = (node, data, _) =>
        {
            Of<ZSdftText>(node).LanguageKey = "";
            Of<ZTextNumAnim>(node).SetIntNumTextAnim(100 + data, "{0}");
        },
        ["slider"] = (node, data, hear) =>
        {
            // Makes sure that the private event is there before it is read by reflection; Get's
            // result is used at once. The input field below does the same.
            Of<ZSlider>(node).AddDragEndListener(null);
            Get<ZVeltEvent<PointerEventData>>(Of<ZSlider>(node), "onDragEnd_").AddListener(_ => hear());
            Of<ZSlider>(node).Value = 0.25f + data;
        },
        ["input"] = (node, data, hear) =>
        {
            Of<ZSdftInputField>(node).AddSelectListener(null);
            Get<ZVeltEventBool>(Of<ZSdftInputField>(node), "onSelectEvent_").AddListener(_ => hear());
            Of<ZSdftInputField>(node).text = $"<b>{data}</b>";
        },
        ["timed bar"] = (node, data, hear) => Of<ZImageBar>(node, ("image_", Of<ZImage>(node))).Play(data, 0.5f, 1, hear, 0),
        ["health bar"] = (node, data, _) => Of<ZImageClipAnim>(node, ("image_", Of<ZImage>(node)), ("speed_", 0.5f)).SetFilled(0.5f + data / 4f, true),
        ["fade"] = (node, data, _) =>
        {
            var fade = Of<ZUIFadeEffect>(node, ("controlGroup_", Of<CanvasGroup>(node)));
            // Data 0 starts nothing, so the alpha it shows is the one that the former life left or
            // that was restored.
            if (data == 1)
                fade.PlayFade(ZUIFadeType.FadeOut, null);
        },
        ["pictures"] = (node, data, _) =>
        {
            var list = Of<ZRawImageList>(node, ("RawImage", Of<ZRawImage>(node)), ("TexturePathArray", pictures));
            if (data == 0)
                list.LoadNextTexture();
        },
        ["map"] = (node, data, hear) =>
        {
            var map = Of<ZMapScrollRect>(node, ("content_", Part(node)));
            map.OnScrollEvent.AddListener(_ => hear());
            if (data == 1)
                map.SetContentData(1, 3, 2);
        },
        ["order"] = (node, data, _) =>
        {
            Of<ZHorizontalLayoutGroup>(node);
            var order = Of<ZDragSwitchRect>(node, ("Content", node.Transform), ("interactable", true));
            // Begins a drag that is never ended. Closing the view has to undo what it did, such as
            // to the layout group, whose Enabled is part of the description.
            if (data == 1)
                order.OnItemBeginDrag(Of<ZDragSwitchItem>(Part(node).Scenode), new(null));
        },
        ["row"] = (node, data, hear) =>
        {
            // PutRow builds the list only for the first use; later ones find it on the node.
            var row = node.GetComponent<ZLoopHorizontalScrollRect>() ?? PutRow(node);
            row.OnEndDragEvent.AddListener(() => hear());
            row.UpdateCount(20 + data, 10 * data);
        },
        ["scroll"] = (node, data, hear) =>
        {
            var scroll = Of<ZScrollRect>(node, ("content_", Part(node)), ("vertical_", false));
            scroll.OnEndDragEvent.AddListener(() => hear());
            if (data == 1)
                scroll.HorizontalNormalizedPosition = 0.5f;
        },
    };

    /// <summary>
    /// Each key becomes a test case of its own, so a new entry in uses is tested without further
    /// work.
    /// </summary>
    public static TheoryData<string> Widgets => [.. uses.Keys];

    [Theory]
    [MemberData(nameof(Widgets))]
    public void A_widget_shows_and_tells_what_its_present_life_asks_for(string widget)
    {
        // Held, so that they come in time.
        foreach (var picture in pictures)
        {
            var (sprite, texture) = (Make<ZImage>(canvas, picture), Make<ZRawImage>(canvas, picture));
            sprite.SetImage(picture);
            texture.SetImage(picture);
            Until(() => sprite.Sprite && texture.Texture);
        }
        var heard = 0;
        var view = Open(Address);
        var node = Add<RectTransform>(view, "part").Scenode;
        Use(0);
        // Added after the first use, when the widgets under test are already on the node.
        node.AddComponent<ZWidget>();
        // The state is described before the touch, because a touch can change it, as a click may
        // flip a toggle.
        var first = (Describe(node), Touch());
        // Data 1 comes first to leave a different state behind; the round with data 0 must then
        // match the very first use exactly.
        for (var data = 1; data >= 0; data--)
        {
            // Closed while it still goes back.
            uses[widget](node, 0, () => heard++);
            // Two frames, where Use would wait 200, so motions, typing and loads are still under
            // way when the view is put away.
            Frames(2);
            PutAway(view);
            // Cleared here, so that a callback from the closed life counts from now on.
            heard = 0;
            Assert.Same(view, Open(Address));
            Load();
            // Nothing has been asked of the widget in this life yet. If the description changes
            // within 100 frames, an old motion or load is still running; if the touch is heard, an
            // old listener is still hooked.
            var still = Describe(node);
            Frames(100);
            Assert.Equal(still, Describe(node));
            Assert.Equal(0, Touch());
            Use(data);
            var now = (Describe(node), Touch());
            if (data == 0)
                Assert.Equal(first, now);
        }
        // The test itself hung this node into the view, so it is removed lest the view bring it
        // along when opened again.
        VeltObject.DestroyImmediate(node);

        void Use(int data)
        {
            // Loads and motions are given time to end, and whatever they told on the way is
            // dropped, so Touch starts from zero. The timed bar, for one, is handed the callback
            // itself.
            uses[widget](node, data, () => heard++);
            Load();
            Frames(200);
            heard = 0;
        }

        static void Load()
        {
            // The condition is true at its 21st check, when steps has gone from 20 down to 0, so
            // Until is made to go round a fixed number of times.
            var steps = 20;
            Until(() => steps-- == 0);
        }

        // Some have nothing to tell.
        int Touch()
        {
            // One pointer event goes to each kind of handler in turn; a node without such a
            // handler ignores it. The result is the running count since heard was last cleared.
            var pointer = new PointerEventData(null) { ScrollDelta = new(0, 1) };
            ExecuteEvents.Execute<IPointerClickHandler>(node, pointer);
            ExecuteEvents.Execute<IScrollHandler>(node, pointer);
            ExecuteEvents.Execute<IEndDragHandler>(node, pointer);
            ExecuteEvents.Execute<IDeselectHandler>(node, pointer);
            return heard;
        }
    }

    /// <summary>
    /// The fields are set only when the component is created. On later calls they are ignored,
    /// though the arguments are still evaluated, so those must be harmless to repeat.
    /// </summary>
    static T Of<T>(Scenode node, params (string Name, object Value)[] fields) where T : Component => node.GetComponent<T>() ?? Put<T>(node, fields);

    /// <summary>What a widget moves.</summary>
    static RectTransform Part(Scenode node) => (RectTransform?)node.Transform.Find("content") ?? Add<RectTransform>(node, "content", w: 500);

    static List<Component> Parts(Scenode node)
    {
        var parts = new List<Component>();
        node.GetComponents(parts);
        return parts;
    }

    static string Describe(Scenode node)
    {
        // One line per component, in the node's order. The first fitting arm wins, so a derived
        // type must stand above its base. A component without an arm adds only its type name, and
        // a change inside it goes unseen; a new widget with state of its own needs an arm here.
        // Scroll positions are rounded so that tiny differences don't count.
        var text = new StringBuilder($"{node.ActiveSelf} {node.Transform.LocalScale}");
        foreach (var component in Parts(node))
            text.Append('\n').Append(component switch
            {
                ZSdftDropdown dropdown => string.Join(',', dropdown.Options.Select(option => option.Text)),
                ZDropdown dropdown => string.Join(',', dropdown.Options.Select(option => option.Text)),
                ZToggle toggle => $"{toggle.IsOn} {toggle.IsDisabled}",
                ZButton button => $"{button.IsDisabled}",
                ZUiSwitch control => $"{control.IsOn}",
                ZSlider slider => $"{slider.Value}",
                ZSdftInputField input => input.text,
                ZInputField input => input.text,
                ZText words => words.text,
                ZMapScrollRect map => $"{map.GetContentScale()} {map.content!.AnchoredPosition}",
                ZScrollRect scroll => $"{MathF.Round(scroll.Content!.AnchoredPosition.X)}",
                ZLoopScrollRect list => $"{list.TotalCount} {string.Join(' ', Seen(list))}",
                LayoutGroup layout => $"{layout.Enabled}",
                ZSdftText words => words.text,
                Image image => $"{image.Enabled} {image.Sprite?.Name} {image.color} {image.FillAmount}",
                RawImage image => $"{image.Enabled} {image.Texture?.Name} {image.color} {image.material.GetColor(Shader.PropertyId("_Color"))}",
                CanvasGroup group => $"{group.Alpha}",
                _ => component.GetType().Name,
            });
        return text.ToString();
    }
}
