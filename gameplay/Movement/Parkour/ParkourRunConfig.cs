namespace Orvex.ZGame;

/// <summary>A phase of the parkour run, in metres and seconds.</summary>
/// <param name="StartSpeed">of the first phase; the others begin where the one before ends</param>
readonly record struct ParkourRunConfig(float StartSpeed, float Acceleration, float MaxSpeed, float MaxTime, FootLightConfig FlConfig);
