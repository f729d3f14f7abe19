/*
 * Leads one player through two scenes in a single world, raising the grade step by step in the
 * first and lowering it again in scene 102. Arrive waits until the player stands in the scene, and
 * only then does LookRound set a grade, wait for streaming and compare a photo with a stored
 * picture and with the screen. Logged errors are gathered around the whole run and judged at its
 * end, while a failed comparison stops it at once.
 */
using DAraz;
using Data.Tests;
using Engine.Tests;
using Halvor.Rendering;
using Orvex;
using Orvex.Streaming;
using Orvex.Utility;
using Orvex.Utility.Native;
using Orvex.Utility.Quality;
using VeltEngine;

namespace Grade.Tests;

/// <summary>All grades of the picture, which takes its time.</summary>
public sealed partial class GradeTests : PictureTests
{
    const int Pass = 102;

    /// <summary>Up and down in both lands. A photo shows what the screen does, but for the interface.</summary>
    [Fact]
    public void Through_all_grades()
    {
        var errors = LoggedErrors.During(() =>
        {
            // With 48 minutes to a day, minute 18 is nine in the morning (18 / 48 * 24), so both
            // lands are seen by daylight.
            using var world = new LocalWorld(new() { Clock = new SteppedClock(new(2027, 1, 1, 0, 18, 0, TimeSpan.Zero)) }) { Frame = 0.1f };
            var player = world.SignIn("ann");
            var walker = new Walker(world);
            Arrive();
            LookRound("village", 90, EQualityGrade.ELow, EQualityGrade.EMiddle, EQualityGrade.EHigh, EQualityGrade.EVeryHigh);
            SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(Pass, 0, 0, 0);
            // The transfer is only a request; the scene number changes some frames later, and
            // Arrive would otherwise still find the old scene settled.
            world.StepUntil(() => SceneMgr.Instance.SceneId == Pass);
            Arrive();
            LookRound("pass", 60, EQualityGrade.EVeryHigh, EQualityGrade.EHigh, EQualityGrade.EMiddle, EQualityGrade.ELow);

            void Arrive()
            {
                world.IsBlind = true;
                world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
                world.IsBlind = false;
            }

            void LookRound(string land, float yaw, params ReadOnlySpan<EQualityGrade> grades)
            {
                walker.Aim(yaw, 8);
                // Stays open for all grades: it is what the screen has and the photo lacks when
                // the two are compared below.
                CallLuaBridge.OpenUI("chat");
                foreach (var grade in grades)
                {
                    QualityGradeSetting.QualityGrade = grade;
                    // As on a larger screen, where the better grades enlarge the picture.
                    if (grade != EQualityGrade.ELow)
                        ZRenderPipeline.asset!.renderScale = 0.667f;
                    world.StepUntil(() => StreamingManager.Instance.Ready);
                    if (grade == EQualityGrade.EVeryHigh)
                        DrawWindowTogether(world);
                    walker.Settle(1);
                    var photo = NativeTextureManager.Instance.Get(world.Await(TakePhoto()))!;
                    // Shadows of clouds pass from the high grade on.
                    StoredPicture.CheckRoughly($"{land}_{grade}", photo.MainTexture!, tolerance: 70);
                    // At least 2% must differ by more than 40. A photo that had caught the chat
                    // window too would equal the screen and fall below that.
                    Assert.InRange(StoredPicture.Difference(photo.MainTexture!, StoredPicture.Read(FrameTarget.Texture), 40), 0.02, 1);
                    // Only after both comparisons, which still read the photo's texture.
                    NativeTextureManager.Instance.Remove(photo);
                    if (SceneMgr.Instance.SceneId != Pass)
                        EffectsShow(world, walker);
                }
                CallLuaBridge.CloseUI("chat");
            }
        });
        Assert.True(errors.Length == 0, string.Join('\n', errors));

        // To a single pixel and back.
        static void DrawWindowTogether(LocalWorld world)
        {
            var (width, height, frames) = (VeltEngine.Screen.Width, VeltEngine.Screen.Height, 3);
            VeltEngine.Screen.SetResolution(1, 1, false);
            // Fails at 3, 2 and 1 and holds at the fourth asking, so some frames are drawn at one
            // pixel before the old size returns.
            world.StepUntil(() => frames-- == 0);
            VeltEngine.Screen.SetResolution(width, height, false);
        }

        static async VeltTask<int> TakePhoto()
        {
            // As from a click, in the midst of a frame.
            await VeltTask.NextFrame();
            return await ZScreenCapture.TakeScreenShot(ZCancelSource.NeverCancelToken, 1);
        }
    }
}
