namespace Nimbra;

/// <summary>Which game asks the cloud.</summary>
public sealed class InitializeInfo(long gameId, string gameKey) : LudrinBufferBase
{
    public string? PluginName = "";
    public long GameId = gameId;
    public string? GameKey = gameKey;

    public override void WriteTo(LudrinBufferWriter writer)
    {
        writer.Write(PluginName);
        writer.Write(GameId);
        writer.Write(GameKey);
    }

    public override void ReadFrom(LudrinBufferReader reader)
    {
        reader.Read(ref PluginName);
        reader.Read(ref GameId);
        reader.Read(ref GameKey);
    }
}
