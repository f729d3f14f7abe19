using DAraz.Pool.Collections;

namespace Orvex;

partial class TableUtil
{
    /// <summary>A row of six numbers for each key. Signs are dropped, as those who read it expect.</summary>
    public static string ToNumberTableString(VeltEngine.KeyframeCurve curve) => string.Join(TABLE_SPLIT, curve.Keys.Select(k => string.Join(ARRAY_SPLIT,
        new[] { k.Time, k.Value, k.InTangent, k.OutTangent, k.InWeight, k.OutWeight }.Select(v => Math.Abs(v).ToString(culture)))));

    public static float[] ToNumberArray(Vector3 vec) => [vec.X, vec.Y, vec.Z];

    public static float[] ToNumberArray(Vector3[] vecs) => [.. vecs.SelectMany(ToNumberArray)];

    /// <summary>The elements in a rented list, which the caller returns.</summary>
    public static ZList<float> ToFloatList(float[] array)
    {
        var list = ZList<float>.Rent(8, false);
        foreach (var v in array)
            list.Add(v);
        return list;
    }

    public static bool Contains(int[] array, int v) => Array.IndexOf(array, v) >= 0;

    /// <summary>At most four decimals, without zeros at the end.</summary>
    public static string ToExportStr(float f) => SubNumEndZeroStr(f.ToString("f4", culture));

    public static string ToExportStr(Vector2 v) => ToExportStr(v.X) + ARRAY_SPLIT + ToExportStr(v.Y);

    public static string ToExportStr(Vector3 v) => ToExportStr(v.X) + ARRAY_SPLIT + ToExportStr(v.Y) + ARRAY_SPLIT + ToExportStr(v.Z);

    public static int ToExportStr(bool b) => b ? 1 : 0;

    public static string SubNumEndZeroStr(string s)
    {
        while (s.Length > 1 && s.EndsWith('0'))
            s = s[..^1];
        return s.EndsWith('.') ? s[..^1] : s;
    }
}
