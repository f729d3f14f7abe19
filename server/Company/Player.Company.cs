using VexorServer.Company;
using Zproto;

namespace VexorServer.World;

// Who goes along with the character.
public sealed partial class Player
{
    const int CallFox = 401, Fox = 401;

    /// <summary>Seconds from the call until it is heard.</summary>
    const float Calling = 0.4f;

    /// <summary>Milliseconds for which others see a character whose player has lost the connection.</summary>
    const long Lingering = 30_000;

    Pet? pet;
    long offlineSince;

    /// <summary>With whom the character walks hand in hand, or will.</summary>
    internal Pair? Pair { get; private set; }

    /// <summary>Whether others see the character.</summary>
    public override bool IsPresent => IsInScene && !IsOnTheWay && Session != null && (offlineSince == 0 || Scene.Now < offlineSince + Lingering);

    /// <summary>Stands or walks on its own feet, and its player is there.</summary>
    internal bool CanHoldHands => IsInScene && Session?.Link != null && ride == 0 && State is EActorState.ActorStateDefault or EActorState.ActorStateJump or EActorState.ActorStateFall or EActorState.ActorStateAction;

    /// <summary>Somebody else's client moves it.</summary>
    bool IsLed => Pair is { IsTogether: true } pair && pair.Led == this;

    /// <summary>Skills that strike nobody.</summary>
    partial void OnCast(int skill)
    {
        if (skill == CallFox)
            Scene.After(Calling, CallPet);
    }

    internal void Join(Pair? pair, InteractionInfo info)
    {
        Pair = pair;
        Set(EAttrType.AttrInteractionInfo, info);
        Data.Interaction = info;
    }

    internal void Follow(Place place, EMoveType moveType) => (Place, Target, MoveType, Speed) = (place, place, moveType, 0);

    void StepCompany()
    {
        Pair?.Step();
        var isOffline = Session is { Link: null };
        if (isOffline == (offlineSince != 0))
            return;
        offlineSince = isOffline ? Scene.Now : 0;
        Set(EAttrType.AttrOfflineTime, offlineSince);
    }

    /// <summary>It comes, or goes its own ways again.</summary>
    void CallPet()
    {
        if (pet == null)
            pet = new(this, Fox);
        else
        {
            pet.Leave();
            pet = null;
        }
    }
}
