namespace Orvex.ZGame;

/// <summary>Moves the line of a fishing rod.</summary>
public abstract class AnimFishingCompBase : ZModelComp;
