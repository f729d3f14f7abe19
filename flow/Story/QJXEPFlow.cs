using MemoryPack;

namespace Weftwright.Logic;

/// <summary>The flow of a talk or a scene.</summary>
public partial class QJXEPFlow
{
    /// <summary>The player stands in a talk with models. It goes on from lines to answers and back, and ends with any other node.</summary>
    [MemoryPackIgnore] public bool IsInModelDialogue { get; set; }

    public override void SetRunningNode(EPFlowNode? node)
    {
        if (IsModelTalk(runningNode) && !IsModelTalk(node))
            IsInModelDialogue = false;
        base.SetRunningNode(node);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        IsInModelDialogue = false;
    }

    public override void OnLeave()
    {
        base.OnLeave();
        IsInModelDialogue = false;
    }

    static bool IsModelTalk(EPFlowNode? node) => node is EPFlowNodeModelDialogue or EPFlowNodeDialogueOption;
}
