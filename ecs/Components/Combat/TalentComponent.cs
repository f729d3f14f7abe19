/*
 * Stores one EHudTalent value and is marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct TalentComponent
{
    public EHudTalent Value;
}
