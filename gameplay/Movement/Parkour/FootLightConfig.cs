namespace Orvex.ZGame;

/// <summary>How a runner's feet glow.</summary>
/// <param name="Brightness">none without any</param>
/// <param name="IsOpenBreath">the glow comes and goes</param>
public readonly record struct FootLightConfig(float Brightness, float BrightHeight, bool IsOpenBreath = false);
