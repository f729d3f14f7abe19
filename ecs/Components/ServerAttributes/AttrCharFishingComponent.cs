/*
 * Groups the character's fishing attributes, from area and stage to rod and fish.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrCharFishingComponent
{
    public int AreaId;
    public bool IsGetFish;
    public EPlayerFishingStage Stage;
    public int RodId;
    public int FishId;
    public int FishSize;
}
