/*
 * Adds a handle tool reference to the caster of ChemicalEffectBehaviour.
 */
namespace Magic;

public sealed class ChemicalEffectCasterComponent : MagicEffectBase
{
    public EffectHandleTool? handleTool;
}
