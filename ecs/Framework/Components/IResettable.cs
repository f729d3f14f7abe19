/*
 * Lets a component define its own reset; LifetimeComponent raises its version there.
 */
namespace Orvex.ZGame.Pure;

public interface IResettable
{
    void Reset();
}
