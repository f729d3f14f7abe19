/*
 * Turns one JSON value into an object of a given type. Parse chooses by type: enums, characters
 * and types with a notation of their own come first, then those in Rows that are written as a list
 * of numbers, and the JSON serializer takes whatever is left. Curves, gradients, bounds and rays
 * call Parse again for their parts.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text.Json;
using VeltEngine;

namespace VeltContent.Graphs;

/// <summary>Reads single values as authors write them.</summary>
static class ValueParser
{
    /// <summary>Types that are written as the row of their numbers.</summary>
    static readonly Dictionary<Type, Func<float[], object>> Rows = new()
    {
        [typeof(Vector2)] = Row<Vector2>,
        [typeof(Vector3)] = Row<Vector3>,
        [typeof(Vector4)] = Row<Vector4>,
        [typeof(Rect)] = Row<Rect>,
        [typeof(Plane)] = Row<Plane>,
        [typeof(Matrix4x4)] = Row<Matrix4x4>,
        [typeof(Keyframe)] = n => new Keyframe { Time = At(n, 0), Value = At(n, 1), InTangent = At(n, 2), OutTangent = At(n, 3) },
        [typeof(CurveKey)] = Row<CurveKey>,
        [typeof(Quaternion)] = n => n.Length == 3 ? Quaternion.Euler(n[0], n[1], n[2]) : Row<Quaternion>(n),
        [typeof(Color)] = n => n.Length == 3 ? new Color(n[0], n[1], n[2]) : Row<Color>(n),
        [typeof(Vector2Int)] = n => new Vector2Int((int)At(n, 0), (int)At(n, 1)),
        [typeof(Vector3Int)] = n => new Vector3Int((int)At(n, 0), (int)At(n, 1), (int)At(n, 2)),
        [typeof(RectInt)] = n => new RectInt((int)At(n, 0), (int)At(n, 1), (int)At(n, 2), (int)At(n, 3)),
    };

    /// <exception cref="FormatException">The value does not fit the type.</exception>
    public static object Parse(Type type, JsonElement json)
    {
        try
        {
            // A number is taken as it stands, even if no member has that value; text must match a
            // member's name, including its case.
            if (type.IsEnum)
                return json.ValueKind == JsonValueKind.Number ? Enum.ToObject(type, json.GetInt64()) : Enum.Parse(type, Text(json));
            // Only the first character counts; an empty text throws IndexOutOfRangeException,
            // which the catch below turns into a FormatException.
            if (type == typeof(char))
                return Text(json)[0];
            // Handles text only; a colour given as a list of numbers goes on to Rows.
            if (type == typeof(Color) && json.ValueKind == JsonValueKind.String)
                return Color.TryParseHtml(json.GetString()!, out var color) ? color : throw new FormatException($"{json} is no colour");
            // The way through Color gives this type the same notations, text or numbers.
            if (type == typeof(Color32))
                return (Color32)(Color)Parse(typeof(Color), json);
            // A number is the finished mask, so 5 means layers 0 and 2, while names are turned
            // into bits by Layers.
            if (type == typeof(LayerMask))
                return (LayerMask)(json.ValueKind == JsonValueKind.Number ? json.GetInt32() : Layers(json));
            if (type == typeof(Bounds))
                return new Bounds((Vector3)Parse(typeof(Vector3), json.GetProperty("center")), (Vector3)Parse(typeof(Vector3), json.GetProperty("size")));
            if (type == typeof(Ray))
                return new Ray((Vector3)Parse(typeof(Vector3), json.GetProperty("origin")), (Vector3)Parse(typeof(Vector3), json.GetProperty("direction")));
            if (type == typeof(KeyframeCurve))
                return Curve(json);
            if (type == typeof(ColorGradient))
                return Gradient(json);
            // Row insists on the exact count, but entries made with At take 0 for what is missing:
            // a Keyframe written as [0, 1] gets two flat tangents.
            if (Rows.TryGetValue(type, out var make))
                return make([.. json.EnumerateArray().Select(n => n.GetSingle())]);
            return json.Deserialize(type) ?? throw new FormatException($"{type.Name} cannot be null");
        }
        catch (Exception e) when (e is InvalidOperationException or JsonException or ArgumentException or KeyNotFoundException or OverflowException or IndexOutOfRangeException)
        {
            // FormatException is not among the types caught, so the more exact messages thrown
            // above, also by nested calls, get through unchanged.
            throw new FormatException($"{json} is no {type.Name}");
        }
    }

    static string Text(JsonElement json) => json.GetString() ?? "";

    static int Layers(JsonElement json)
    {
        var mask = 0;
        // One name may stand without a list. Each name sets the bit of its layer, so names of
        // layers 3 and 8 give 8 + 256 = 264; a negative layer number means the name is unknown.
        foreach (var name in json.ValueKind == JsonValueKind.Array ? json.EnumerateArray().Select(Text) : [Text(json)])
            mask |= LayerMask.NameToLayer(name) is var layer and >= 0 ? 1 << layer : throw new FormatException($"there is no layer {name}");
        return mask;
    }

    /// <summary>An array of [time, value, in tangent, out tangent], or an object with it as "keys" and the wrap modes "pre" and "post".</summary>
    static KeyframeCurve Curve(JsonElement json)
    {
        // The short form has no room for wrap modes, and asking an array for a property would
        // throw, hence the checks of isPlain below.
        var isPlain = json.ValueKind == JsonValueKind.Array;
        var curve = new KeyframeCurve([.. (isPlain ? json : json.GetProperty("keys")).EnumerateArray().Select(key => (Keyframe)Parse(typeof(Keyframe), key))]);
        if (!isPlain && json.TryGetProperty("pre", out var pre))
            curve.PreWrapMode = (CurveWrap)Parse(typeof(CurveWrap), pre);
        if (!isPlain && json.TryGetProperty("post", out var post))
            curve.PostWrapMode = (CurveWrap)Parse(typeof(CurveWrap), post);
        return curve;
    }

    /// <summary>"colors" as [time, colour], "alphas" as [time, alpha], and the "mode".</summary>
    static ColorGradient Gradient(JsonElement json) => new()
    {
        ColorKeys = json.TryGetProperty("colors", out var colors)
            ? [.. colors.EnumerateArray().Select(key => new GradientColorKey { Time = key[0].GetSingle(), Color = (Color)Parse(typeof(Color), key[1]) })] : [],
        AlphaKeys = json.TryGetProperty("alphas", out var alphas)
            ? [.. alphas.EnumerateArray().Select(key => new GradientAlphaKey { Time = key[0].GetSingle(), Alpha = key[1].GetSingle() })] : [],
        Mode = json.TryGetProperty("mode", out var mode) ? (GradientMode)Parse(typeof(GradientMode), mode) : default,
    };

    static float At(float[] numbers, int index) => index < numbers.Length ? numbers[index] : 0;

    /// <summary>
    /// Reads the numbers as the memory of T, so authors must write them in the order of its fields,
    /// and T may consist of floats only. The size check keeps the read within the array: a T of 12
    /// bytes takes exactly 3 numbers.
    /// </summary>
    static object Row<T>(float[] numbers) where T : unmanaged =>
        numbers.Length * sizeof(float) == Unsafe.SizeOf<T>()
            ? MemoryMarshal.Read<T>(MemoryMarshal.AsBytes(numbers.AsSpan()))
            : throw new FormatException($"{typeof(T).Name} has {Unsafe.SizeOf<T>() / sizeof(float)} numbers, not {numbers.Length}");
}
