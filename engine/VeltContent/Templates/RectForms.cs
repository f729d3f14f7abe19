/*
 * Turns a rectangle given in JSON into the transform fields that place it. Parse passes an object
 * through field by field; an array must start with the form's name, which decides how the up to
 * four numbers after it become anchors, pivot, size and position. An unknown name or a non-number
 * throws.
 */
using System.Text.Json;

namespace VeltContent.Templates;

/// <summary>
/// The short forms of a rectangle's place: ["fill", left, bottom, right, top]; ["top-left", w, h, x, y] and the other eight points;
/// ["row-top", h, y, left, right] and ["column-left", w, x, bottom, top], stretched along one axis.
/// </summary>
static class RectForms
{
    static readonly Dictionary<string, float> Horizontal = new() { ["left"] = 0, ["center"] = 0.5f, ["right"] = 1 };
    static readonly Dictionary<string, float> Vertical = new() { ["bottom"] = 0, ["center"] = 0.5f, ["top"] = 1 };

    /// <exception cref="FormatException">There is no such form.</exception>
    public static Dictionary<string, JsonElement> Parse(JsonElement json)
    {
        if (json.ValueKind == JsonValueKind.Object)
            return json.EnumerateObject().ToDictionary(field => field.Name, field => field.Value);
        if (json.ValueKind != JsonValueKind.Array || json.GetArrayLength() is < 1 or > 5 || json[0].ValueKind != JsonValueKind.String)
            throw new FormatException($"{json} is no rectangle");
        var form = json[0].GetString()!;
        // Numbers left out stay 0, so ["fill"] alone covers the whole parent.
        var n = new float[4];
        for (var i = 1; i < json.GetArrayLength(); i++)
            n[i - 1] = json[i].ValueKind == JsonValueKind.Number ? json[i].GetSingle() : throw new FormatException($"{json} is no rectangle");

        // The size is relative to the stretched anchors: 10, 20, 30, 40 give a size of (-40, -60)
        // and a position of (-10, -10).
        if (form == "fill")
            return Fields((0, 0), (1, 1), (0.5f, 0.5f), (-n[0] - n[2], -n[1] - n[3]), ((n[0] - n[2]) / 2, (n[1] - n[3]) / 2));
        if (form.StartsWith("row-", StringComparison.Ordinal) && Vertical.TryGetValue(form[4..], out var row))
            return Fields((0, row), (1, row), (0.5f, row), (-n[2] - n[3], n[0]), ((n[2] - n[3]) / 2, n[1]));
        if (form.StartsWith("column-", StringComparison.Ordinal) && Horizontal.TryGetValue(form[7..], out var column))
            return Fields((column, 0), (column, 1), (column, 0.5f), (n[0], -n[2] - n[3]), (n[1], (n[2] - n[3]) / 2));

        var parts = form.Split('-');
        // "top-left" names the vertical first; "left" and "center" are taken as horizontal with a
        // centered vertical, and "top" the other way round. A misspelt "row-" or "column-" form
        // also ends here and throws.
        var (y, x) = parts.Length == 2 ? (parts[0], parts[1]) : Horizontal.ContainsKey(form) ? ("center", form) : (form, "center");
        if (parts.Length > 2 || !Vertical.TryGetValue(y, out var vertical) || !Horizontal.TryGetValue(x, out var horizontal))
            throw new FormatException($"\"{form}\" is no place for a rectangle");
        return Fields((horizontal, vertical), (horizontal, vertical), (horizontal, vertical), (n[0], n[1]), (n[2], n[3]));
    }

    /// <summary>
    /// Expects the order anchor minimum, anchor maximum, pivot, size, position.
    /// </summary>
    static Dictionary<string, JsonElement> Fields(params (float X, float Y)[] v) => new()
    {
        ["anchorMin_"] = Pair(v[0]), ["anchorMax_"] = Pair(v[1]), ["pivot_"] = Pair(v[2]), ["sizeDelta_"] = Pair(v[3]), ["anchoredPosition_"] = Pair(v[4]),
    };

    static JsonElement Pair((float X, float Y) v) => JsonSerializer.SerializeToElement(new[] { v.X, v.Y });
}
