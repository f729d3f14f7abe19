/*
 * Loads a login screen written wholly in JSON, then clicks and types in it as a user would. The
 * screen's sizes, colours and options are the source of the numbers checked afterwards.
 */
using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Engine.Tests.Content;

public class WrittenScreenTests
{
    /// <summary>
    /// References such as #name/text are paths from a named object and connect the controls to
    /// their parts. The list is inactive because the dropdown uses it as a template.
    /// </summary>
    const string Screen = """
        { "name": "login", "layer": "UI", "rect": ["fill"],
          "components": { "Canvas": {}, "GraphicRaycaster": {} },
          "children": [
            { "name": "rows", "rect": ["center", 300, 200],
              "components": { "VerticalLayoutGroup": { "padding_": { "Left": 10, "Right": 10, "Top": 20, "Bottom": 0 }, "spacing_": 5, "childControlWidth_": true, "childForceExpandWidth_": true } },
              "children": [
                { "name": "name", "rect": ["center", 0, 30],
                  "components": { "Image": { "color_": "#202020" },
                    "SdfInputField": { "textComponent_": "#name/text", "placeholder_": "#name/hint", "characterLimit_": 4, "lineType_": "SingleLine",
                      "colors_": { "Normal": "#FF0000", "Highlighted": "#FF0000", "Pressed": "#FF0000", "Selected": "#00FF00", "Disabled": "#000000", "Multiplier": 1, "FadeDuration": 0 } } },
                  "children": [
                    { "name": "text", "rect": ["fill", 5, 0, 5, 0], "components": { "SdfText": { "fontSize_": 16, "alignment_": "Left", "raycastTarget_": false } } },
                    { "name": "hint", "rect": ["fill", 5, 0, 5, 0], "components": { "SdfText": { "text_": "name", "fontSize_": 16, "raycastTarget_": false } } } ] },
                { "name": "server", "rect": ["center", 0, 30],
                  "components": { "Image": {}, "SdfDropdown": { "template_": "#list", "itemText_": "#line/label", "options_": [{ "Text": "north" }, { "Text": "south" }], "value_": 1 } },
                  "children": [
                    { "name": "list", "active": false, "rect": ["row-bottom", 100], "components": { "Image": {} }, "children": [
                      { "name": "layout", "rect": ["fill"], "components": { "VerticalLayoutGroup": {} }, "children": [
                        { "name": "line", "rect": ["center", 200, 20], "components": { "Image": {}, "Toggle": {} }, "children": [{ "name": "label", "rect": ["fill"], "components": { "SdfText": { "raycastTarget_": false } } }] } ] } ] } ] } ] } ] }
        """;

    [Fact]
    public void A_written_screen_works_as_it_is()
    {
        using var content = new ContentFolder(("assets/ui/login.tmplet.json", Screen)).Open();
        // Fixes the height from which the expected y is worked out.
        VeltEngine.Screen.SetResolution(400, 300, false);
        // Clicks and typing need an event system, and the screen does not bring one.
        new Scenode("events", typeof(EventSystem));
        var screen = VeltObject.Instantiate(content.Load<Scenode>("ui/login")!);
        var (field, dropdown) = (screen.GetComponentInChildren<SdfInputField>()!, screen.GetComponentInChildren<SdfDropdown>()!);
        // The JSON names no font, so the test supplies one.
        field.TextComponent!.Font = TextTests.Font;
        UiDriver.Click(field);
        UiDriver.Type("abcde");
        // The limit of four drops the e. A fade of zero lets the selected green show at once.
        Assert.Equal(("abcd", false, new Color(0, 1, 0)), (field.text, field.Placeholder!.Enabled, field.TargetGraphic!.Renderer.GetColor()));
        // Width is 300 less 10 on both sides. The rows' top is at 150 + 100 = 250; less 20 of
        // padding and half of the 30 high field, that leaves 215.
        Assert.Equal((280f, 215f), (((RectTransform)field.Transform).Rect.Width, UiDriver.MiddleOf(field).Y));

        UiDriver.Click(dropdown);
        // This list exists once the dropdown is open, with one line per option.
        var lines = dropdown.Transform.Find("Dropdown List/layout")!;
        // The stored value 1 marks the second line.
        Assert.Equal([false, true], lines.Select(line => line.GetComponent<Toggle>()!.IsOn));
        UiDriver.Click(lines.GetChild(0));
        Assert.Equal(0, dropdown.Value);
        Assert.Empty(content.Log);
    }
}
