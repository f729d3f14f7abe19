/*
 * Leads one player from a garden through a furnished room and a pier to fireworks, and compares a
 * picture at each stop with a stored one. Go changes the scene, Look turns the view, and Show
 * draws, compares and makes the world blind again for the way on. The stops share one world, one
 * clock and one player, so a step relies on where the one before has left them.
 */
extern alias server;

using Engine.Tests;
using Orvex;
using Orvex.Streaming;
using Orvex.Utility;
using Play.Tests.Fishing;
using Play.Tests.Homes;
using SimpleTimeline;
using VeltEngine;
using static Client.Tests.Views;

namespace Grade.Tests;

/// <summary>An evening at home and by the lake. The way between its pictures is not drawn.</summary>
public sealed partial class EveningTests : PictureTests
{
    const int Village = 101, Bed = 504, Table = 505, Chair = 506, Cupboard = 508, Rug = 510, Lamp = 511, Stove = 512;

    static readonly DateTimeOffset afternoon = new(2027, 1, 1, 0, 30, 0, TimeSpan.Zero), night = new(2027, 1, 1, 0, 43, 0, TimeSpan.Zero);

    [Fact]
    public void From_the_cottage_to_the_fireworks()
    {
        var clock = new SteppedClock(afternoon);
        using var world = new LocalWorld(new() { Clock = clock }) { Frame = 0.05f, IsBlind = true };
        var estate = new Estate(world, "nina");
        var (player, walker) = (estate.Owner, new Walker(world));

        player.Teleport(new(476, 40.6f, 409, 330));
        Look(340, 14);
        Show("garden");
        estate.Begin();
        estate.Place(Estate.Bench, new(476.4f, 40.55f, 411.3f));
        walker.Pass(3);
        Show("editor");
        Estate.Do("Undo");
        estate.End();

        Go(Estate.Rooms, 503);
        var rooms = estate.House;
        rooms.Add(Bed, 103.6f, 10, 102.4f, 180);
        rooms.Add(Table, 99, 10, 101.4f);
        rooms.Add(Chair, 99, 10, 100.4f);
        rooms.Add(Lamp, 99.2f, 10.75f, 101.5f);
        rooms.Add(Rug, 101.5f, 10, 100);
        rooms.Add(Cupboard, 96, 10, 103.4f, 180);
        rooms.Add(Stove, 96, 10, 98, 90);
        Look(15, 10);
        Show("room");
        estate.Begin();
        walker.Pass(3);
        Show("room_editor");
        estate.End();

        Go(Village, 502);
        var fisherman = new Fisherman(world);
        fisherman.TakeRod(player);
        fisherman.Cast();
        fisherman.Strike();
        // The picture is taken between strike and landing; Land and Leave come after it, or the
        // pier would be shown without the catch going on.
        walker.Pass(0.5f);
        Show("pier");
        fisherman.Land();
        fisherman.Leave();

        clock.SkipTo(night);
        // The clock must jump first: a sync made before it would bring the client the old hour.
        ZServerTime.Instance.ForceSyncServerTime();
        Look(70, -8);
        Draw();
        // Kept from the same view just before the fireworks are lit, to measure what they add.
        var dark = StoredPicture.Read(FrameTarget.Texture);
        player.Scene.LightFireworks();
        world.Until(() => SimpleTimelineManager.Instance.IsPlaying);
        walker.Pass(2.5f);
        Show("fireworks");
        // The lower bound proves that fireworks are seen at all, the upper one that most of the
        // view has stayed: 0.05 passes, 0 and 0.5 fail.
        Assert.InRange(StoredPicture.Difference(dark, StoredPicture.Read(FrameTarget.Texture), tolerance: 60), 0.001, 0.2);

        void Go(int scene, int transfer)
        {
            player.Order(scene, transfer);
            // The scene's number alone is not enough: the player must have entered, the switch
            // must be over and the walker must be in its default state before the next step acts
            // on him.
            world.StepUntil(() => player.Scene.Id == scene && player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == Zproto.EActorState.ActorStateDefault);
        }

        void Look(float yaw, float pitch)
        {
            walker.Pass(1);
            walker.Aim(yaw, pitch);
        }

        void Show(string name)
        {
            Draw();
            StoredPicture.CheckRoughly(name, StoredPicture.Read(FrameTarget.Texture), tolerance: 45);
            world.IsBlind = true;
        }

        void Draw()
        {
            world.StepUntil(() => !Exists("loading") && StreamingManager.Instance.Ready);
            walker.Settle(0.3f);
        }
    }
}
