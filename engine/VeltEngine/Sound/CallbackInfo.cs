using VeltEngine;

namespace Sonvex;

public class CallbackInfo
{
    /// <summary>0 for an event that did not play.</summary>
    public uint PlayingId;
    public Scenode? On;
}
