/*
 * Carries one value of type T with an event; param stays null or default until it is set.
 */
namespace Weftwright.Logic;

public sealed class EPFlowEvent<T> : EPFlowBaseEvent
{
    public T? param;
}
