/*
 * Lets an interaction revive its host. OnCheck passes when a revive configuration is found for the
 * character, and notes its row id in ReviveData.
 */
using Orvex.ZGame.DI;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Helps somebody up who is dead, where the place lets one.</summary>
[RegisterService]
public sealed class Revive : InteractionActionLogicBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionRevive;

    public override InteractionActionDataBase NewData() => new ReviveData();

    protected override bool OnCheck(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        if (!ZInteractionMgr.Instance.TryGetReviveConfig(character, out _, out var row))
            return false;
        ((ReviveData)data).ReviveId = row.Id;
        return true;
    }

    /// <summary>
    /// Ends when the host's progress has reached its maximum, compared approximately because these
    /// are floats. A host that is gone ends it too, so nobody waits for progress that cannot come.
    /// </summary>
    public override bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        template.Host is not { } dead || Mathf.Approximately(dead.GetAttrReviveProgress(), dead.GetAttrReviveMaxProgress());
}
