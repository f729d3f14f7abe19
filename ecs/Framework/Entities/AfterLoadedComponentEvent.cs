namespace Orvex.ZGame.Pure;

/// <summary>The resources of a model are loaded.</summary>
public struct AfterLoadedComponentEvent : IPureEntityEvent
{
    public ZPureEntity Entity { get; set; }
}
