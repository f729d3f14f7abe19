using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>The scripts begin a talk with the host at once, and end it some time.</summary>
[RegisterService]
public sealed class InteractionActionNpcTalkFlow : InteractionActionLogicLua
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionNpcTalkFlow;

    public override bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        ZNpcBehaviourMgr.Instance.CurInteractiveId != template.HostUuid;
}
