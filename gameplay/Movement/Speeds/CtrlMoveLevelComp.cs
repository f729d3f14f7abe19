namespace Orvex.ZGame;

/// <summary>The level of whoever steers the entity here.</summary>
public sealed class CtrlMoveLevelComp : MoveLevelComp;
