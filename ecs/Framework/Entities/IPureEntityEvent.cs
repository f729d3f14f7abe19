/*
 * Ties an event to its entity, which the generic entity's Publish overwrites.
 */
namespace Orvex.ZGame.Pure;

public interface IPureEntityEvent
{
    ZPureEntity Entity { get; set; }
}
