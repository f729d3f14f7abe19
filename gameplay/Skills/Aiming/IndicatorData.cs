namespace Orvex.ZGame;

/// <summary>What the player aims, and how.</summary>
/// <param name="NeedOpenCamera">the camera looks along, where there is a mouse</param>
/// <param name="Param1">how wide the mark is</param>
/// <param name="Param2">how long it is</param>
/// <param name="MaxDistance">how far from the player it can be, in metres</param>
/// <param name="TargetUuid">whom it follows at first; 0 for nobody</param>
/// <param name="EffectAddr">empty for the usual circle</param>
public readonly record struct IndicatorData(
    IndicatorType Type, bool NeedOpenCamera, int SkillId, int SlotId, float Param1, float Param2, float MaxDistance, long TargetUuid, string EffectAddr);
