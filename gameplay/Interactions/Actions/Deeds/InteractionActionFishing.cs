using DAraz;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Would begin to fish. There is no fishing yet.</summary>
[RegisterService]
public sealed class InteractionActionFishing : InteractionActionLogicBase
{
    bool isTold;

    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionFishing;

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        if (!isTold)
            ZDebug.LogWarning("Nobody can fish yet.");
        isTold = true;
    }
}
