using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>The character gets it. What comes next waits until it is gone.</summary>
[RegisterService]
public sealed class InteractionActionAddClientBuffAndWait : InteractionActionAddClientBuff
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionAddClientBuffAndWait;

    public override bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => IsOver(data, template, character);
}
