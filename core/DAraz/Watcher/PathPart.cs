namespace DAraz.ZWatcher;

/// <summary>One step of the way from a data root to what is watched: into a member, into one entry of a map, or into every entry.</summary>
public partial record struct PathPart
{
    public string? Member { get; set; }

    public PathPartType Type { get; set; }

    public object? Index { get; set; }
}
