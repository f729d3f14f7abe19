/*
 * Stores the state of a home entity and is marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame.Home;

[NotifyChanged]
public struct HomeEntityStateComponent
{
    public EEntityState EntityState;
}
