/*
 * Names the hair animation template; null means no address is set.
 */
namespace Orvex.ZGame;

public struct ModelAttrAnimHairTemplateComponent
{
    public string? Addr;
}
