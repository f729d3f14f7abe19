using Zlife;

namespace VexorServer.World;

// What somebody says reaches all who see him, and is kept nowhere.
public sealed partial class Player
{
    const int LongestLine = 200, MostLines = 5;
    const long OftenMs = 10_000;

    readonly Queue<long> saidAt = new();

    internal SayResult Say(string text)
    {
        // A line stays one.
        var line = string.Join(' ', text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        if (line.Length > LongestLine)
            return SayResult.TooLong;
        if (!IsInScene || line.Length == 0)
            return SayResult.NobodyThere;
        while (saidAt.TryPeek(out var at) && Scene.Now - at > OftenMs)
            saidAt.Dequeue();
        if (saidAt.Count == MostLines)
            return SayResult.TooOften;
        saidAt.Enqueue(Scene.Now);
        var said = new SaidLine { Speaker = Uuid, Name = Name, Text = line };
        foreach (var listener in Scene.Players)
            if (listener.IsInScene && listener.Seen.Contains(Uuid))
                listener.Notify(said);
        foreach (var visitor in Scene.Actors.OfType<Visitor>())
            visitor.Hear(this);
        return SayResult.Said;
    }
}
