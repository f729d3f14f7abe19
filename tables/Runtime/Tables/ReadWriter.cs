/*
 * Loads a table or record from its base file and then from the season files that exist, in a fixed
 * order. A subclass calls Init, which builds the paths; ReadBinary fetches each block from the
 * source and hands it to the subclass's Load. The source and the season are taken from
 * TableEnvironment at that moment, so both must be set before.
 */
using System.Buffers;
using DAraz;

namespace Halvor.Table;

/// <summary>Reads the file of a table or record and the files that seasons lay over it.</summary>
public abstract class ReadWriter
{
    public string FileName { get; private set; } = "";

    public abstract string Suffix { get; }

    public abstract void Clear();

    /// <summary>Takes over the block of one file. With <paramref name="clearData"/> it replaces what was loaded before.</summary>
    public abstract bool Load(IMemoryOwner<byte> memoryOwner, bool clearData);

    protected void Init(string fileName, string path, bool clearData)
    {
        FileName = fileName;
        var source = TableEnvironment.Source;
        var season = TableEnvironment.SeasonId;

        // The base file is read without asking Exists, so its absence is logged, while absent
        // season files are passed over silently.
        ReadBinary(Join(path, fileName + Suffix), clearData);
        // Additive files pile up from season 1 to the current one. In season 2, Item.ctb is
        // followed by Season1/Item_Season1.ctb and Season2/Item_Season2.ctb. They pass false, as
        // clearing would drop the base rows.
        for (var i = 1; i <= season; i++)
            if (GetAdditiveSeasonFilePathBinary(path, fileName, GetSeasonStr(i), Suffix) is var additive && source.Exists(additive))
                ReadBinary(additive, false);
        // Only the current season's replacement is looked for, such as
        // Season2/Replace/Item_Season2.ctb. It comes last, and when clearData is true a keyed
        // table drops everything read before it.
        if (GetReplaceSeasonFilePathBinary(path, fileName, GetSeasonStr(season), Suffix) is var replacing && source.Exists(replacing))
            ReadBinary(replacing, clearData);
    }

    void ReadBinary(string fileName, bool clearData)
    {
        if (TableEnvironment.Source.Read(fileName) is not { } block)
        {
            ZDebug.LogError($"ReadBinary Error: Read file {fileName} failed !!!");
            return;
        }
        try
        {
            Load(block, clearData);
        }
        catch (Exception e)
        {
            // Adds the file name to the message and keeps the first exception as the inner one.
            throw new InvalidDataException($"{fileName}: {e.Message}", e);
        }
    }

    public static string GetSeasonStr(int seasonId) => $"Season{seasonId}";

    public static string GetSeasonFileName(string fileName, string seasonStr, string suffix) => $"{fileName}_{seasonStr}{suffix}";

    public static string GetAdditiveSeasonFilePathBinary(string path, string tableFileName, string seasonStr, string suffix) =>
        Join(path, seasonStr, GetSeasonFileName(tableFileName, seasonStr, suffix));

    public static string GetReplaceSeasonFilePathBinary(string path, string tableFileName, string seasonStr, string suffix) =>
        Join(path, seasonStr, "Replace", GetSeasonFileName(tableFileName, seasonStr, suffix));

    static string Join(string path, params ReadOnlySpan<string> parts)
    {
        // The path a\b joined with x gives a/b/x; an empty path gets no slash and leaves just x.
        path = path.Replace('\\', '/');
        if (path.Length > 0 && !path.EndsWith('/'))
            path += "/";
        return path + string.Join('/', parts);
    }
}
