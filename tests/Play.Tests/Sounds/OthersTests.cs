/*
 * Judges sounds by what the engine renders or has posted after a PlayAudio event is fired on an
 * entity. One test compares the peak loudness of the same event from the player's own character
 * and from another player's, before and after a volume change. The other reads the switch that a
 * hit sound was posted with. Both step the game by hand, so a sound can be looked at only after
 * some time or frames have passed.
 */
extern alias server;

using Orvex;
using Orvex.ZAdare;
using Orvex.ZGame;
using server::VexorServer.World;
using Sonvex;

namespace Play.Tests.Sounds;

[Collection(nameof(RunningGame))]
public sealed class OthersTests
{
    const int Wolf = 4, Golem = 5;

    [Fact]
    public void Others_can_be_turned_down_alone()
    {
        using var world = new LocalWorld { Frame = 1 / 60f };
        var (player, walker) = (world.SignIn("ears"), new Walker(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        var friend = new Player("friend", "friend", 77, player.Scene) { IsInScene = true, Session = new("friend", null) };
        friend.Teleport(player.Place with { X = player.Place.X + 1 });
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(friend.Uuid)?.Model?.Loaded == true);
        walker.Pass(1);
        var other = ZEntityMgr.Instance.GetEntity(friend.Uuid)!;
        // The first peaks serve as the measure for the later ones, so the test needs no absolute
        // loudness.
        var (own, his) = (Hear(Walker.Character), Hear(other));
        try
        {
            ZAdareMgr.Instance.SetVcaVolume(20, "P3_Volume", false);
            // A ratio of 1 means unchanged: his own sound may drift by a tenth, while the other's
            // must fall to a fifth or less without going silent.
            Assert.InRange(Hear(Walker.Character) / own, 0.9, 1.1);
            Assert.InRange(Hear(other) / his, 0.001, 0.2);
        }
        finally
        {
            // The manager is a shared instance, so this runs even when an assertion throws.
            ZAdareMgr.Instance.SetAllVcaTagVolume();
        }

        double Hear(ZEntity who)
        {
            // Whatever still sounds would raise the peak, so it is stopped before the recording
            // begins.
            SoundEngine.StopAll();
            walker.Pass(0.5f);
            using var recording = new Recording(world);
            who.FireEvent(EEventLocalType.PlayAudio, AudioEventData.Get("Player_Heal", false));
            walker.Pass(1);
            return recording.Peak;
        }
    }

    [Fact]
    public void Blows_ring_on_stone()
    {
        using var stage = new Stage().Player().Monster(Wolf).Monster(Golem);
        stage.Until(() => stage.Others.All(one => one.Model!.Loaded));
        stage.Until(() => stage.Me.Model!.Loaded);
        Assert.Equal(["", "Stone"], stage.Others.Select(Struck));

        string Struck(ZEntity who)
        {
            who.FireEvent(EEventLocalType.PlayAudio, AudioEventData.Get("Player_Hit_1", false, true, true, stage.Me.Uuid, false, 0, 0));
            stage.Frames(1);
            // Single wants exactly one such post within 2 units of the one struck, and a switch
            // that was not set reads as an empty string, as it does for the wolf.
            return SoundEngine.playing.Values.Single(post => post.Event == "Player_Hit_1" && (post.On.Position - who.GetAttrGoPosition()).Length < 2).On.Switches.GetValueOrDefault("PunchSwitch", "");
        }
    }
}
