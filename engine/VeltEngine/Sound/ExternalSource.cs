namespace Sonvex;

/// <summary>The file that takes the place of an open source in an event.</summary>
public struct ExternalSource
{
    /// <summary>Id of the source's name.</summary>
    public uint Cookie;
    public string File;
    /// <summary>The file itself says how it is packed.</summary>
    public uint Codec;
}
