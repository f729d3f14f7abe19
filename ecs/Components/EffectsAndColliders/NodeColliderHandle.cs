/*
 * Tells usable handles from empty ones: index 0 counts but version 0 does not, so a default handle
 * is invalid.
 */
namespace Orvex.ZGame;

public partial struct NodeColliderHandle
{
    public readonly bool IsValid => Index >= 0 && Version > 0;
}
