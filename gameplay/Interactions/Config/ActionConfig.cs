/*
 * Pairs the kind of an action with the data it runs on.
 */
using Orvex.ZGame.Interaction.Action;
using Zproto;

namespace Orvex.ZGame.Interaction;

public sealed record ActionConfig(EInteractionAction ActionType, InteractionActionConfigDataBase ConfigData);
