namespace Orvex.ZGame;

/// <summary>What was found below.</summary>
public enum StickPointType
{
    None = 0,
    Ground = 1,
    Water = 2,
}
