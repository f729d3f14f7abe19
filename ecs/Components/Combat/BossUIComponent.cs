/*
 * Switches the boss UI on or off and is marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct BossUIComponent
{
    public bool Enabled;
}
