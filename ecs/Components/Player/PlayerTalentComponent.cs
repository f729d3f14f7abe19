/*
 * Keeps the player's talent id, 0 until set, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct PlayerTalentComponent
{
    public int TalentID;
}
