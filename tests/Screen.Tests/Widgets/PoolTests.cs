using System.Text;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

/// <summary>Views are put away when they close, and taken out again for something else.</summary>
public sealed class PoolTests : WidgetStage
{
    const string View = "ui/parts/toggle";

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
            Of<ZRawImage>(node).SetMatInstanceColor("_Color", data == 0 ? Color.White : Color.Black);
        },
        ["button"] = (node, data, hear) =>
        {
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
        ["motion"] = (node, data, _) => Of<ZMotweenComp>(node).DoScale(Vector3.One * (data + 2), 1, false),
        ["count"] = (node, data, _) =>
        {
            Of<ZSdftText>(node).LanguageKey = "";
            Of<ZTextNumAnim>(node).SetIntNumTextAnim(100 + data, "{0}");
        },
    };

    public static TheoryData<string> Widgets => [.. uses.Keys];

    [Theory]
    [MemberData(nameof(Widgets))]
    public void A_widget_shows_and_tells_what_its_present_life_asks_for(string widget)
    {
        var heard = 0;
        var view = Open(View);
        var node = Add<RectTransform>(view, "part").Scenode;
        Use(0);
        node.AddComponent<ZWidget>();
        var first = Describe(node);
        Click(1);
        for (var data = 1; data >= 0; data--)
        {
            PutAway(view);
            Assert.Same(view, Open(View));
            Frames(3);
            Click(0);
            Use(data);
            if (data == 0)
                Assert.Equal(first, Describe(node));
            Click(1);
        }
        VeltObject.DestroyImmediate(node);

        void Use(int data)
        {
            uses[widget](node, data, () => heard++);
            for (var i = 0; i < 20; i++)
                Until(() => true);
            Frames(200);
        }

        // Some have nothing to tell.
        void Click(int times)
        {
            heard = 0;
            ExecuteEvents.Execute<IPointerClickHandler>(node, new PointerEventData(null));
            Assert.InRange(heard, 0, times);
        }
    }

    static T Of<T>(Scenode node) where T : Component => node.GetComponent<T>() ?? node.AddComponent<T>();

    static List<Component> Parts(Scenode node)
    {
        var parts = new List<Component>();
        node.GetComponents(parts);
        return parts;
    }

    static string Describe(Scenode node)
    {
        var text = new StringBuilder($"{node.ActiveSelf} {node.Transform.LocalScale}");
        foreach (var component in Parts(node))
            text.Append('\n').Append(component switch
            {
                ZSdftDropdown dropdown => string.Join(',', dropdown.Options.Select(option => option.Text)),
                ZToggle toggle => $"{toggle.IsOn} {toggle.IsDisabled}",
                ZButton button => $"{button.IsDisabled}",
                ZUiSwitch control => $"{control.IsOn}",
                ZSdftText words => words.text,
                Image image => $"{image.Enabled} {image.Sprite?.Name} {image.color} {image.FillAmount}",
                RawImage image => $"{image.Enabled} {image.Texture?.Name} {image.color} {image.material.GetColor(Shader.PropertyId("_Color"))}",
                CanvasGroup group => $"{group.Alpha}",
                _ => component.GetType().Name,
            });
        return text.ToString();
    }
}
