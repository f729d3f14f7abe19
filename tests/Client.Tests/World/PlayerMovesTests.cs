/*
 * Walks the client's player through a LocalWorld with held keys and compares the character on
 * screen with the player object the server keeps. Both tests let the shared game finish loading,
 * sign "ada" in and then move time on through world.StepUntil. What has to be watched over many
 * frames is gathered by the world.OnFrame delegate into captured locals, which the test body reads
 * or resets between its steps. Keys stay down until they are let go of, so a test pairs its holds
 * with releases.
 */
extern alias server;

using Orvex;
using Orvex.ZAdare;
using Orvex.ZGame;
using server::VexorServer.World;
using Sonvex;
using VeltEngine;
using Zproto;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class PlayerMovesTests(RunningGame game)
{
    /// <summary>
    /// MostBehind is in seconds: 0.3 s at a speed of 4 allows the other character to lag 1.2
    /// metres.
    /// </summary>
    const float RunSpeed = 4, MostBehind = 0.3f;

    static readonly Vector3 Aside = new(3, 0, 0);
    static readonly Place AboveLake = new(700, 40, 500, 0);

    /// <summary>Another character in the scene does what the player reports, a few metres beside.</summary>
    [Fact]
    public void Others_see_the_player_run_jump_and_swim_and_who_drowns_comes_back()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !StageMgr.Instance.IsLoading);
        // Bob has no client of his own. He is built by hand in the player's scene and his session
        // borrows the player's link.
        var other = new Player("bob", "Bob", 77, player.Scene) { Session = new("bob", null), IsInScene = true };
        other.Session.Attach(player.Session!.Link!, 0);
        var character = ZEntityMgr.Instance.PlayerEnt!;
        var seen = new HashSet<EActorState>();
        var (own, others) = (new Ears(), new Ears());
        var gap = 0f;
        object? passedOn = null;
        world.OnFrame = () =>
        {
            own.Listen(character);
            others.Listen(ZEntityMgr.Instance.GetEntity(other.Uuid));
            // passedOn is an object, so this compares references: a report is handed on once and
            // not again in the frames until the next one comes.
            if (player.Report is { } report && report != passedOn)
            {
                passedOn = report;
                // The copy keeps the shift of 3 metres out of the player's own report.
                var beside = report.Clone();
                // The other one was never teleported.
                beside.MoveVersion = 0;
                beside.CurPos.X += Aside.X;
                beside.DestPos.X += Aside.X;
                other.Control(beside);
            }
            if (ZEntityMgr.Instance.GetEntity(other.Uuid) is not { } shown)
                return;
            seen.Add(shown.StateMachine.CurrentState);
            // The offset is taken off first, so with the other at X 13 and the player at 11 the
            // gap is 1 and not 2. Only the largest gap is kept.
            gap = MathF.Max(gap, (shown.GetAttrGoPosition() - Aside - character.GetAttrGoPosition()).Length);
        };

        Walker.Hold(KeyCode.W, true);
        Pass(1);
        // Forgets the first second, in which the run starts, so the limit holds for steady running
        // alone.
        gap = 0;
        Pass(1);
        Assert.InRange(gap, 0, MostBehind * RunSpeed);
        Walker.Hold(KeyCode.Space, true);
        Pass(0.2f);
        Walker.Hold(KeyCode.Space, false);
        world.StepUntil(() => seen.Contains(EActorState.ActorStateJump) && seen.Contains(EActorState.ActorStateFall));

        player.Teleport(AboveLake);
        world.StepUntil(() => seen.Contains(EActorState.ActorStateSwim) && !SceneSwitchController.Instance.IsRunning);
        // A change of place lets go of the keys.
        Walker.Hold(KeyCode.W, false);
        Pass(0.1f);
        Walker.Hold(KeyCode.W, true);
        // Energy of 1 is soon used up by swimming, and the way out is read beforehand, as the
        // place where the player must turn up again.
        character.SetLocalAttrOriginEnergy(1);
        var shore = player.WayOut;
        world.StepUntil(() => character.StateMachine.CurrentState == EActorState.ActorStateDefault);
        Assert.InRange(player.Place.DistanceTo(shore), 0, 3);
        Walker.Hold(KeyCode.W, false);
        world.OnFrame = null;
        foreach (var ears in new[] { own, others })
            Assert.Superset(new HashSet<string> { "Player_Step", "Player_Jump", "Player_Splash" }, ears.Heard.ToHashSet());
        // The count goes in as the room in the array, 8, and comes back as the number of sounds
        // playing.
        uint playing = 8;
        ZAdareMgr.Instance.GetPlayingIDsFromScenode(ZAdareMgr.Instance.listenerHost, ref playing, new uint[8]);
        Assert.InRange(playing, 2u, 5u);   // music, quiet and of fights, and ambience of the place, and those of the lake while they fade
        SoundEngine.IsCaptured = true;
        Pass(1);
        SoundEngine.IsCaptured = false;
        Assert.InRange(SoundEngine.Capture.ToArray().Max(), 0.01f, 1);

        // Counts its own parameter down, once per check. With a Frame of 0.25, Pass(1) sees 0.75,
        // 0.5, 0.25 and 0 and ends at the fifth check, with -0.25.
        void Pass(float seconds) => world.StepUntil(() => (seconds -= world.Frame) < 0);
    }

    [Fact]
    public void A_connection_cut_while_walking_comes_back_where_the_player_is()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // wasLoading remembers whether a scene switch ran in any frame, since one look at the end
        // would miss a short one.
        var (start, wasLoading) = (player.Place, false);
        world.OnFrame = () => wasLoading |= SceneSwitchController.Instance.IsRunning;
        Walker.Hold(KeyCode.W, true);
        world.StepUntil(() => player.Place.DistanceTo(start) > 1);
        // He may be back before anybody has seen him go.
        var lost = player.Session!.Link!;
        lost.Close();
        world.StepUntil(() => player.Session?.Link != lost);
        // Read after the link is lost, so the next metre can only come from walking over the new
        // connection.
        var cut = player.Place;
        world.StepUntil(() => player.IsPresent);
        // Whoever lost the keys meanwhile presses them again.
        Walker.Hold(KeyCode.W, false);
        Walker.Hold(KeyCode.W, true);
        world.StepUntil(() => player.Place.DistanceTo(cut) > 1);
        Walker.Hold(KeyCode.W, false);
        var character = ZEntityMgr.Instance.PlayerEnt!;
        world.StepUntil(() => character.GetLocalAttrVirtualPos() is var here && player.Place.DistanceTo(new(here.X, here.Y, here.Z, 0)) < 0.3f && player.Speed == 0);
        Assert.False(wasLoading);
    }
}
