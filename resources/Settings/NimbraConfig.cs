namespace ZResource;

/// <summary>Settings of the publisher's cloud.</summary>
public sealed class NimbraConfig
{
    /// <summary>Those of this build.</summary>
    public static NimbraConfig Current { get; internal set; } = new();

    /// <summary>Given by the publisher, like the keys.</summary>
    public uint GameId { get; set; }

    public string GameKey { get; set; } = "";
    public string VoiceId { get; set; } = "";
    public string VoiceKey { get; set; } = "";

    /// <summary>Asked for new versions.</summary>
    public uint PorpexChannel { get; set; }

    /// <summary>Resources are downloaded from it.</summary>
    public uint GlobbinChannel { get; set; }

    public bool IsPreRelease { get; set; }
}
