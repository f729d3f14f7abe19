/*
 * Checks how short JSON arrays for rectangles are turned into the five stored layout fields, and
 * which arrays are refused.
 */
using System.Text.Json;
using VeltContent.Templates;

namespace Engine.Tests.Content;

public class RectFormTests
{
    /// <summary>
    /// Insets come as left, bottom, right, top. For fill 1, 2, 3, 4 the size is -(1 + 3) and -(2 +
    /// 4), and the position (1 - 3) / 2 and (2 - 4) / 2. A row takes height, y, left and right; a
    /// column takes width, x, bottom and top.
    /// </summary>
    [Theory]   // anchors from, to, pivot, size beyond them, position
    [InlineData("""["fill", 1, 2, 3, 4]""", "0 0", "1 1", "0.5 0.5", "-4 -6", "-1 -1")]
    [InlineData("""["center", 10, 20]""", "0.5 0.5", "0.5 0.5", "0.5 0.5", "10 20", "0 0")]
    [InlineData("""["top", 10, 20, 1, -2]""", "0.5 1", "0.5 1", "0.5 1", "10 20", "1 -2")]
    [InlineData("""["left", 10, 20]""", "0 0.5", "0 0.5", "0 0.5", "10 20", "0 0")]
    [InlineData("""["bottom-right", 10, 20, -5, 5]""", "1 0", "1 0", "1 0", "10 20", "-5 5")]
    [InlineData("""["row-top", 30, -4, 10, 20]""", "0 1", "1 1", "0.5 1", "-30 30", "-5 -4")]
    [InlineData("""["column-right", 30, -4, 10, 20]""", "1 0", "1 1", "1 0.5", "30 -30", "-4 -5")]
    public void Short_forms_place_a_rectangle(string json, string from, string to, string pivot, string size, string position)
    {
        var fields = RectForms.Parse(JsonDocument.Parse(json).RootElement);
        // Numbers are joined as text, so one comparison shows all five fields.
        Assert.Equal([from, to, pivot, size, position],
            new[] { "anchorMin_", "anchorMax_", "pivot_", "sizeDelta_", "anchoredPosition_" }.Select(f => string.Join(' ', fields[f].EnumerateArray().Select(n => n.GetSingle()))));
    }

    /// <summary>
    /// An unknown place, too many parts, text for a number, an empty array and a bare number all
    /// give FormatException.
    /// </summary>
    [Theory]
    [InlineData("""["middle", 1, 2]""")]
    [InlineData("""["top-left-right"]""")]
    [InlineData("""["fill", "1"]""")]
    [InlineData("""[]""")]
    [InlineData("3")]
    public void Others_are_refused(string json) => Assert.Throws<FormatException>(() => RectForms.Parse(JsonDocument.Parse(json).RootElement));
}
