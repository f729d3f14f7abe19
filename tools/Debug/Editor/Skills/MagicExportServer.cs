namespace Magic;

/// <summary>When the actions of a skill happen, for the server.</summary>
public sealed class MagicExportServer
{
    public List<ActionDataServer> actions = [];
    public int id;
}
