/*
 * Tracks the player's interaction state and the template in use, null until set.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

public struct InteractionPlayerInfoComponent
{
    public ECharInteractionState CharInteractionState;
    public IObjPooled? InteractingTemplate;
}
