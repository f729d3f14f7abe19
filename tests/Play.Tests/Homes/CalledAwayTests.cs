/*
 * Leads a player in the garden into an open drag, with an unsaved new bench and a selected fence,
 * then breaks it off from outside: by a server state change, a move to the village or a closed
 * connection. Afterwards the editor must be closed and the walker back in his default state. In
 * the village the client holds no pieces; otherwise the server's list is unchanged and the client
 * shows the pieces where the server has them.
 */
extern alias server;

using Client.Tests;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Home;
using Peer = server::Zproto;

namespace Play.Tests.Homes;

/// <summary>In the middle of a drag, with a new piece and one that is moved.</summary>
[Collection(nameof(RunningGame))]
public sealed class CalledAwayTests
{
    const int Village = 101;

    static readonly Vector3 lawn = new(476, 40.6f, 407);

    [Theory]
    [InlineData("state")]
    [InlineData("scene")]
    [InlineData("connection")]
    public void Whoever_loses_it_leaves_nothing_in_the_air(string what)
    {
        using var panel = new ReconnectPanel(insists: true);
        using var world = new LocalWorld();
        var estate = new Estate(world, "nina");
        var kept = estate.Kept;
        estate.Begin();
        estate.Place(Estate.Bench, lawn);
        Estate.Service.SelectEntities([estate.House.Pieces.Values.Single(piece => piece.ItemId == Estate.Fence).Uuid]);
        // No SetIsDrag(false) follows, so the interruption meets a drag that is still held.
        Estate.Service.SetIsDrag(true);
        Estate.Service.SetDragControllerPosition(470, 43, 400);
        switch (what)
        {
            case "state":
                estate.Owner.ChangeState(Peer.EActorState.ActorStateDefault);
                break;
            case "scene":
                estate.Owner.Order(Village);
                world.StepUntil(() => estate.Owner.Scene.Id == Village && estate.Owner.IsInScene);
                break;
            default:
                estate.Owner.Forget();
                world.Server.WorldLinks.Single().Close();
                break;
        }
        world.Until(() => Estate.Chosen == -1 && !SceneSwitchController.Instance.IsRunning && Walker.State == Zproto.EActorState.ActorStateDefault);
        Assert.False(ZEntityMgr.Instance.PlayerEnt!.GetIsDraggingHouseItem());
        Assert.False(Estate.Service.IsSelectEntityNeedSave());

        if (what == "scene")
        {
            Assert.Empty(Estate.Pieces);
            return;
        }
        Assert.Equal(kept, estate.Kept);
        // Four is what the garden had before; a leftover unsaved bench would make it five.
        world.Until(() => Estate.Pieces.Length == 4 && Estate.Pieces.All(piece => (piece.GetTransPosition() - Estate.PlaceOf(estate.House.Pieces[piece.Uuid])).Length < 0.01f));
    }
}
