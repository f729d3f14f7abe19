/*
 * Stores the fish's kind of movement for the float, in the global namespace.
 */
using Orvex;
using Orvex.ZGame.Pure;

[NotifyChanged]
public struct FishingFloatMove
{
    public EFishMoveType FishMoveType;
}
