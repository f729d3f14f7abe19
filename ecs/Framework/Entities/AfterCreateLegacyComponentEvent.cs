namespace Orvex.ZGame.Pure;

/// <summary>The component objects of a new entity exist. After this event the entity counts as alive.</summary>
public struct AfterCreateLegacyComponentEvent : IPureEntityEvent
{
    public ZPureEntity Entity { get; set; }
}
