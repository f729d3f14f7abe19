/*
 * Checks that names, damage numbers, speech bubbles and health bars are drawn in play and vanish
 * while the HUD is hidden. The player is placed beside a wolf and strikes it until there is
 * something to see; then each of two ways to hide the HUD is switched on, watched and switched
 * off. Strikes is called from the wait conditions, and the frame counter it shares with the loop
 * gives both the rhythm of the mouse button and the length of the watch.
 */
extern alias server;

using Orvex;
using Orvex.Hud;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;

namespace Screen.Tests;

public sealed partial class RoadTests
{
    const int Wolf = 40;

    /// <summary>Names in a crowd, a bar over a wolf that is hurt, and none of it while somebody talks.</summary>
    [Fact]
    public void Through_a_crowd_and_a_fight()
    {
        QualityGradeSetting.QualityGrade = EQualityGrade.ELow;
        using var world = new LocalWorld(new() { Visitors = 20, Clock = new SteppedClock(new(2027, 1, 1, 0, 18, 0, TimeSpan.Zero)) }) { Frame = 0.05f };
        world.OnFrame = ZServerTime.Instance.ForceSyncServerTime;
        var player = world.SignIn("ann");
        world.StepUntil(() => player.IsInScene && !StageMgr.Instance.IsLoading && HudTitleRender.Instance.Count > 5);

        var wolf = player.Scene.Actors.OfType<Fighter>().Single(one => one is not Player && one.Id == Wolf);
        player.Teleport(wolf.Place with { X = wolf.Place.X + 1.5f, Dir = 270 });
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(wolf.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true } && !StageMgr.Instance.IsLoading);
        // Talks and screens that fill the picture. What is said and hit meanwhile isn't told later.
        var frame = 0;
        foreach (var hide in new Action<bool>[] { isHidden => LuaAsyncBridge.SetHudSwitch(!isHidden), isHidden => QualityGradeSetting.IsFullScreenUI = isHidden })
        {
            // Strikes stands first and returns true, so it runs at each evaluation, whatever the
            // other conditions say.
            world.StepUntil(() => Strikes() && HudNumberRender.Instance.Count > 0 && HudTitleRender.Instance.Get(wolf.Uuid) is { CurBloodPercent: < 1 });
            Assert.False(HudRenderMgr.Instance.Picture!.Quads.IsEmpty);
            hide(true);
            LuaAsyncBridge.SetHudCharTalk(player.Uuid, "Nobody hears that");
            for (var end = frame + 30; frame < end;)
            {
                var now = frame;
                // The first call brings frame to now + 1 and the second to now + 2, which ends the
                // wait. The checks thus run 15 times in 30 counts.
                world.StepUntil(() => Strikes() && frame > now + 1);
                Assert.Equal((0, 0, true), (HudNumberRender.Instance.Count, HudBubbleRender.Instance.Count, HudRenderMgr.Instance.Picture.Quads.IsEmpty));
            }
            hide(false);
            world.StepUntil(() => !HudRenderMgr.Instance.Picture.Quads.IsEmpty);
            Assert.Null(HudBubbleRender.Instance.GetTalk(player.Uuid));
        }
        // A button held down would turn no camera in the tests that follow.
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        world.StepUntil(() => !Input.GetMouseButton(0));

        bool Strikes()
        {
            // The counter has already gone up when the remainder by 20 is taken: at 0 it is 1 and
            // the button goes down, at 10 it is 11 and the button goes up.
            if (frame++ % 10 == 0)
                Input.Push(new(frame % 20 == 1 ? InputKind.MouseDown : InputKind.MouseUp, 0, 0, 0, 0));
            return true;
        }
    }
}
