namespace Zservice;

/// <summary>The server's scene that the player is in or enters; 0 before the first and after the sign-out.</summary>
public sealed class ServerScene
{
    public int Id { get; set; }

    /// <summary>Tells apart the copies of one scene.</summary>
    public string? Guid { get; set; }
}
