/*
 * Adds a handle tool reference to the caster of EffectBehaviour.
 */
namespace Magic;

public sealed class EffectCasterComponent : MagicEffectBase
{
    public EffectHandleTool? handleTool;
}
