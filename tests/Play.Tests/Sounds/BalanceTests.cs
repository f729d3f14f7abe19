/*
 * Measures how far a voice in a story scene stands out from the music there. Both are recorded one
 * after the other, each with the other sounds turned off, and their loudness is compared.
 */
using Orvex;
using Orvex.ZAdare;
using Sonvex;

namespace Play.Tests.Sounds;

[Collection(nameof(RunningGame))]
public sealed class BalanceTests : IDisposable
{
    const int Middle = 26000;

    readonly LocalWorld world = new() { Frame = 0.02f };

    public void Dispose()
    {
        // The sound manager outlives the test, so its state and volumes are put back for the next
        // one.
        ZAdareMgr.Instance.SetState("GameState", "Normal");
        ZAdareMgr.Instance.SetAllVcaTagVolume();
        world.Dispose();
    }

    [Fact]
    public void Who_speaks_in_a_scene_stands_out_from_its_music()
    {
        var player = world.SignIn("nora");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        var walker = new Walker(world);
        ZAdareMgr.Instance.SetState("GameState", "Story");
        ZAdareMgr.Instance.SetVcaVolume(0, "SFX_Volume", false);
        // It begins softly.
        SoundEngine.Seek("BGM_Village", ZAdareMgr.Instance.listenerHost, Middle);
        walker.Pass(1.5f);
        var music = Hear(12);
        // With the effects silent already, turning off the music leaves the voice alone in the
        // second recording. The half second lets the music fade first.
        ZAdareMgr.Instance.SetVcaVolume(0, "BGM_Volume", false);
        walker.Pass(0.5f);
        ZAdareMgr.Instance.PlayExternalVoice("dusk_elder_1", "Vo_Story", 0, null);
        Assert.InRange(Hear(5) - music, 3, 5.5);

        double Hear(float seconds)
        {
            using var recording = new Recording(world);
            walker.Pass(seconds);
            return recording.Loudness;
        }
    }
}
