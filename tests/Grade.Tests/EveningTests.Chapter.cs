/*
 * Plays a chapter against a server that runs inside the test and compares pictures on the way. The
 * test signs in through the interface, then hands Look to Evening, which receives it as the
 * callback for its steps. Look sets the time, waits for loading, aims and settles before it
 * compares, since each of these can change the picture.
 */
using Engine.Tests;
using Orvex;
using Orvex.Core;
using Orvex.Streaming;
using Orvex.Utility;
using Orvex.ZUi;
using Play.Tests.Quests;
using VeltEngine;
using static Client.Tests.Views;

namespace Grade.Tests;

partial class EveningTests
{
    /// <summary>The second chapter with keys and pointer, and a look at each of its steps. The way between them is not drawn.</summary>
    [Fact]
    public void Through_the_second_chapter()
    {
        const int tries = 8, dayMinutes = 48;
        const double mostDifferent = 0.08;
        LocalUserDataManager.SetBoolByLua(0, "KEYS_SHOWN", true);
        var (clock, days) = (new SteppedClock(noon), 0);
        using var world = new LocalWorld(new() { Clock = clock }) { Frame = 0.02f, IsBlind = true };
        var walker = new Walker(world);
        try
        {
            GameContext.ServerAddr = $"127.0.0.1:{world.Server.GatewayPort}";
            world.StepUntil(() => Exists("sign_in/box/enter"));
            UiDriver.Click(Find<ZSdftInputField>("sign_in/box/name"));
            UiDriver.Type("Ida");
            UiDriver.Key(KeyCode.Return);
            world.StepUntil(() => world.Server.Players.Any(player => player.IsInScene) && !SceneSwitchController.Instance.IsRunning && Walker.State == Zproto.EActorState.ActorStateDefault);
            var player = world.Server.Players.Single();
            player.Data.QuestList.FinishQuest[1] = true;
            new Evening(world, player, Look).Play();
        }
        finally
        {
            // The address is static, so it would otherwise still lead later tests to this world's
            // port.
            GameContext.ServerAddr = "";
        }

        void Look(string step)
        {
            // Counted from noon and not from the current time, so what a step took does not add
            // up: the first look is 48 minutes after noon, the second 96.
            clock.SkipTo(noon.AddMinutes(++days * dayMinutes));
            ZServerTime.Instance.ForceSyncServerTime();
            var left = tries;
            world.StepUntil(() => !Exists("loading") && StreamingManager.Instance.Ready);
            walker.Pass(1);
            // Elsewhere the camera chooses by itself.
            if (step is "ride" or "garden")
                walker.Aim(step == "garden" ? 180 : 70, 12);
            walker.Settle(0.1f);
            // The callback waits a little and counts down from 8, so it grants another try seven
            // times and refuses at the eighth call.
            StoredPicture.CheckParts($"chapter_{step}", FrameTarget.Texture, mostDifferent, () =>
            {
                walker.Settle(0.3f);
                return --left > 0;
            });
            // What is taken is what is drawn.
            if (step != "photo")
                world.IsBlind = true;
        }
    }
}
