/*
 * Lets callers raise a local world event, chosen by its type.
 */
namespace Orvex.ZGame;

public interface IWorldEvents
{
    void FireWorldEvent(EEventLocalType type);
}
