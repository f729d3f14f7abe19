namespace ZResource;

/// <summary>How a request for a <see cref="Held{T}"/> ended.</summary>
public enum HeldLoad
{
    /// <summary>Another request came, or nobody wants it any more.</summary>
    Overtaken,

    Missing,

    /// <summary>What was there has been loaded again.</summary>
    Same,

    /// <summary>Another one is there now, or none any more.</summary>
    Changed,
}
