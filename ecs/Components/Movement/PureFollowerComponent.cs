namespace Orvex.ZGame.Pure;

public struct PureFollowerComponent
{
    /// <summary>Hidden because the summoner is out of combat.</summary>
    public bool IsOutCombatHide;
}
