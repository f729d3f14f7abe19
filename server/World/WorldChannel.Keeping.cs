/*
 * Loads and saves the characters of the world. Make ties each new player to the record it was read
 * from, and Keep later writes through those same pairs, then lets the home keep itself.
 */
using VexorServer.Keeping;

namespace VexorServer.World;

// What outlives the server.
partial class WorldChannel
{
    const string Characters = "characters";

    readonly Dictionary<Player, KeptRecord<KeptCharacter>> keptCharacters = [];

    /// <summary>Writes whatever has changed.</summary>
    public void Keep()
    {
        if (options.Kept.Folder == null)
            return;
        foreach (var (player, record) in keptCharacters)
            record.Write(player.Keep());
        home.Keep();
    }

    static string KeptName(string account, string name) => $"{account}\n{name}";

    Player Make(string account, string name)
    {
        var record = new KeptRecord<KeptCharacter>(options.Kept, Characters, KeptName(account, name));
        var kept = record.Read(Player.Check);
        // A character with nothing kept, or whose kept scene is not among the loaded ones, begins
        // in the first scene.
        var player = new Player(account, name, NumberOf(account, name), scenes.GetValueOrDefault(kept?.Scene ?? 0) ?? scenes.Values.First(), kept);
        keptCharacters.Add(player, record);
        return player;
    }
}
