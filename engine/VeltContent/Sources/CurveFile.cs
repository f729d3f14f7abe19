namespace VeltContent.Sources;

/// <summary>
/// Turns rows of a time and the values there into a curve file: its length and then, for each value, the number of keys and the
/// keys. The curve runs smoothly through the rows and never beyond them; it has no key in a row that says null for it.
/// </summary>
static class CurveFile
{
    public const string Suffix = ".curve.json";

    const float Weight = 1 / 3f;

    public static byte[] Read(string file)
    {
        var rows = ContentJson.Read<float?[][]>(file);
        if (rows.Length == 0 || rows[0].Length < 2 || rows.Any(row => row.Length != rows[0].Length))
            throw new ContentException(file, "every row needs a time and equally many values");
        for (var i = 0; i < rows.Length; i++)
            if (rows[i][0] == null || i > 0 && rows[i][0] <= rows[i - 1][0])
                throw new ContentException(file, "the rows have to be in the order of their times");
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(rows[^1][0]!.Value);
        for (var column = 1; column < rows[0].Length; column++)
            Write(writer, [.. from row in rows where row[column] != null select (row[0]!.Value, row[column]!.Value)]);
        return bytes.ToArray();
    }

    static void Write(BinaryWriter writer, (float Time, float Value)[] keys)
    {
        writer.Write((ushort)keys.Length);
        for (var i = 0; i < keys.Length; i++)
        {
            var slope = SlopeAt(keys, i);
            foreach (var number in (ReadOnlySpan<float>)[keys[i].Time, keys[i].Value, slope, slope, Weight, Weight])
                writer.Write(number);
        }
    }

    static float SlopeAt((float Time, float Value)[] keys, int i)
    {
        if (keys.Length == 1)
            return 0;
        if (i > 0 && i < keys.Length - 1)
            return Between(i - 1) * Between(i) > 0 ? (Between(i - 1) + Between(i)) / 2 : 0;
        // The ends go on as the bend beside them began.
        var (outer, inner) = i == 0 ? (0, 1) : (i - 1, i - 1);
        var straight = Between(outer);
        var slope = keys.Length == 2 ? straight : (3 * straight - SlopeAt(keys, inner)) / 2;
        return slope * straight > 0 ? slope : 0;

        float Between(int k) => (keys[k + 1].Value - keys[k].Value) / (keys[k + 1].Time - keys[k].Time);
    }
}
