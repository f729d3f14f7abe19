/*
 * Holds an optional combat state name for audio; it starts out null.
 */
namespace Orvex.ZGame;

public struct AudioComponent
{
    public string? OverrideCombatState;
}
