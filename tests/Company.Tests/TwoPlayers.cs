extern alias server;

using Client.Tests;
using Orvex;
using Orvex.Utility;
using Play.Tests;
using Play.Tests.Company;
using server::VexorServer.World;
using Zproto;

namespace Company.Tests;

/// <summary>Maya, whose client runs here, and Bob with one in another process.</summary>
public sealed class TwoPlayers : IDisposable
{
    // A player who never gives up.
    readonly ReconnectPanel panel = new(insists: true);
    readonly SecondClient friend;

    public TwoPlayers()
    {
        World = new() { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        Maya = SignIn();
        friend = new(World, "bob");
        friend.Accompany(World, () => SecondClient.Rest);
        World.StepUntil(() => World.Server.Players.Count == 2 && World.Server.Players.All(one => one.IsPresent));
        Bob = World.Server.Players.Single(one => one != Maya);
    }

    internal LocalWorld World { get; }

    public Player Maya { get; private set; }

    public Player Bob { get; }

    /// <summary>Maya and Bob, each as both clients show him.</summary>
    public (string Here, string There)[] Seen => [.. new[] { Maya, Bob }.Select(one => (Traces.Of(one.Uuid), friend.Step($"{SecondClient.Trace}{one.Uuid}")))];

    /// <summary>Bob's client runs a script.</summary>
    public void Ask(string script) => friend.Step($"{SecondClient.Script}{script} return ''");

    public void Return()
    {
        World.SignOut();
        Maya = SignIn();
    }

    /// <summary>Both, so many metres beside each other.</summary>
    public void Bring(int scene, int transfer, Place place, float beside = 1)
    {
        foreach (var one in (Player[])[Maya, Bob])
        {
            if (one.Scene.Id != scene)
                one.Order(scene, transfer);
            World.Until(() => one.Scene.Id == scene && one.IsInScene);
        }
        World.Until(() => !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        Maya.Teleport(place);
        Bob.Teleport(place with { X = place.X + beside });
        World.Until(() => Walker.Character.Model is { Loaded: true } && new Vector2(Walker.Place.X - place.X, Walker.Place.Z - place.Z).Length < 0.5f && !SceneSwitchController.Instance.IsRunning
            && Maya.IsPresent && Bob.IsPresent && Seen.All(seen => seen.Here == seen.There && seen.Here.StartsWith($"{EActorState.ActorStateDefault}")));
        // Keys count again once the curtain is away.
        new Walker(World).Pass(0.5f);
    }

    public void Dispose()
    {
        World.Dispose();
        friend.Dispose();
        panel.Dispose();
    }

    Player SignIn()
    {
        var player = World.SignIn("maya");
        World.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // Keys count only with a HUD.
        Scripts.Run("Z.UIMgr:Open('character')");
        return player;
    }
}
