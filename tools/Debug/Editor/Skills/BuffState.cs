namespace Magic;

/// <summary>The timeline of a buff that is edited.</summary>
public sealed class BuffState
{
    public int id;
    public string assetPath = "";
}
