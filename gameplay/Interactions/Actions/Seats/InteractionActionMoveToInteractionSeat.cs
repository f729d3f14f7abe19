/*
 * Moves a character to the seat whose scene point id stands in its seat attribute. OnCheck marks
 * the data as waiting and clears EAutoMoveEnd; Update then polls the attribute and, once it is
 * set, starts the walk or aborts the interaction. GetTargetPosByActionData turns the id into a
 * place and a facing.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Waits until the server has found a seat, and walks there.</summary>
[RegisterService]
public sealed class InteractionActionMoveToInteractionSeat : InteractionActionLogicPlayerMoveBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionMoveToInteractionSeat;

    public override InteractionActionDataBase NewData() => new InteractionActionMoveBaseData();

    protected override bool OnCheck(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        ((InteractionActionMoveBaseData)data).NeedWaitInteractionSeat = true;
        character.SetAttr(EAttrLocalType.EAutoMoveEnd, false);
        return true;
    }

    public override void Update(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        var move = (InteractionActionMoveBaseData)data;
        // Seat 0 counts as not assigned yet, so the next update asks again; a move that is already
        // valid is not searched for a second time.
        if (move.IsValid || character.GetAttrInteractionSeat() == 0)
            return;
        if (Find(move, template, character))
            Walk(move, character);
        else
            ZInteractionMgr.Instance.AbortPlayerInteraction();
    }

    protected override bool GetTargetPosByActionData(InteractionActionMoveBaseData data, InteractionTemplate template, ZEntity character)
    {
        var seat = character.GetAttrInteractionSeat();
        if (!SceneConfigMgr.Instance.TryGetScenePointEntity(seat, out var point, true))
        {
            DAraz.ZDebug.LogError("scenePoint not found, scenePointId={0}", seat);
            return false;
        }
        (data.TargetPos, data.MoveDir) = (point.Position.ToVector3(), Quaternion.Euler(0, point.Rotation, 0) * Vector3.Forward);
        // MoveDir comes from the point's yaw alone, so it is always level.
        return true;
    }
}
