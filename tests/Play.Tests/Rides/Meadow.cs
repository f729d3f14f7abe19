/*
 * Prepares a local world with a signed-in player at Middle and an open HUD, and holds the steps
 * the ride tests share. The player and those made by Meet are the server's, while Me, Mount and
 * Walker show the client's side, so tests act on one side and wait for the other to follow. The
 * constructor needs its order: the scene must be loaded before the teleport.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Play.Tests.Rides;

/// <summary>A player on a meadow with room to ride, and others who come along.</summary>
public abstract class Meadow : IDisposable
{
    private protected const int Stag = 301, Bird = 302, StagForTwo = 303;

    /// <summary>
    /// The last value is the direction; 90 looks along growing X.
    /// </summary>
    private protected static readonly Place Middle = new(400, 48, 434, 90);

    private protected readonly LocalWorld world = new();
    private protected readonly Player player;
    private protected readonly Walker walker;

    private protected Meadow()
    {
        player = world.SignIn("rider");
        walker = new(world);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        GoTo(Middle);
        walker.Pass(1);
        // Keys count only with a HUD.
        Scripts.Run("Z.UIMgr:Open('character')");
    }

    private protected static PlayerEnt Me => ZEntityMgr.Instance.PlayerEnt!;

    private protected static ZModel? Mount => Me.GetRideModel();

    public void Dispose()
    {
        Scripts.Run("Z.UIMgr:CloseAll()");
        world.Dispose();
    }

    private protected void GoTo(Place place)
    {
        player.Teleport(place);
        // Near in X and Z isn't enough, since a switch may still run or he may not stand yet.
        world.StepUntil(() => new Vector2(Walker.Place.X - place.X, Walker.Place.Z - place.Z).Length < 1
            && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
    }

    /// <summary>Somebody else who stands beside.</summary>
    private protected Player Meet(string name = "bob", float beside = 2)
    {
        var other = new Player(name, name, 77 + name.Length, player.Scene) { Session = new(name, null), IsInScene = true };
        // He has no client of his own and uses the player's link.
        other.Session.Attach(player.Session!.Link!, 0);
        other.Teleport(Middle with { X = Middle.X + beside });
        // Bones and animations can be read only once his model is loaded on the client.
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(other.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true });
        return other;
    }

    private protected void Call(int kind)
    {
        walker.Tap(KeyCode.H);
        world.Until(() => Scripts.Eval<bool>("return Z.UIMgr.open.mounts ~= nil and Z.UIMgr.open.mounts.isReady == true"));
        // The kind must be one that the list offers, as only reaching it ends the loop.
        while (Scripts.Eval<int>("return require('play.mounts').Kinds[Z.UIMgr.open.mounts.chosen]") != kind)
            walker.Tap(KeyCode.RightArrow);
        walker.Tap(KeyCode.F);
    }

    /// <summary>So somebody else's client tells it.</summary>
    private protected static void Ride(Player who, Vector3 place, float dir) => who.Control(new()
    {
        Type = (int)server::Zproto.EUserControlType.EuserControlMoveTo, SecondaryType = (int)EMoveType.MoveRun, MoveVersion = who.MoveVersion,
        CurPos = new() { X = place.X, Y = place.Y, Z = place.Z, Dir = dir }, DestPos = new() { X = place.X, Y = place.Y, Z = place.Z, Dir = dir },
    });

    /// <summary>
    /// The same key opens the list in Call when he is on foot.
    /// </summary>
    private protected void GetOff() => walker.Tap(KeyCode.H);
}
