/*
 * Tells which kind of summon model the entity has.
 */
namespace Orvex.ZGame;

public struct ModelSummonTypeComponent
{
    public ESummonModelType SummonModelType;
}
