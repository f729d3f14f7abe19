/*
 * Drives input fields and dropdowns on a test canvas with key, text, composition and pointer
 * input, then checks what they show and which events they raise. AddField and AddText build the
 * controls in code, UiDriver feeds the input in, and the key tests end in Typed, which steps once
 * more before it reads the field. The coordinates rest on a canvas of 400 by 300 whose middle is
 * (200, 150), with controls placed by their distance from that middle.
 */
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Engine.Tests;

/// <summary>Fields and lists that take the player's input.</summary>
public class UiTypingTests : UiStage
{
    static SdfText AddText(Scenode parent, string name, float w, float h)
    {
        var text = Add<SdfText>(parent, name, w: w, h: h);
        (text.Font, text.FontSize, text.RaycastTarget) = (TextTests.Font, 20, false);
        return text;
    }

    SdfInputField AddField(LineType type = LineType.SingleLine, float width = 200, float height = 40)
    {
        // The Image is what the pointer hits, since both texts let rays through. Text and hint get
        // the field's full size and lie over each other.
        var field = Add<Image>(canvas, "field", w: width, h: height).Scenode.AddComponent<SdfInputField>();
        (field.TextComponent, field.Placeholder, field.LineType) = (AddText(field.Scenode, "text", width, height), AddText(field.Scenode, "hint", width, height), type);
        return field;
    }

    /// <summary>The text with its selection in brackets, or the caret as a stroke.</summary>
    static string Typed(SdfInputField field)
    {
        var info = field.TextComponent!.TextInfo;
        EngineHost.Step(0.02f);
        // One laid-out character for each rune means that nothing was taken for markup: a typed
        // bold tag, an a, a backslash and an n must count six, and an emoji of two UTF-16 units
        // counts one.
        Assert.Equal(info.CharacterCount, field.TextComponent.text.EnumerateRunes().Count());
        return field.text;
    }

    /// <summary>
    /// A stroke in the expected text stands for a line break. For "one two", Ctrl+Left puts the
    /// caret before "two", Backspace takes the space and Delete the t, which leaves "onewo". In a
    /// single line a tab is dropped and a line break becomes a space. In the three-line case X
    /// lands at the end of "two" and Y at the end of "one", then Home puts Z in front of it.
    /// </summary>
    [Theory]
    [InlineData("abc", "Left, X", "abXc")]
    [InlineData("one two", "Ctrl+Left, Backspace, Delete", "onewo")]
    [InlineData("one two", "Shift+Ctrl+Left, X", "one X")]
    [InlineData("a你🙂", "Backspace, Backspace", "a")]                         // whole characters
    [InlineData("abc", "Home, Delete, End, X", "bcX")]
    [InlineData("abc", "Ctrl+A, Ctrl+C, End, Ctrl+V", "abcabc")]
    [InlineData("abc", "Shift+Home, Ctrl+X, X, Ctrl+V", "Xabc")]
    [InlineData("<b>a\\n", "", "<b>a\\n")]                                       // no tags and no escapes
    [InlineData("a\tb\nc", "", "ab c")]
    [InlineData("one\ntwo\nthree", "Up, X, Up, Y, Home, Z", "ZoneY|twoX|three", LineType.MultiLineNewline)]
    [InlineData("one", "Return, X", "one|X", LineType.MultiLineNewline)]
    public void Keys_edit_the_text(string typed, string keys, string expected, LineType type = LineType.SingleLine)
    {
        var field = AddField(type, height: 120);
        UiDriver.Click(field);
        UiDriver.Type(typed);
        foreach (var key in keys.Split(", ", StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = key.Split('+');
            // A lone character such as X is typed as text. With a modifier, as in Ctrl+X, the same
            // letter is a key press, so the number of parts has to be checked too.
            if (parts[0].Length == 1 && parts.Length == 1)
            {
                UiDriver.Type(parts[0]);
                continue;
            }
            // All parts but the last are held down: Shift+Ctrl+Left holds LeftShift and
            // LeftControl while LeftArrow is pressed. Any name other than Ctrl counts as Shift.
            var held = parts[..^1].Select(name => name == "Ctrl" ? KeyCode.LeftControl : KeyCode.LeftShift).ToArray();
            // Only the arrows have short names here. Others, such as Backspace or C, must match a
            // KeyCode member exactly, or Enum.Parse throws.
            UiDriver.Key(parts[^1] switch { "Left" => KeyCode.LeftArrow, "Up" => KeyCode.UpArrow, var name => Enum.Parse<KeyCode>(name) }, held);
        }
        Assert.Equal(expected.Replace("|", "\n"), Typed(field));
    }

    /// <summary>
    /// In the first case Control is still down when A arrives, so all is selected and X replaces
    /// it. In the second it is released before A, nothing is selected and X is appended.
    /// </summary>
    [Theory]
    [InlineData("+LeftControl +A -A -LeftControl", "X")]   // a quick hand, or a slow frame
    [InlineData("+LeftControl -LeftControl +A -A", "abcX")]
    public void Keys_of_one_frame_count_in_their_order(string keys, string expected)
    {
        var field = AddField();
        UiDriver.Click(field);
        UiDriver.Type("abc");
        // The events are queued before a single step, so the field gets them in one frame. A look
        // at the keys' state at the end of that frame would miss Control, which is up again by
        // then.
        foreach (var key in keys.Split(' '))
            Input.Push(new InputEvent(key[0] == '+' ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)Enum.Parse<KeyCode>(key[1..]), 0, 0));
        EngineHost.Step(0.02f);
        UiDriver.Type("X");
        Assert.Equal(expected, Typed(field));
    }

