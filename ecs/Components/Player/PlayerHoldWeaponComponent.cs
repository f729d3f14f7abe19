/*
 * Flags whether the player holds a weapon, and announces changes to it.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct PlayerHoldWeaponComponent
{
    public bool Value;
}
