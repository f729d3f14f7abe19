/*
 * Holds fish speed, path and stay intervals and bite time, marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct PlayerFishingAttrComponent
{
    public float FishSpeed;
    public float FishPathInterval;
    public float FishStayInterval;
    public float BiteTime;
}
