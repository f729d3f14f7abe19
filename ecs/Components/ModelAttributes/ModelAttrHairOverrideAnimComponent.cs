/*
 * Names an animation that overrides the hair's; null means none is named.
 */
namespace Orvex.ZGame;

public struct ModelAttrHairOverrideAnimComponent
{
    public string? Value;
}
