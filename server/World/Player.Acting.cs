using Zproto;

namespace VexorServer.World;

// What the character acts out, until it does something else.
public sealed partial class Player
{
    PlayActionParam? action, shownAction;
    long actionTime;
    object? news;

    public void Act(PlayActionParam what)
    {
        if (!IsInScene)
            return;
        (news, action, actionTime) = (what, what.ActionId > 0 ? what : null, Scene.Now);
        State = action == null ? EActorState.ActorStateDefault : EActorState.ActorStateAction;
    }

    /// <summary>Clients begin the action anew whenever they hear of it.</summary>
    protected override AttrCollection News()
    {
        if (action == shownAction)
            return Movement();
        shownAction = action;
        return Acting(Movement());
    }

    AttrCollection Acting(AttrCollection attrs) => action == null ? attrs.With(EAttrType.AttrActionId, 0)
        : attrs.With(EAttrType.AttrActionId, action.ActionId).With(EAttrType.AttrActionTime, actionTime)
            .With(EAttrType.AttrMountId, action.MountId).With(EAttrType.AttrMountSize, action.MountSize);
}
