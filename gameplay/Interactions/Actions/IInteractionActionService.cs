/*
 * Gives callers the logic for an action type, and config or use data of the class which that logic
 * works with.
 */
using Orvex.ZGame.Interaction.Action;
using Zproto;

namespace Orvex.ZGame;

public interface IInteractionActionService
{
    IInteractionActionLogic GetActionLogic(EInteractionAction actionType);

    InteractionActionConfigDataBase RentActionConfigData(EInteractionAction actionType);

    InteractionActionDataBase RentActionData(EInteractionAction actionType);
}