    [Fact]
    public void A_field_tells_changes_submits_and_cancels()
    {
        var field = AddField();
        var told = new List<string>();
        // This listener is added before the filter below, so a change is noted before the one that
        // the filter's own write causes.
        field.OnValueChanged.AddListener(text => told.Add($"text {text}"));
        field.OnSubmit.AddListener(text => told.Add($"submit {text}"));
        field.OnEndEdit.AddListener(text => told.Add($"end {text}"));
        field.OnEscCancel.AddListener(text => told.Add($"cancel {text}"));
        // A filter writes into the field while it tells of a change.
        field.OnValueChanged.AddListener(text => field.text = text.Replace("<b>", ""));
        (field.CharacterLimit, field.OnValidate) = (3, (_, _, added) => char.IsDigit(added) ? '\0' : char.ToLowerInvariant(added));

        UiDriver.Type("no");
        Assert.Equal((false, ""), (field.IsFocused, field.text));
        UiDriver.Click(field);
        Assert.True(field.IsFocused && field.Placeholder!.Enabled);
        // A1 gives one change: the validator lowers A and answers the digit with '\0', which drops
        // it. Of bcdefg the limit of 3 lets in b and c, and the rest raises no event.
        UiDriver.Type("A1");
        UiDriver.Type("bcdefg");
        UiDriver.Key(KeyCode.Return);
        Assert.Equal(["text a", "text ab", "text abc", "submit abc", "end abc"], told);
        Assert.False(field.IsFocused || field.Placeholder.Enabled);

        told.Clear();
        UiDriver.Key(KeyCode.Return);   // still selected: types on, with all selected
        // The first character replaces the selected abc. At the closing bracket the filter writes
        // an empty text from within the event, which raises one nested change; there its
        // replacement alters nothing, so the recursion ends. Escape tells of y, brings back abc,
        // the text from before this edit, and then ends the edit.
        UiDriver.Type("<b>y");
        UiDriver.Key(KeyCode.Escape);
        Assert.Equal(["text <", "text <b", "text <b>", "text ", "text y", "cancel y", "text abc", "end abc"], told);

        told.Clear();
        // A press beside the field ends the edit. The text has not changed, so the end is all that
        // is told, and only once.
        UiDriver.Click(field);
        UiDriver.MoveTo(new Vector2(5, 5));
        UiDriver.Press();
        UiDriver.Release();
        Assert.Equal((false, "end abc"), (field.IsFocused, string.Join(", ", told)));
    }

