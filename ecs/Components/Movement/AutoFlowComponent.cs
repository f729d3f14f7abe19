/*
 * Flags automatic flow for an entity; false until set.
 */
namespace Orvex.ZGame;

public struct AutoFlowComponent
{
    public bool IsAutoFlow;
}
