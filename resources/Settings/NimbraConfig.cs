namespace ZResource;

/// <summary>Settings of the publisher's cloud.</summary>
public sealed class NimbraConfig
{
    /// <summary>Asked for new versions.</summary>
    public uint PorpexChannel { get; set; }

    /// <summary>Resources are downloaded from it.</summary>
    public uint GlobbinChannel { get; set; }

    public bool IsPreRelease { get; set; }
}
