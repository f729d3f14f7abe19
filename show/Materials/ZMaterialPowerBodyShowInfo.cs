namespace Orvex.ZGame;

/// <summary>Shows nothing of its own; it is there for its time.</summary>
public sealed class ZMaterialPowerBodyShowInfo : ZMaterialShowInfo<ZMaterialPowerBodyShowInfo>;
