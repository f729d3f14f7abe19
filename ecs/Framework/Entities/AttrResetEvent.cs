namespace Orvex.ZGame.Pure;

/// <summary>A full set of attributes is about to replace those of the entity.</summary>
public struct AttrResetEvent : IPureEntityEvent
{
    public ZPureEntity Entity { get; set; }
}
