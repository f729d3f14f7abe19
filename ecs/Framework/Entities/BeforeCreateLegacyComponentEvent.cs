namespace Orvex.ZGame.Pure;

/// <summary>An entity is being created; its component objects do not exist yet.</summary>
public struct BeforeCreateLegacyComponentEvent : IPureEntityEvent
{
    public ZPureEntity Entity { get; set; }
}
