/*
 * Drives a key listener and a dropdown with simulated input and checks what they report and show.
 * The key test follows one StartCheck at a time; the dropdown test opens the list, changes options
 * and value, then expects ClearAll to bring back what the template set.
 */
using Engine.Tests;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class PlainControlTests : WidgetStage
{
    [Fact]
    public void Whoever_asks_for_keys_hears_of_one_press()
    {
        var check = Make<ZInputCheck>(canvas, "check");
        var told = new List<int>();
        // Comes before the reflection below, which would throw if onAnyKeyInput_ were still null.
        check.AddListener(null);
        ((ZVeltEventInt)FieldOf(typeof(ZInputCheck), "onAnyKeyInput_").GetValue(check)!).AddListener(told.Add);
        UiDriver.Key(KeyCode.B);
        check.StartCheck();
        Frames(3);
        // G and F2 arrive in one press and are both told. B came before StartCheck and H after the
        // press that used it up, so neither is in the list.
        UiDriver.Key(KeyCode.G, KeyCode.F2);
        UiDriver.Key(KeyCode.H);
        Assert.Equal([(int)KeyCode.G, (int)KeyCode.F2], told);
        check.StartCheck();
        Input.Push(new(InputKind.PadButton, 1, 5, 1, 0));
        Frames(1);
        Assert.Equal((int)KeyCode.Pad5, told[^1]);
    }

    [Fact]
    public void An_open_list_lies_above_its_view_and_turns_the_mark()
    {
        var mark = Make<ZImage>(canvas, "mark");
        var list = Add<Image>(canvas, "list", h: 90);
        var lines = Add<VerticalLayoutGroup>(list.Scenode, "layout");
        Add<Image>(lines.Scenode, "line", h: 20);
        canvas.GetComponent<Canvas>()!.SortingOrder = 40;
        var dropdown = Make<ZDropdown>(canvas, "dropdown", ("options_", new List<OptionData> { new() { Text = "one" }, new() { Text = "two" } }), ("value_", 1), ("template_", list.RectTransform),
            ("changeImage_", mark), ("selectScale_", new Vector3(1, -1, 1)), ("unselectScale_", Vector3.One), ("layerType_", ZSdftDropdown.ZCanvasOrderLayerType.Relative), ("relativeNum_", 5));
        dropdown.Scenode.AddComponent<Image>();
        UiDriver.Click(dropdown);
        // The canvas order is relative: 40 of the parent plus relativeNum_ 5 makes 45. The mark's
        // Y of -1 comes from selectScale_.
        Assert.Equal((45, -1f), (dropdown.GetComponentInChildren<Canvas>()!.SortingOrder, mark.Transform.LocalScale.Y));

        dropdown.AddOptions(["three"]);
        dropdown.Value = 2;
        dropdown.ClearAll();
        Frames(2);
        // "three" and the value 2 are gone, the template's two options and value 1 are back, and
        // the open list with its Canvas has been removed.
        Assert.Equal(("one two", 1, 1f, null), (string.Join(' ', dropdown.Options.Select(option => option.Text)), dropdown.Value, mark.Transform.LocalScale.Y, dropdown.GetComponentInChildren<Canvas>()));
    }
}
