/*
 * Looks up the logic for an action type and has it create data objects of its own class. The
 * constructor fills the dictionary, and the other methods go through GetActionLogic.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Interaction.Action;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Knows how each kind of action is done. What nobody else knows is up to the scripts.</summary>
[RegisterService]
public sealed class InteractionActionService : IInteractionActionService
{
    readonly Dictionary<EInteractionAction, IInteractionActionLogic> actionLogicDict_ = [];

    public InteractionActionService(IEnumerable<IInteractionActionLogic> actionLogicTypeList)
    {
        // A later logic replaces an earlier one of the same type.
        foreach (var logic in actionLogicTypeList)
            actionLogicDict_[logic.ActionType] = logic;
    }

    /// <summary>
    /// The Lua logic must be registered: without it an unknown type throws KeyNotFoundException.
    /// </summary>
    public IInteractionActionLogic GetActionLogic(EInteractionAction actionType) =>
        actionLogicDict_.TryGetValue(actionType, out var logic) ? logic : actionLogicDict_[EInteractionAction.EInteractionActionLua];

    public InteractionActionConfigDataBase RentActionConfigData(EInteractionAction actionType)
    {
        var data = GetActionLogic(actionType).NewConfigData();
        // The type asked for is stored, not the logic's own, for the Lua logic may stand in for
        // many types.
        data.ActionType = actionType;
        return data;
    }

    public InteractionActionDataBase RentActionData(EInteractionAction actionType)
    {
        var data = GetActionLogic(actionType).NewData();
        data.ActionType = actionType;
        return data;
    }
}
