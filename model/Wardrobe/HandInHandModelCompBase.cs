namespace Orvex.ZGame;

/// <summary>Holds the hand of somebody who walks along.</summary>
public abstract class HandInHandModelCompBase : ZModelComp;
