/*
 * Follows the dark spot under the player at a low and a high quality grade: its width on the
 * ground, its place and size during a jump, and its vanishing far above. The test finds one
 * Transform and reads it again at each height. The quality grade is static state shared with other
 * tests, so it is kept on construction and put back in Dispose.
 */
using Orvex;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Bodies;

/// <summary>What darkens the ground under people's feet.</summary>
[Collection(nameof(RunningGame))]
public sealed class SpotTests : IDisposable
{
    readonly EQualityGrade before = QualityGradeSetting.QualityGrade;

    public void Dispose() => QualityGradeSetting.QualityGrade = before;

    [Theory]
    [InlineData(EQualityGrade.ELow, 0.59f)]
    [InlineData(EQualityGrade.EHigh, 0.35f)]  // a sharp shadow lies beside it
    public void It_stays_on_the_ground_when_he_jumps_and_is_gone_high_above(EQualityGrade grade, float width)
    {
        // Set before the world is built, so that the world starts under this grade.
        QualityGradeSetting.QualityGrade = grade;
        using var world = new LocalWorld();
        var player = world.SignIn("lea");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        player.Teleport(new(400, 48, 434, 90));
        new Walker(world).Pass(1);
        var ground = Walker.Place;
        // Single throws unless exactly one such transform lies within 0.1 of where he stands.
        var spot = VeltObject.FindAll<Transform>().Single(one => one.Name.StartsWith("shadow") && (one.Position - ground).Length < 0.1f);
        Assert.Equal(width, spot.LocalScale.X, 0.01f);

        Walker.Hold(KeyCode.Space, true);
        world.Until(() => Walker.Place.Y > ground.Y + 0.8f);
        Walker.Hold(KeyCode.Space, false);
        Assert.Equal(ground.Y, spot.Position.Y, 0.05f);
        // For the low grade that is 0.295 to 0.472: smaller than on the ground, but not gone.
        Assert.InRange(spot.LocalScale.X, width * 0.5f, width * 0.8f);

        player.Teleport(new(400, 148, 434, 90));
        world.Until(() => Walker.Place.Y > 100);
        Assert.Equal(0, spot.LocalScale.X);
    }
}
