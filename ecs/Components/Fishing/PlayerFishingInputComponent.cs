/*
 * Records whether the fishing input is pressed, marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct PlayerFishingInputComponent
{
    public bool IsPressed;
}
