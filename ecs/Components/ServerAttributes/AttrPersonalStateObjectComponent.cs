namespace Orvex.ZGame;

/// <summary>The entity whose attribute tells the states that objects have for this player alone.</summary>
public struct AttrPersonalStateObjectComponent;
