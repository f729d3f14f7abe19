/*
 * Keeps the rod id of a fishing character, marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct CharFishingRodComponent
{
    public int RodId;
}
