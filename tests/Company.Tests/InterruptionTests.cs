/*
 * Holds what the interruption tests share: begin something, interrupt it, and check that Maya is
 * free again and that nothing was doubled or lost. Nothing_is_doubled_or_lost leads through it:
 * Meet places both players, Begin starts the thing, Interrupt breaks in, Leave ends what goes on,
 * and a second Meet makes the state comparable with the first. The states come from two.Seen,
 * which pairs what this client sees of a player with what the other one sees. xunit makes one
 * TwoPlayers for each derived class, so its cases work on the same world and have to clean up
 * after themselves.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using Orvex.ZInput;
using Play.Tests.Company;
using Play.Tests.Fishing;
using Play.Tests.Homes;
using Quilmet.ZRpc;
using server::VexorServer.Company;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using static Play.Tests.Scripts;

namespace Company.Tests;

/// <summary>Maya is taken away from whatever takes a while, and Bob stands beside or takes part.</summary>
[Collection(nameof(RunningGame))]
public abstract class InterruptionTests(TwoPlayers two) : IClassFixture<TwoPlayers>
{
    const int Village = 101, Pass = 102, Garden = 104, VillageGate = 502, GardenGate = 501, PassGate = 2;
    /// <summary>
    /// Numbers belong to different tables: 301 is a mount when given to the mounts script and a
    /// tunnel when given to EnterTunnel.
    /// </summary>
    const int Stag = 301, Bird = 302, StagForTwo = 303, Tunnel = 301, Scene = 200, FlowerBed = 519, Sow = 501, CallFox = 5, Selfie = 8, Visitors = 12;

    /// <summary>
    /// Interrupt has a branch for each of the first four and treats any other name as death, so a
    /// new kind needs a branch of its own there.
    /// </summary>
    static readonly string[] interruptions = ["short cut", "long cut", "scene", "sign-out", "death"];

    private protected readonly LocalWorld world = two.World;
    private protected readonly Walker walker = new(two.World);

    /// <summary>
    /// Pairs each thing with each interruption: two things would give ten cases.
    /// </summary>
    private protected static TheoryData<string, string> Each(params string[] things)
    {
        var cases = new TheoryData<string, string>();
        foreach (var (thing, interruption) in things.SelectMany(thing => interruptions.Select(interruption => (thing, interruption))))
            cases.Add(thing, interruption);
        return cases;
    }

    private protected void Nothing_is_doubled_or_lost(string thing, string interruption)
    {
        Meet(thing);
        // Taken after Meet and before Begin, so that it shows both players at rest in the place to
        // which the second Meet returns them.
        var (before, bonds, bag) = (two.Seen, Traces.Bonds(), ItemsOf(two.Maya));
        // What a short interruption does not end.
        var stays = thing switch { "fox" => "pets 1", "fireworks" => "fireworks", "crowd" => $"people {Visitors + 2}", _ => null };
        Begin(thing);
        // Waits until the other client sees the thing too, so that the interruption falls into the
        // middle of it. What stays is recognised by its own text, the rest by any change in the
        // first part of the trace. A cutscene and sowing are not waited for in this way.
        if (thing is not ("cutscene" or "sowing"))
            Until(() => two.Seen[0].There is var seen && (stays == null ? How(seen) != How(before[0].There) : seen.Contains(stays)), () => two.Seen[0].There);

        Interrupt(interruption);
        var frame = 0;
        Until(() =>
        {
            // Some things outlast the interruption and have to be ended by hand. That is tried at
            // the 50th check, the 100th and so on, which leaves time for each try to take effect.
            if (frame++ % 50 == 49)
                Leave();
            return !SceneSwitchController.Instance.IsRunning && two.Maya.IsInScene && Traces.Bonds() == bonds && How(Traces.Of(two.Maya.Uuid)) == How(before[0].Here) && How(two.Seen[1].There) == How(before[1].There);
        }, () => $"{bonds} -> {Traces.Bonds()}\n{before[0].Here} -> {Traces.Of(two.Maya.Uuid)}\n{before[1].There} -> {two.Seen[1].There}");
        Walk();

        // Walking has moved Maya, so both are brought back to the first place before the traces
        // are compared.
        Meet(thing);
        // Both clients have to agree about each player, and the last part of the trace is left out
        // when comparing with the state before.
        Until(() => two.Seen.Zip(before).All(both => both.First.Here == both.First.There && WithoutRest(both.First.Here) == WithoutRest(both.Second.Here)), () => string.Join('\n', two.Seen.Concat(before)));
        if (stays != null)
            Until(() => two.Seen.All(seen => seen.Here.Contains(stays) && seen.There == seen.Here), () => string.Join('\n', two.Seen));
        // Only a finished catch may add to the bag, and only one fish: two would mean that it was
        // given twice, none that it was lost.
        Assert.Equal(bag + (thing == "catch" ? 1 : 0), ItemsOf(two.Maya));
        // The scene is shared with the cases that follow, so the crowd must not stay. The copy
        // lets actors be removed while they are being walked through.
        foreach (var visitor in two.Maya.Scene.Actors.OfType<Visitor>().ToArray())
            two.Maya.Scene.Remove(visitor);
    }

    /// <summary>
    /// Called before and after the interruption with the same name, so both states are taken at the
    /// same place. A name without a branch leads to the village.
    /// </summary>
    private protected void Meet(string thing)
    {
        switch (thing)
        {
            case "tunnel": two.Bring(Village, VillageGate, new(372, 52, 480, -50)); break;
            // Before the pier, and too far away to offer a hand.
            case "cast" or "bite" or "fight" or "catch": two.Bring(Village, VillageGate, new(636, 21.5f, 366.5f, 70), -4); break;
            case "furnishing": two.Bring(Garden, GardenGate, new(476, 40.6f, 409, 330)); break;
            case "sowing": two.Bring(Garden, GardenGate, new(470, 41, 425.6f, 180)); break;
            default: two.Bring(Village, VillageGate, new(400, 47.8f, 434, 90)); break;
        }
    }

    /// <summary>
    /// Most branches return only when the thing is seen to be under way. A name without a branch is
    /// taken for a stage of fishing.
    /// </summary>
    void Begin(string thing)
    {
        var (maya, bob) = (two.Maya, two.Bob);
        switch (thing)
        {
            case "mount":
                Ride(Stag);
                break;
            case "mount for two":
                Ride(StagForTwo);
                two.Ask($"require('play.deeds').scripts.sit_up({maya.Uuid})");
                // Bob gets on through his own client, but the wait looks at his entity in this
                // one, so the news has gone through the server.
                world.Until(() => ZEntityMgr.Instance.GetEntity(bob.Uuid)!.GetRideStage() == ERideStage.ERiding);
                break;
            case "queue":
                Ride(Stag);
                two.Ask($"require('play.mounts').Call({Bird})");
                world.Until(() => ZEntityMgr.Instance.GetEntity(bob.Uuid)!.GetRideStage() == ERideStage.ERiding);
                // Bob can hang on only after both are riding; the queue then counts two members,
                // Maya included.
                Assert.Equal(server::Zproto.EErrorCode.ErrSuccess, bob.HangOn(maya.Uuid));
                world.Until(() => ZMagneticQueueMgr.Instance.GetQueueMemberCount(maya.Uuid) == 2);
                break;
            case "tunnel":
                ZWindTunnelMgr.Instance.EnterTunnel(Tunnel);
                world.Until(() => ZEntityMgr.Instance.PlayerEnt!.GetLocalAttrTunnelMoveStage() == ETunnelMoveStage.EFly);
                break;
            case "cutscene":
                // Playing goes on while the test does, so the task is not awaited; the scene is
                // moved to the player before it is set up.
                CutsceneManager.Instance.PlayCutscene(new() { Id = Scene, BeforeInit = scene => scene.Transform.Position = Walker.Place }, false).Forget();
                world.Until(() => CutsceneManager.Instance.IsRunning(Scene));
                break;
            case "hands":
                Assert.NotNull(Pair.Ask(maya, bob.Id));
                world.Until(() =>
                {
                    // Asked anew in each frame, because the button for accepting may not have
                    // reached Bob's client yet.
                    two.Ask("local deeds = require('play.deeds') for place, button in ipairs(deeds.buttons) do if button.btnId == 402 then deeds.Press(place) end end");
                    return Walker.Character.GetAttr<int>(EAttrLocalType.EMultiActionState) == (int)EMultActionState.Invited;
                });
                break;
            case "fox":
                // The fox stays after an interruption, so an earlier case may have left it here.
                // The key is pressed only if there is none, but released in either case.
                if (!Traces.Of(maya.Uuid).Contains("pets 1"))
                    PlayerInputController.Instance.Attack(CallFox, true);
                PlayerInputController.Instance.Attack(CallFox, false);
                break;
            case "furnishing":
                walker.Tap(KeyCode.N);
                world.Until(() => Estate.Chosen == 0);
                Run($"Z.UIMgr.open.home_editor:Place(require('utility.table_manager').HousingItemsMgr:GetRow({Estate.Bench}))");
                world.Until(() => Estate.Chosen == 1);
                break;
            case "sowing":
                var house = maya.Scene.House!;
                // Beds left by earlier cases are removed first, so that the one sown in is new.
                // The copy allows deleting while going through them.
                foreach (var old in house.Pieces.Values.Where(piece => piece.ItemId == FlowerBed).ToArray())
                    house.Do(maya, new() { OpType = server::Zproto.StructureOpType.Delete, Structure = new() { Uuid = old.Uuid } });
                var bed = house.Add(FlowerBed, 470, 41, 424).Uuid;
                world.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(bed, Sow));
                // Held for a moment and let go, so that the game sees both the press and the
                // release.
                Walker.Hold(KeyCode.F, true);
                walker.Pass(0.02f);
                Walker.Hold(KeyCode.F, false);
                break;
            case "photo":
                walker.Tap(KeyCode.P);
                world.Until(() => Eval<bool>("return Z.UIMgr.open.photo ~= nil and Z.UIMgr.open.photo.isReady == true"));
                Run($"Z.UIMgr.open.photo:Choose({Selfie})");
                world.Until(() => Walker.State == EActorState.ActorStateSelfPhoto);
                break;
            case "fireworks":
                maya.Scene.LightFireworks();
                break;
            case "crowd":
                // Each visitor gets a generator seeded with his own number, so the crowd behaves
                // alike in each run. With the two players they make the 14 people expected in the
                // traces.
                for (var i = 0; i < Visitors; i++)
                    maya.Scene.Add(new Visitor(i, maya.Place, maya.Scene, new Random(i)));
                break;
            default:
                Fish(thing);
                break;
        }
    }

    /// <summary>
    /// Fishes up to the named stage and stops there: "fight" casts, waits for the bite, strikes and
    /// returns with the fish still on the line. Only "catch" lands it and checks that it was
    /// caught.
    /// </summary>
    void Fish(string until)
    {
        var fisherman = new Fisherman(world);
        fisherman.TakeRod(two.Maya);
        fisherman.Cast();
        if (until == "cast")
            return;
        world.Until(() => Fisherman.Stage == "bite");
        if (until == "bite")
            return;
        fisherman.Strike();
        if (until == "fight")
            return;
        fisherman.Land();
        Assert.Equal("caught", Fisherman.Stage);
    }

    /// <summary>
    /// Returns only when this client shows the player in the saddle, as the steps that follow rely
    /// on it.
    /// </summary>
    void Ride(int kind)
    {
        Run($"require('play.mounts').Call({kind})");
        world.Until(() => ZEntityMgr.Instance.PlayerEnt!.GetRideStage() == ERideStage.ERiding);
    }

    /// <summary>Another one after each cut.</summary>
    private protected static long Connection => ZRpcCtrl.Instance.RpcOf(ChannelType.World).GetTransfer().CurrentUuid;

    private protected static bool IsConnected => ZRpcCtrl.Instance.IsConnected(ChannelType.World);

    /// <summary>
    /// Asks both sides, since server and client may notice the return at different moments.
    /// </summary>
    private protected bool IsBack => two.Maya.IsPresent && IsConnected;

    /// <summary>
    /// Needs exactly one link for Maya, as Single throws otherwise; so it may be called only while
    /// she is connected.
    /// </summary>
    private protected void Cut() => world.Server.WorldLinks.Single(link => link.Player == two.Maya).Close();

    void Interrupt(string how)
    {
        var maya = two.Maya;
        switch (how)
        {
            case "short cut" or "long cut":
                // Who is away for long begins anew.
                if (how == "long cut")
                    maya.Forget();
                // For a long cut the server has forgotten her before the line breaks, so the
                // client cannot find the old session when it returns.
                Cut();
                world.Until(() => IsBack);
                break;
            case "scene":
                maya.Order(Pass, PassGate);
                world.Until(() => maya.Scene.Id == Pass && maya.IsInScene);
                break;
            case "sign-out":
                two.Return();
                break;
            default:
                world.Until(() =>
                {
                    // Twice her full health is taken in each frame until this client shows her
                    // dead, so one blow without effect does not matter.
                    maya.Suffer(maya, new(0, maya.MaxHealth * 2, 0, default, [], null), default, 0, 0, 0, 0, null);
                    return Walker.State == EActorState.ActorStateDead;
                });
                break;
        }
    }

    /// <summary>Whoever may go on with it ends it as players do.</summary>
    void Leave()
    {
        const string stop = "if Orvex.ZGame.ZEntityMgr.Instance.PlayerEnt.IsRiding then require('play.mounts').GetOff() end Orvex.ZInput.PlayerInputController.Instance:CancelMulAction()";
        two.Ask(stop);
        // While a scene loads there may be no player here. Bob's side has been asked by then, and
        // the caller tries again later.
        if (ZEntityMgr.Instance.PlayerEnt == null)
            return;
        Run($"{stop} local open = Z.UIMgr.open if open.photo then Z.UIMgr:Close('photo') end if open.home_editor then open.home_editor:Done() end");
        if (Walker.State == EActorState.ActorStateFishing)
            walker.Tap(KeyCode.X);
        if (CutsceneManager.Instance.IsRunning(Scene))
            CutsceneManager.Instance.Skip(Scene);
    }

    /// <summary>Here and for the server.</summary>
    void Walk()
    {
        // Shows that Maya is not stuck: she has to move more than 0.3 here, and afterwards the
        // server has to place her within 0.5 of where this client does, height left out.
        var start = Walker.Place;
        Walker.Hold(KeyCode.S, true);
        Until(() => (Walker.Place - start).Length > 0.3f, () => $"{Walker.State} at {start}, {PlayerInputController.Instance.InputDir}, {ZInputMapModeMgr.Instance.InputMode}");
        Walker.Hold(KeyCode.S, false);
        Until(() => new Vector2(two.Maya.Place.X - Walker.Place.X, two.Maya.Place.Z - Walker.Place.Z).Length < 0.5f, () => $"{two.Maya.Place} instead of {Walker.Place}");
    }

    /// <summary>
    /// Steps the world until the condition holds and fails with the described state after 45
    /// seconds. The description is made in each frame in which the condition does not hold, so it
    /// has to work at any moment and change nothing.
    /// </summary>
    private protected void Until(Func<bool> condition, Func<string> state)
    {
        const float patience = 45;
        var latest = Time.NowDouble + patience;
        world.StepUntil(() =>
        {
            if (condition())
                return true;
            Assert.True(Time.NowDouble < latest, state());
            return false;
        });
    }

    /// <summary>
    /// The part before the first bar: "a|b|c" gives "a", and a text without a bar comes back whole.
    /// </summary>
    static string How(string seen) => seen.Split('|')[0];

    /// <summary>
    /// Drops what follows the last bar: "a|b|c" gives "a|b". Without a bar LastIndexOf returns -1,
    /// which is raised to 0 and gives an empty text.
    /// </summary>
    static string WithoutRest(string seen) => seen[..Math.Max(0, seen.LastIndexOf('|'))];

    /// <summary>
    /// Adds up the counts over all packages, so an item moved from one to another does not change
    /// the sum.
    /// </summary>
    static long ItemsOf(Player player) => player.Data.ItemPackage.Packages.Values.Sum(bag => bag.Items.Values.Sum(item => item.Count));
}
