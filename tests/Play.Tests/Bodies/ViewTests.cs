/*
 * Checks that the quality grade decides whether a point 150 units away counts as in view. The
 * grade is static and outlives a test, so it is kept on construction and restored in Dispose.
 */
using Orvex;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Bodies;

[Collection(nameof(RunningGame))]
public sealed class ViewTests : IDisposable
{
    readonly EQualityGrade before = QualityGradeSetting.QualityGrade;

    public void Dispose() => QualityGradeSetting.QualityGrade = before;

    [Theory]
    [InlineData(EQualityGrade.ELow, false)]
    [InlineData(EQualityGrade.EHigh, true)]
    public void How_far_one_sees_others_is_chosen_before_the_land(EQualityGrade grade, bool isFar)
    {
        // The grade must be there before the world loads, since the view is asked only afterwards
        // and never set again here.
        QualityGradeSetting.QualityGrade = grade;
        using var world = new LocalWorld();
        var player = world.SignIn("lea");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        new Walker(world).Pass(1);
        // Wherever one stands in a cell, one sees farther to one side.
        Assert.Equal(isFar, new[] { Vector3.Left, Vector3.Right }.Any(side => ZViewMgr.Instance.IsInView(Walker.Place + 150 * side, false, false)));
    }
}
