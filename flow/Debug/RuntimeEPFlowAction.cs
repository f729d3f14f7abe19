/*
 * Adds no members to the syncId that it inherits from RuntimeDebugObject.
 */
namespace Weftwright.Logic.Debug;

public sealed class RuntimeEPFlowAction : RuntimeDebugObject;
