using VexorServer.World;
using Zproto;

namespace VexorServer.Company;

/// <summary>Two players hand in hand, from the question on. The one who has asked leads.</summary>
/// <param name="Led">null for somebody whom the clients have placed</param>
sealed record Pair(Player Leader, Player? Led, InteractionInfo Info)
{
    const int HandInHand = 1;

    /// <summary>Metres, and milliseconds until nobody waits any more.</summary>
    const float Far = 10, Beside = 3;
    const long Patience = 30_000;

    readonly long begunAt = Leader.Scene.Now;
    readonly (Scene, int, int) where = WhereOf(Leader, Led);

    public bool IsTogether => Info.InteractionStage == (int)EInteractionStage.EstageInteracting;

    bool IsOver => where != WhereOf(Leader, Led) || !Leader.CanHoldHands || Led is { CanHoldHands: false } || Led?.Place.DistanceTo(Leader.Place) > Far
        || !IsTogether && Leader.Scene.Now > begunAt + Patience;

    /// <summary>Null if the two cannot.</summary>
    public static Pair? Ask(Player leader, long charId)
    {
        var led = leader.Scene.Players.FirstOrDefault(player => player.Id == charId);
        if (led == null || led == leader || led.Pair != null || leader.Pair != null)
            return null;
        var pair = new Pair(leader, led, new() { ActionId = HandInHand, OriginatorId = leader.Id, InviteeId = led.Id, InteractionType = (int)EInteractionType.Player });
        return pair.IsOver ? null : pair.Enter(EInteractionStage.EstageRequest);
    }

    /// <summary>With somebody whom the clients have placed, who needs not be asked.</summary>
    public static Pair? With(Player leader, int entityId, int action) => leader.Pair != null || !leader.CanHoldHands ? null
        : new Pair(leader, null, new() { ActionId = action, OriginatorId = leader.Id, InviteeId = entityId, InteractionType = (int)EInteractionType.NotPlayer }).Enter(EInteractionStage.EstageInteracting);

    public bool Accept(Player who) => who == Led && Go(EInteractionStage.EstageRequest, EInteractionStage.EstageResponse);

    public bool Begin(Player who, long charId) =>
        who == Leader && charId == Led?.Id && Led.Place.DistanceTo(Leader.Place) <= Beside && Go(EInteractionStage.EstageResponse, EInteractionStage.EstageInteracting);

    /// <summary>The leader's client says where the other one is.</summary>
    public void Lead(Player who, Place place, EMoveType moveType)
    {
        if (who == Leader && IsTogether && place.IsFinite && place.DistanceTo(Leader.Place) <= Beside)
            Led?.Follow(place, moveType);
    }

    public void Step()
    {
        if (IsOver)
            End();
    }

    public void End()
    {
        Leader.Join(null, new());
        Led?.Join(null, new());
    }

    /// <summary>Whoever is taken elsewhere is so by a new one of these.</summary>
    static (Scene, int, int) WhereOf(Player leader, Player? led) => led == null || led.Scene == leader.Scene ? (leader.Scene, leader.MoveVersion, led?.MoveVersion ?? 0) : default;

    bool Go(EInteractionStage from, EInteractionStage to)
    {
        if (Info.InteractionStage != (int)from)
            return false;
        Enter(to);
        return true;
    }

    Pair Enter(EInteractionStage stage)
    {
        Info.InteractionStage = (int)stage;
        foreach (var player in (ReadOnlySpan<Player?>)[Leader, Led])
        {
            var told = Info.Clone();
            told.IsOriginator = player == Leader;
            player?.Join(this, told);
        }
        return this;
    }
}
