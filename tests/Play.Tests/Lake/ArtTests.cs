/*
 * Checks two components that move an object, one by random tremors and one by a curve and a steady
 * turn. Each test adds its component to a new object, sets it up, steps the engine by hand and
 * compares the transform; Dispose destroys the object.
 */
using Orvex.ZGame;
using VeltEngine;

namespace Play.Tests.Lake;

/// <summary>What lets boats bob, lanterns sway and the surf sound.</summary>
[Collection(nameof(RunningGame))]
public sealed class ArtTests(RunningGame game) : IDisposable
{
    readonly Scenode thing = new("thing");

    [Fact]
    public void What_trembles_stays_near_its_place_and_ends_where_it_shall()
    {
        thing.Transform.Position = new(5, 1, 5);
        var tremor = thing.AddComponent<RandomTransforms>();
        tremor.Things.Add(thing.Transform);
        (tremor.randomTranslateData.radius, tremor.randomTranslateData.totalTime) = (0.5f, 0.1f);
        tremor.DataListReset();
        Assert.True(tremor.EnableStop());
        var farthest = 0f;
        // Four seconds in all, 40 times the totalTime of 0.1. The lower limit proves that it
        // moves, the upper that it does not drift away.
        for (var i = 0; i < 200; i++)
        {
            EngineHost.Step(0.02f);
            farthest = MathF.Max(farthest, Vector3.Distance(thing.Transform.Position, new(5, 1, 5)));
        }
        Assert.InRange(farthest, 0.1f, 0.8f);

        (tremor.randomTranslateData.alwaysLoop, tremor.randomTranslateData.endEnable, tremor.randomTranslateData.specifyEndPosition) = (false, true, true);
        (tremor.randomTranslateData.endPosition, tremor.rotateEnable_) = (new(9, 1, 5), false);
        // The new settings are followed by a reset here as well; the end lies 4 from the start,
        // far outside the tremor.
        tremor.DataListReset();
        game.Until(() => Vector3.Distance(thing.Transform.Position, new(9, 1, 5)) < 0.2f);
    }

    [Fact]
    public void What_bobs_goes_round_and_comes_back_when_it_ends()
    {
        var bob = thing.AddComponent<ArtTransSelfRotation>();
        (bob.rotateAngleSpeed, bob.loopTime, bob.posyCurve) = (new(0, 1.5f, 0), 2, KeyframeCurve.Linear(0, 0, 1, 4));
        thing.Transform.LocalPosition = new(3, 0, 0);
        bob.isMoveOpen = true;
        for (var i = 0; i < 25; i++)
            EngineHost.Step(0.02f);
        // Half a second is a quarter of the loop of 2, where the curve from 0 to 4 stands at 1.
        // The turn is 1.5 × 60 × 0.5 = 45 degrees, so the speed counts per sixtieth of a second.
        Assert.Equal(1, thing.Transform.LocalPosition.Y, 0.05f);
        Assert.Equal(45, thing.Transform.EulerAngles.Y, 0.5f);
        for (var i = 0; i < 100; i++)
            EngineHost.Step(0.02f);
        // Another 2 seconds are one whole loop, so the height is the same again.
        Assert.Equal(1, thing.Transform.LocalPosition.Y, 0.05f);
        bob.isMoveOpen = false;
        EngineHost.Step(0.02f);
        Assert.Equal(new(3, 0, 0), thing.Transform.LocalPosition);
    }

    public void Dispose() => VeltObject.Destroy(thing);
}
