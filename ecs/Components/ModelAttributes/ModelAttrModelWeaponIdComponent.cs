/*
 * Keeps the id of the model's weapon and announces its changes.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrModelWeaponIdComponent
{
    public int Value;
}
