using Orvex.ZGame;

namespace Weftwright.Logic;

/// <summary>Begins to use something as if the player had asked for it.</summary>
public partial class EPFlowActionClientInteraction
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (res != null)
            ZInteractionMgr.Instance.DoInteractionWithoutCheck(res.interactiveId, (int)res.entityType, res.entityUid);
        SetToFinish();
    }
}
