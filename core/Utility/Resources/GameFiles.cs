namespace Orvex.Utility;

/// <summary>The way from here to the game's data. The client sets it before its managers start.</summary>
public static class GameFiles
{
    static IGameFiles? source;

    public static IGameFiles Source
    {
        get => source ?? throw new InvalidOperationException("No source of game files was set.");
        set => source = value;
    }

    public static Stream? ReadStream(string fileName) => Source.ReadStream(fileName);
}