    [Fact]
    public void Whoever_hears_of_a_submit_may_let_the_player_type_on()
    {
        var field = AddField();
        // This runs while the submit is still being handled, and Return normally ends the edit.
        // Selecting the field from within the event has to outlast that, or "two" would be typed
        // into nothing.
        field.OnSubmit.AddListener(_ =>
        {
            field.text = "";
            field.Select();
        });
        UiDriver.Click(field);
        UiDriver.Type("one");
        UiDriver.Key(KeyCode.Return);
        UiDriver.Type("two");
        Assert.Equal((true, "two"), (field.IsFocused, field.text));
    }

    [Fact]
    public void What_is_composed_shows_before_it_counts()
    {
        var field = AddField();
        UiDriver.Click(field);
        UiDriver.Type("ab");
        // The caret goes between a and b, so the composed letters show there while field.text
        // stays "ab". Backspace must change neither of the two texts.
        UiDriver.Key(KeyCode.LeftArrow);
        Input.Push(new InputEvent(InputKind.Composition, 0, 0, 0, 0, "ni"));
        UiDriver.Key(KeyCode.Backspace);   // belongs to the input method
        Assert.Equal(("ab", "anib"), (field.text, field.TextComponent!.text));
        // An empty composition takes the shown letters away again. The finished character then
        // arrives as ordinary text at the same caret.
        Input.Push(new InputEvent(InputKind.Composition, 0, 0, 0, 0, ""));
        UiDriver.Type("你");
        Assert.Equal(("a你b", "a你b"), (field.text, field.TextComponent.text));
    }

    [Fact]
    public void The_caret_stays_in_view_and_goes_where_the_pointer_clicks()
    {
        // A width of 100 around the canvas middle puts the field's edges at x 150 and 250. The
        // text typed below has 41 characters, so index 40 is its last.
        var field = AddField(width: 100);
        field.TextComponent!.Alignment = TextAlignment.Left;
        field.Scenode.AddComponent<RectMask2D>();
        UiDriver.Click(field);
        UiDriver.Type("a text that is much longer than its field");
        EngineHost.Step(0.02f);
        var text = field.TextComponent;
        // Reads the layout anew at each call, because scrolling moves the characters.
        float RightOf(int character) => text.Transform.TransformPoint(text.TextInfo.Characters[character].BottomRight).X;
        Assert.Equal(250, RightOf(40), 1f);   // the field's right edge
        // The caret stands at the very edge of the mask, yet it must be in a batch, and so must
        // the text.
        Assert.DoesNotContain(-1, new Graphic[] { text, text.GetComponentInChildren<Caret>()! }.Select(canvas.GetComponent<Canvas>()!.Batches.BatchOf));
        UiDriver.MoveTo(new Vector2(RightOf(37), 150));
        // From the right side of the i (37) to that of the l (39) the drag selects "el", so X
        // turns "field" into "fiXd".
        UiDriver.Drag(new Vector2(RightOf(39) - RightOf(37), 0));
        UiDriver.Type("X");
        Assert.EndsWith("its fiXd", field.text);
        // The preferred width follows the whole text, not the 100 that is visible.
        Assert.Equal(text.preferredWidth, LayoutUtility.GetPreferredSize((RectTransform)field.Transform, Axis.Horizontal));
        UiDriver.Key(KeyCode.Home);
        Assert.Equal(150, text.Transform.TransformPoint(text.TextInfo.Characters[0].BottomLeft).X, 1f);
    }

