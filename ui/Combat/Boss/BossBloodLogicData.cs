namespace Orvex.ZUi;

/// <summary>How full the layers of a boss's bar are, from 0 to 1.</summary>
/// <param name="Shield">of the image with the colours of the rainbow</param>
/// <param name="Rainbow">of the shield's bar</param>
/// <param name="Stage">how large the latest blow was: 0 for none, up to 3</param>
public readonly record struct BossBloodLogicData(float Blood, float Shield, float Rainbow, int Stage);
