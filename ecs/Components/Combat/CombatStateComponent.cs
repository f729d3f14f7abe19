namespace Orvex.ZGame;

public struct CombatStateComponent
{
    public bool InCombat;
    public long EnterTime;

    /// <summary>Server time in milliseconds.</summary>
    public long ExitTime;
}
