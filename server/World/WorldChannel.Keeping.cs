using VexorServer.Keeping;

namespace VexorServer.World;

// What outlives the server.
partial class WorldChannel
{
    const int KeepMs = 2000;

    readonly Dictionary<Player, KeptRecord<KeptCharacter>> keptCharacters = [];
    long keptAt;
    bool hasFailed;

    /// <summary>Writes whatever has changed.</summary>
    public void Keep()
    {
        if (options.Kept.Folder == null)
            return;
        keptAt = Now;
        try
        {
            foreach (var (player, record) in keptCharacters)
                record.Write(player.Keep());
            home.Keep();
        }
        catch (IOException e)
        {
            if (!hasFailed)
                Console.Error.WriteLine($"The world cannot be kept: {e.Message}");
            hasFailed = true;
        }
    }

    Player Make(string account, string name)
    {
        var record = new KeptRecord<KeptCharacter>(options.Kept, "characters", $"{account}\n{name}");
        var kept = record.Read();
        var player = new Player(account, name, NumberOf(account, name), scenes.GetValueOrDefault(kept?.Scene ?? 0) ?? scenes.Values.First(), kept);
        keptCharacters.Add(player, record);
        return player;
    }
}
