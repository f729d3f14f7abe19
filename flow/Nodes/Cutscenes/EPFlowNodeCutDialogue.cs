namespace Weftwright.Logic;

/// <summary>The place of a talk that cutscenes show. There are none yet: the story goes on without.</summary>
public partial class EPFlowNodeCutDialogue
{
    public override void OnEnter()
    {
        base.OnEnter();
        Miss("cutscenes");
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        HandOver(cutDialogueRes?.endTran);
    }
}
