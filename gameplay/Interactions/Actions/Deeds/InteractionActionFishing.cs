using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Remembers where the player is going to fish. The server lets him begin when it hears of the end.</summary>
[RegisterService]
public sealed class InteractionActionFishing(IFishingService fishingService) : InteractionActionLogicBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionFishing;

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => fishingService.EnterFishing(template.HostUuid);
}
