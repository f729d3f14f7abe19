/*
 * Reads numbers, flags, durations, vectors, arrays and tables from configuration text. The readers
 * of single values do the parsing; the array readers hand them to Split, and Table applies an
 * array reader to each row. Vectors go through Components, which reads a float array and checks
 * its length. All number parsing uses one fixed culture, so the machine's settings don't change a
 * result.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using DAraz;

namespace Orvex;

/// <summary>
/// Configuration values from their text form: elements are separated by "=", rows by "|".
/// What cannot be read as a number is 0.
/// </summary>
public static partial class TableUtil
{
    public const string ARRAY_SPLIT = "=";
    public const string TABLE_SPLIT = "|";
    public const string ARRAY_SPLIT_EX = "==";
    public const string TABLE_SPLIT_EX = "||";
    public const string FIELD_SPLIT = "_";
    public const string KEYVALUE_SPLIT = "#";
    public const string TRIPLE_ARRAY_SPLIT = "&";
    public const string TRIPLE_ARRAY_SPLIT_EX = "&&";

    /// <summary>
    /// Allows signs, exponents and group commas, so "1,234.5" reads as 1234.5.
    /// </summary>
    const NumberStyles Decimal = NumberStyles.Float | NumberStyles.AllowThousands;

    // The client always runs with the number format of "en-US", which this is.
    static readonly CultureInfo culture = CultureInfo.InvariantCulture;

    /// <summary>
    /// Gives Split an element reader for texts that are kept as they are.
    /// </summary>
    public static string Str2string(string str) => str;

    /// <summary>
    /// "True" and "false" count in any case; other text is true only as a positive integer, so "2"
    /// is true while "-1" and "yes" are false.
    /// </summary>
    public static bool Str2bool(string? str) => bool.TryParse(str, out var flag) ? flag : Str2int(str) > 0;

    /// <summary>
    /// The integer style refuses commas, so a failed text is tried again without them: "1,234"
    /// gives 1234. Null, "1.5" and numbers out of range fail both times and give 0.
    /// </summary>
    public static int Str2int(string? str) =>
        int.TryParse(str, NumberStyles.Integer, culture, out var value) || int.TryParse(str?.Replace(",", ""), NumberStyles.Integer, culture, out value) ? value : 0;

    public static long Str2int64(string? str) =>
        long.TryParse(str, NumberStyles.Integer, culture, out var value) || long.TryParse(str?.Replace(",", ""), NumberStyles.Integer, culture, out value) ? value : 0;

    /// <summary>
    /// Has no second try without commas: "1,234" gives 0 here.
    /// </summary>
    public static short Str2short(string? str) => short.TryParse(str, NumberStyles.Integer, culture, out var value) ? value : (short)0;

    public static float Str2float(string? str) => float.TryParse(str, Decimal, culture, out var value) ? value : 0;

    public static double Str2double(string? str) => double.TryParse(str, Decimal, culture, out var value) ? value : 0;

    /// <summary>Seconds of a duration such as "1d2h30m" or "90".</summary>
    public static int Str2TimeSpan(string? str)
    {
        // Adds up all number and unit pairs: "1d2h30m" is 86400 + 7200 + 1800 = 95400. Null has no
        // matches and stays 0.
        var seconds = 0;
        foreach (Match match in Duration().Matches(str?.ToLowerInvariant() ?? ""))
            seconds += int.Parse(match.Groups["value"].ValueSpan, culture) * match.Groups["unit"].Value switch
            {
                "d" => 86400,
                "h" => 3600,
                "m" => 60,
                _ => 1,
            };
        return seconds;
    }

    /// <summary>
    /// The unit may be missing, which makes a bare number count as seconds. Capital units match
    /// only because the caller lowers the text first.
    /// </summary>
    [GeneratedRegex("(?<value>[0-9]+)(?<unit>[dhms]?)")]
    private static partial Regex Duration();

    public static int[] Str2int_array(string? str, string split) => Split(str, split, Str2int);

    public static long[] Str2int64_array(string? str, string split) => Split(str, split, Str2int64);

    public static float[] Str2number_array(string? str, string split) => Split(str, split, Str2float);

    public static float[] Str2TimeSpan_array(string? str, string split) => Split(str, split, s => (float)Str2TimeSpan(s));

    public static string[] Str2String_array(string? str) => Split(str, ARRAY_SPLIT, Str2string);

    public static int[,] Str2int_table(string? str) => Table(str, row => Str2int_array(row, ARRAY_SPLIT));

    public static float[,] Str2number_table(string? str) => Table(str, row => Str2number_array(row, ARRAY_SPLIT));

    public static string[,] Str2String_table(string? str) => Table(str, Str2String_array);

    /// <summary>
    /// Null or empty text gives no elements, not one empty element. Empty pieces in between are
    /// kept, so later ones hold their positions: "1==2" split at "=" reads as 1, 0, 2.
    /// </summary>
    static T[] Split<T>(string? str, string split, Func<string, T> element) =>
        string.IsNullOrEmpty(str) ? [] : Array.ConvertAll(str.Split(split), s => element(s));

    /// <summary>As wide as the longest row; what shorter ones lack stays at its default.</summary>
    static T[,] Table<T>(string? str, Func<string, T[]> read)
    {
        // "1=2|3" becomes two rows of two columns, with 3 and 0 in the second.
        var rows = Split(str, TABLE_SPLIT, read);
        // Max throws on an empty sequence, so a table without rows gets width 0 directly.
        var table = new T[rows.Length, rows.Length == 0 ? 0 : rows.Max(r => r.Length)];
        for (var y = 0; y < rows.Length; y++)
            for (var x = 0; x < rows[y].Length; x++)
                table[y, x] = rows[y][x];
        return table;
    }

    /// <summary>
    /// Components beyond the second are ignored; with fewer than two the result is the zero vector.
    /// </summary>
    public static Vector2 Str2vector2(string? str) => Components(str, 2, nameof(Str2vector2)) is [var x, var y, ..] ? new(x, y) : default;

    public static Vector3 Str2vector3(string? str) => Components(str, 3, nameof(Str2vector3)) is [var x, var y, var z, ..] ? new(x, y, z) : default;

    static float[] Components(string? str, int count, string caller)
    {
        var values = Str2number_array(str, ARRAY_SPLIT);
        // Empty text is a valid way to leave a vector out and logs nothing. Too few components,
        // such as "1=2" for three, are logged under the caller's name.
        if (values.Length > 0 && values.Length < count)
            ZDebug.LogError($"{caller} error {str}");
        return values;
    }
}
