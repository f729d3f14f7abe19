using Zproto;

namespace VexorServer.World;

// What the character acts out, until it does something else.
public sealed partial class Player
{
    PlayActionParam? action, shownAction;
    long actionTime;
    (int Id, long Time) emote, shownEmote;
    object? news;

    /// <summary>What its face shows; 0 for nothing in particular.</summary>
    public int Emote => emote.Id;

    public void Act(PlayActionParam what)
    {
        if (!IsInScene || IsBeyondControl)
            return;
        (news, action, actionTime) = (what, what.ActionId > 0 ? what : null, Scene.Now);
        if (action == null && vehicle != null)
            Sit();
        else if (usage == null)
            State = action == null ? EActorState.ActorStateDefault : EActorState.ActorStateAction;
    }

    /// <param name="emoteId">0 for the face as it is by itself</param>
    public void Look(int emoteId)
    {
        if (IsInScene)
            news = emote = (Math.Max(0, emoteId), Scene.Now);
    }

    /// <summary>Clients begin the action anew whenever they hear of it.</summary>
    protected override AttrCollection News()
    {
        var told = emote == shownEmote ? Movement() : Looking(Movement());
        shownEmote = emote;
        if (action == shownAction)
            return told;
        shownAction = action;
        return Acting(told);
    }

    AttrCollection Looking(AttrCollection attrs) => attrs.With(EAttrType.AttrEmoteId, emote.Id).With(EAttrType.AttrEmoteTime, emote.Time);

    AttrCollection Acting(AttrCollection attrs) => action == null ? attrs.With(EAttrType.AttrActionId, 0)
        : attrs.With(EAttrType.AttrActionId, action.ActionId).With(EAttrType.AttrActionTime, actionTime)
            .With(EAttrType.AttrMountId, action.MountId).With(EAttrType.AttrMountSize, action.MountSize);
}
