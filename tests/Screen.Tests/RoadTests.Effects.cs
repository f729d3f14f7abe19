/*
 * Checks at four quality grades that flames are drawn, and that the ground hides them. For each
 * grade the test takes three pictures from the same view: without flames, with flames ahead of the
 * camera, and with flames far below that place. WithFlames adds an effect, takes its picture and
 * removes it again, and Middle cuts out the part that is compared.
 */
using Data.Tests;
using Engine.Tests;
using Orvex;
using Orvex.Streaming;
using Orvex.Utility.Quality;
using Orvex.ZEffect;
using Orvex.ZGame;
using VeltEngine;
using static Client.Tests.Views;

namespace Screen.Tests;

public sealed partial class RoadTests
{
    const float Ahead = 7;

    /// <summary>A flame before the camera is seen, one below the ground is not.</summary>
    [Fact]
    public void Effects_show_at_all_grades_and_not_through_the_ground()
    {
        using var world = new LocalWorld(new() { Clock = new SteppedClock(noon) }) { Frame = 0.1f };
        var player = world.SignIn("ann");
        var walker = new Walker(world);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && !Exists("loading"));
        walker.Look(90, 15);
        var errors = LoggedErrors.During(() =>
        {
            foreach (var grade in (EQualityGrade[])[EQualityGrade.ELow, EQualityGrade.EMiddle, EQualityGrade.EHigh, EQualityGrade.EVeryHigh])
            {
                QualityGradeSetting.QualityGrade = grade;
                // A new grade may load things anew, and a picture taken before streaming is ready
                // would differ for that reason alone.
                world.StepUntil(() => !Exists("loading") && StreamingManager.Instance.Ready);
                walker.Pass(1);
                var camera = Camera.Main!.Transform;
                var place = camera.Position + camera.Forward * Ahead;
                // The tuple is evaluated from left to right, so the usual picture is taken before
                // any flame exists.
                var (usual, seen, hidden) = (Middle(), WithFlames(place), WithFlames(place - Vector3.Up * 12));
                // The wind alone makes pictures differ, so the hidden flame sets the measure: if
                // it differs by 0.01, the seen one must differ by more than 0.07.
                Assert.True(StoredPicture.Difference(usual, seen, 24) > 4 * StoredPicture.Difference(usual, hidden, 24) + 0.03, $"{grade}");
            }
        });
        Assert.Empty(errors);

        Texture2D WithFlames(Vector3 at)
        {
            var context = EffectContext.Rent("effect/flames", EEffectType.Normal, EShowInfoType.EAttack);
            (context.Position, context.Scale, context.DestroyTime, context.BelongUuid) = (at - Vector3.Up, Vector3.One * 2.5f, -1, ZEntityMgr.Instance.PlayerUuid);
            var uid = ZEffectManager.Instance.AddEffect(context);
            world.StepUntil(() => ZEffectManager.Instance.GetEffect(uid) is { LoadStatus: EEffectLoadStatus.ELoaded });
            walker.Pass(1);
            var picture = Middle();
            ZEffectManager.Instance.RemoveEffect(uid);
            // Time for the flames to go, or they would still be in the next picture.
            walker.Pass(1);
            return picture;
        }
    }

    /// <summary>Of the last frame the middle third, small, as in the wind nothing looks the same twice.</summary>
    static Texture2D Middle()
    {
        var whole = StoredPicture.Shrink(StoredPicture.Read(FrameTarget.Texture));
        var middle = new Texture2D(whole.Width / 3, whole.Height / 3, TextureFormat.RGBA32, mips: false);
        var from = whole.GetPixels<Color32>();
        var to = middle.GetPixels<Color32>();
        // Skips a third of the rows and of the columns. With a whole of 9 by 6, the middle is 3 by
        // 2, and its pixel 4 comes from row 3, column 4, which is index 31.
        for (var i = 0; i < to.Length; i++)
            to[i] = from[(i / middle.Width + middle.Height) * whole.Width + i % middle.Width + middle.Width];
        return middle;
    }
}
