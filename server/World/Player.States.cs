using Zproto;

namespace VexorServer.World;

// States that the client asks for as a whole. They last while the character stands and walks.
public sealed partial class Player
{
    /// <summary>With who may be in them.</summary>
    static readonly Dictionary<EActorState, Predicate<Player>> functionStates = new()
    {
        [EActorState.ActorStateDefault] = _ => true,
        [EActorState.ActorStateHomelandEdit] = player => player.Scene.House?.Home.MayFurnish(player) == true,
        [EActorState.ActorStateSelfPhoto] = player => player.State is EActorState.ActorStateDefault or EActorState.ActorStateAction && player.vehicle == null && player.usage == null,
    };

    internal EErrorCode ChangeState(EActorState state)
    {
        if (!IsInScene || IsHeld || !functionStates.TryGetValue(state, out var isAllowed) || !isAllowed(this))
            return EErrorCode.ErrInternal;
        // Told late, it would end what the client has begun meanwhile.
        if (state == EActorState.ActorStateDefault && (State == state || !functionStates.ContainsKey(State)))
            return EErrorCode.ErrSuccess;
        if (state != State)
        {
            EndUse();
            State = state;
        }
        // The end of his last step is not reported any more.
        if (state == EActorState.ActorStateHomelandEdit)
            (MoveType, Speed, Report) = (EMoveType.MoveIdle, 0, null);
        // Its own client waits to be told.
        Happening.Attrs.Attrs.Add(Attributes.Of(EAttrType.AttrState, (int)state));
        return EErrorCode.ErrSuccess;
    }
}