    [Fact]
    public void A_dropdown_opens_a_list_over_everything()
    {
        // The dropdown reaches from y 35 to 65, which is 150 - 100 with 15 to either side. Hung
        // from its lower edge, even three lines of 20 would end at -25.
        var dropdown = Add<Image>(canvas, "dropdown", y: -100, w: 120, h: 30).Scenode.AddComponent<SdfDropdown>();
        dropdown.CaptionText = AddText(dropdown.Scenode, "caption", 120, 30);
        dropdown.Template = Add<Image>(dropdown.Scenode, "template", y: -15, w: 120, h: 100).RectTransform;
        (dropdown.Template.AnchorMin, dropdown.Template.AnchorMax, dropdown.Template.Pivot) = (new Vector2(0.5f, 0), new Vector2(0.5f, 0), new Vector2(0.5f, 1));
        dropdown.Template.AnchoredPosition = default;
        // Stretched anchors and a size of zero make the layout as large as its parent, so it
        // follows when the list shrinks from the template's 100 to 60.
        var layout = Add<VerticalLayoutGroup>(dropdown.Template.Scenode, "layout", w: 0, h: 0);
        ((RectTransform)layout.Transform).AnchorMin = default;
        ((RectTransform)layout.Transform).AnchorMax = Vector2.One;
        dropdown.ItemText = AddText(Add<Image>(layout.Scenode, "line", w: 120, h: 20).Scenode, "label", 120, 20);
        dropdown.Template.Scenode.SetActive(false);
        dropdown.Options = [new OptionData { Text = "low" }, new OptionData { Text = "middle" }, new OptionData { Text = "high" }];
        var chosen = new List<int>();
        dropdown.OnValueChanged.AddListener(chosen.Add);
        // This later sibling covers the whole canvas, and the list has to open above it. It takes
        // no rays, or UiDriver.Click would report the dropdown as covered.
        Add<Image>(canvas, "later", w: 400, h: 300).RaycastTarget = false;

        UiDriver.Click(dropdown);
        var lines = dropdown.Transform.Find("Dropdown List/layout")!;
        Assert.Equal(["low", "middle", "high"], lines.Select(line => line.Scenode.GetComponentInChildren<SdfText>()!.text));
        var list = (RectTransform)lines.Parent!;
        Assert.Equal((60f, 65f), (list.Rect.Height, list.Transform.TransformPoint(list.Rect.Min).Y));   // no room below: upwards, from the upper edge
        Assert.StartsWith("Blocker", HitsAt(10, 290));

        UiDriver.Click(lines.GetChild(2));
        // Assert.Single returns the one entry, so this also checks that the choice was told
        // exactly once.
        Assert.Equal((2, "high", 2), (dropdown.Value, dropdown.CaptionText.text, Assert.Single(chosen)));
        Assert.Equal("", HitsAt(10, 290));
        Assert.Null(dropdown.Transform.Find("Dropdown List"));

        // A press on the blocker closes the list without choosing: chosen keeps its one entry from
        // before.
        UiDriver.Click(dropdown);
        UiDriver.MoveTo(new Vector2(10, 290));
        UiDriver.Press();
        UiDriver.Release();
        EngineHost.Step(0.02f);
        Assert.Null(dropdown.Transform.Find("Dropdown List"));
        Assert.Single(chosen);
    }

    [Fact]
    public void A_long_list_scrolls_and_shows_the_chosen_line()
    {
        var dropdown = Add<Image>(canvas, "dropdown", w: 120, h: 30).Scenode.AddComponent<SdfDropdown>();
        dropdown.Template = Add<Image>(dropdown.Scenode, "template", w: 120, h: 100).RectTransform;
        var layout = Add<VerticalLayoutGroup>(dropdown.Template.Scenode, "lines", w: 120, h: 20);
        // Anchored and pivoted at its top, the content grows downwards as lines are added.
        var lines = (RectTransform)layout.Transform;
        (lines.AnchorMin, lines.AnchorMax, lines.Pivot) = (new Vector2(0.5f, 1), new Vector2(0.5f, 1), new Vector2(0.5f, 1));
        Add<Image>(layout.Scenode, "line", w: 120, h: 20);
        var scroll = dropdown.Template.Scenode.AddComponent<ScrollRect>();
        (scroll.Content, scroll.Viewport) = (lines, dropdown.Template);
        dropdown.Template.Scenode.SetActive(false);
        dropdown.Options = [.. Enumerable.Range(0, 20).Select(number => new OptionData { Text = $"{number}" })];
        dropdown.Value = 19;

        UiDriver.Click(dropdown);
        var list = (RectTransform)dropdown.Transform.Find("Dropdown List")!;
        var last = (RectTransform)list.Find("lines")!.GetChild(19);
        Assert.Equal(100, list.Rect.Height);
        Assert.Equal(list.TransformPoint(list.Rect.Min).Y, last.TransformPoint(last.Rect.Min).Y, 0.1f);
    }
}
