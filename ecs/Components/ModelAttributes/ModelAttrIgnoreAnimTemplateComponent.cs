/*
 * Flags a model whose animation template is to be ignored; false by default.
 */
namespace Orvex.ZGame;

public struct ModelAttrIgnoreAnimTemplateComponent
{
    public bool Value;
}
