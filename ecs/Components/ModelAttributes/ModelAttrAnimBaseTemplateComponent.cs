/*
 * Names a model's base animation template, with a separate fade address.
 */
namespace Orvex.ZGame;

public struct ModelAttrAnimBaseTemplateComponent
{
    public string? Addr;
    public string? FadeAddr;
}
