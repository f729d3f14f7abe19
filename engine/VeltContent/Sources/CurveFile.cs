namespace VeltContent.Sources;

/// <summary>
/// Turns rows of a time and the values there into a curve file: its length and then, for each value, the number of keys and the
/// keys. The curve runs smoothly through the rows and never beyond them.
/// </summary>
static class CurveFile
{
    public const string Suffix = ".curve.json";

    const float Weight = 1 / 3f;

    public static byte[] Read(string file)
    {
        var rows = ContentJson.Read<float[][]>(file);
        if (rows.Length == 0 || rows[0].Length < 2 || rows.Any(row => row.Length != rows[0].Length))
            throw new ContentException(file, "every row needs a time and equally many values");
        for (var i = 1; i < rows.Length; i++)
            if (rows[i][0] <= rows[i - 1][0])
                throw new ContentException(file, "the rows have to be in the order of their times");
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(rows[^1][0]);
        for (var column = 1; column < rows[0].Length; column++)
            Write(writer, rows, column);
        return bytes.ToArray();
    }

    static void Write(BinaryWriter writer, float[][] rows, int column)
    {
        writer.Write((ushort)rows.Length);
        for (var i = 0; i < rows.Length; i++)
        {
            var slope = SlopeAt(rows, i, column);
            foreach (var number in (ReadOnlySpan<float>)[rows[i][0], rows[i][column], slope, slope, Weight, Weight])
                writer.Write(number);
        }
    }

    static float SlopeAt(float[][] rows, int i, int column)
    {
        if (rows.Length == 1)
            return 0;
        if (i > 0 && i < rows.Length - 1)
            return Between(i - 1) * Between(i) > 0 ? (Between(i - 1) + Between(i)) / 2 : 0;
        // The ends go on as the bend beside them began.
        var (outer, inner) = i == 0 ? (0, 1) : (i - 1, i - 1);
        var straight = Between(outer);
        var slope = rows.Length == 2 ? straight : (3 * straight - SlopeAt(rows, inner, column)) / 2;
        return slope * straight > 0 ? slope : 0;

        float Between(int k) => (rows[k + 1][column] - rows[k][column]) / (rows[k + 1][0] - rows[k][0]);
    }
}
