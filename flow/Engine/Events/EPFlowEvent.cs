/*
 * Adds no data to its base, for events that need no argument.
 */
namespace Weftwright.Logic;

public sealed class EPFlowEvent : EPFlowBaseEvent;
