using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>The host gets it. What comes next waits until it is gone.</summary>
[RegisterService]
public sealed class InteractionActionAddClientBuffToTargetAndWait : InteractionActionAddClientBuffToTarget
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionAddClientBuffToTargetAndWait;

    public override bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => IsOver(data, template, character);
}
