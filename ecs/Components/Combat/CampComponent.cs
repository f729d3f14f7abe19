/*
 * Stores the camp and team an entity belongs to, marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct CampComponent
{
    public int CampId;
    public long TeamId;
}
