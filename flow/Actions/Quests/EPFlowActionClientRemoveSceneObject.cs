/*
 * Runs a pooled removal of scene objects for a quest step and offers an equal command to the
 * revert context.
 */
using Zproto;

namespace Weftwright.Logic;

public partial class EPFlowActionClientRemoveSceneObject : IEPFlowNeedRevertAction
{
    public override void OnEnter() => BringAbout(Command());

    public void CollectRevert(EPFlowRevertContext context) => context.AddRevertActionCmd(Command());

    RemoveQuestEntCommand Command() => RemoveQuestEntCommand.Rent(stepId, EEntityType.EntSceneObject, res!.sceneId, res.isGroup, res.sceneObjectList!);
}
