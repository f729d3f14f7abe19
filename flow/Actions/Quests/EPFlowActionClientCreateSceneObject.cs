/*
 * Makes scene objects visible for a quest step, with the same command built for entry and for the
 * revert context.
 */
using Zproto;

namespace Weftwright.Logic;

public partial class EPFlowActionClientCreateSceneObject : IEPFlowNeedRevertAction
{
    public override void OnEnter() => BringAbout(Command());

    /// <summary>
    /// Rents a new command, because BringAbout has already recycled the one used on entry.
    /// </summary>
    public void CollectRevert(EPFlowRevertContext context) => context.AddRevertActionCmd(Command());

    CreateQuestEntCommand Command() => CreateQuestEntCommand.Rent(stepId, EEntityType.EntSceneObject, res!.sceneId, res.isGroup, res.sceneObjectList!);
}
