/*
 * Reports a turning action as finished only once the character, and after him the host, has
 * turned, each only if the config asks for it.
 */
using DAraz;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>The same, and what comes next waits until all have turned.</summary>
[RegisterService]
public sealed class InteractionActionRotateToTargetAndWait : InteractionActionRotateToTarget
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionRotateToTargetAndWait;

    public override bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        var config = (InteractionActionRotateConfigData)data.ActionConfigData;
        // He counts as turning while his virtual move type is still the configured one; a rider is
        // not waited for.
        if (config.IsCharRotate && !character.IsRiding && character.GetLocalAttrVirtualMoveType() == config.MoveType)
            return false;
        if (!config.IsObjRotate)
            return true;
        if (template.Host?.GetComponent<ZStateNpcInteractComp>() is { } talk)
            return talk.IsRotateEnd || !talk.NeedRot;
        // Without the component no end of the turn can be seen, so the action is let go instead of
        // holding up what follows.
        ZDebug.LogError("{0}, not found ZStateNpcInteractComp", template.HostUuid);
        return true;
    }
}
