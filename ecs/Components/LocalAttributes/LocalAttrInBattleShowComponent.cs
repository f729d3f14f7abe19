/*
 * Times the in-battle show; its NotifyChanged mark sets Order to 1.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged(Order = 1)]
public struct LocalAttrInBattleShowComponent
{
    public bool InBattleShow;
    public double TotalTime;
    public double PassedTime;
}
