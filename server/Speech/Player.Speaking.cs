/*
 * Tidies and checks a player's line, then hands it to the players in the scene who see him and
 * tells the visitors there that he spoke. Only a line that passes all checks counts against the
 * limit.
 */
using Zlife;

namespace VexorServer.World;

// What somebody says reaches all who see him, and is kept nowhere.
public sealed partial class Player
{
    const int LongestLine = 200, MostLines = 5, RecordLength = 32;
    const long OftenMs = 10_000;

    readonly Queue<long> saidAt = new();

    /// <param name="record">The number of a spoken message.</param>
    internal SayResult Say(string text, string record = "")
    {
        // A line stays one.
        var line = string.Join(' ', text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        if (line.Length > LongestLine)
            return SayResult.TooLong;
        // A malformed record is dropped without refusing the line, so its text can still go out.
        if (record.Length != RecordLength || !record.All(char.IsAsciiHexDigitLower))
            record = "";
        if (!IsInScene || line.Length + record.Length == 0)
            return SayResult.NobodyThere;
        // After five lines at 0 to 4 s, a sixth is refused until the first is more than 10 s old.
        while (saidAt.TryPeek(out var at) && Scene.Now - at > OftenMs)
            saidAt.Dequeue();
        if (saidAt.Count == MostLines)
            return SayResult.TooOften;
        saidAt.Enqueue(Scene.Now);
        var said = new SaidLine { Speaker = Uuid, Name = Name, Text = line, Record = record };
        foreach (var listener in Scene.Players)
            if (listener.IsInScene && listener.Seen.Contains(Uuid))
                listener.Notify(said);
        foreach (var visitor in Scene.Actors.OfType<Visitor>())
            visitor.Hear(this);
        return SayResult.Said;
    }
}
