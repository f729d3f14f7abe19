/*
 * Reads small texts from the game's resources, keeping the season number after its first
 * successful read but reading the version texts anew on each call.
 */
using DAraz;
using Orvex.Utility;

namespace Orvex.Core;

partial class GameContext
{
    /// <summary>
    /// Cannot be 0, which ReadSeason returns for text that is no number.
    /// </summary>
    const int NotRead = -1;

    static int mSeasonId = NotRead;

    /// <summary>Read from the resources when it is first asked for.</summary>
    public static int SeasonId
    {
        get
        {
            if (mSeasonId == NotRead)
                mSeasonId = ReadSeason();
            return mSeasonId;
        }
    }

    /// <summary>Empty when the resources do not tell.</summary>
    public static string GetProtocolVersionJsonStr() => ReadText("protocol_version.json") ?? "";

    /// <inheritdoc cref="GetProtocolVersionJsonStr"/>
    public static string GetConfigVersionJsonStr() => ReadText("config_version.json") ?? "";

    static int ReadSeason()
    {
        const string name = "season.txt";
        try
        {
            var text = ReadText(name) ?? throw new FileNotFoundException("The resources name no season.", name);
            return int.TryParse(text, out var season) ? season : 0;
        }
        catch (Exception e)
        {
            ZDebug.LogError("read season error, error={0}", e);
            // Leaves mSeasonId unassigned, so the next access to SeasonId tries to read again.
            throw;
        }
    }

    /// <summary>
    /// Null means there is no such stream: ReadSeason throws on it, the JSON getters return an
    /// empty text.
    /// </summary>
    static string? ReadText(string name)
    {
        using var stream = GameFiles.ReadStream(name);
        return stream == null ? null : new StreamReader(stream).ReadToEnd();
    }
}
