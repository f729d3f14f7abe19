namespace Orvex.ZGame;

/// <summary>Moves hair and back pieces.</summary>
public sealed class ZMountAnimController : ZAnimController;
