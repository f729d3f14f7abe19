namespace Orvex.ZGame.AttrComponent;

/// <summary>The entity whose attribute tells the states that objects have for everybody.</summary>
public struct AttrServerStateObjectComponent;
