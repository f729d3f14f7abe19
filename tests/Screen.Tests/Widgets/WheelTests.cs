/*
 * Tests a wheel that picks a sector from the direction of the pointer, and a detector that tells
 * when input stops and resumes. Both are driven by moving the pointer and stepping frames of 0.02
 * seconds.
 */
using Engine.Tests;
using Orvex;
using VeltEngine;

namespace Screen.Tests.Widgets;

public sealed class WheelTests : WidgetStage
{
    [Theory]    // the wheel lies at the middle of the screen
    [InlineData(4, 0, 50, 0)]
    [InlineData(4, 50, 0, 1)]
    [InlineData(4, 50, 50, 1)]      // between two sectors
    [InlineData(4, 0, -50, 2)]
    [InlineData(4, -50, 0, 3)]
    [InlineData(7, -2, 80, 0)]      // 51 degrees each: the rest belongs to the first
    [InlineData(4, 0, 10, -1)]
    [InlineData(4, 0, 120, -1)]
    [InlineData(0, 0, 50, -1)]
    public void The_pointer_chooses_a_sector(int count, float x, float y, int chosen)
    {
        var node = Add<RectTransform>(canvas, "wheel").Scenode;
        // The pointer counts from 20 to 100 units out, so 10 and 120 choose nothing. With 4 areas,
        // (50, 50) lies at 45 degrees, on the border of 0 and 1, and goes to 1.
        var wheel = Put<ZRoulette>(node, ("areaCount_", count), ("oriTransform_", node.Transform), ("minDistance_", 20f), ("maxDistance_", 100f));
        var told = new List<int>();
        wheel.OnSelectAreaChanged.AddListener(told.Add);
        wheel.SwitchCheck(true);
        UiDriver.MoveTo(new(200 + x, 150 + y));
        Frames(2);
        Assert.Equal(chosen, wheel.SelectAreaIndex);
        wheel.SwitchCheck(false);
        Frames(2);
        Assert.Equal(-1, told[^1]);
        // No index is told twice, so a wheel on which nothing was chosen has told -1 just once.
        Assert.Equal(told.Distinct().Count(), told.Count);
    }

    [Fact]
    public void Whoever_does_nothing_for_a_while_is_away_until_he_moves_the_pointer()
    {
        var detector = Make<ZInputDetector>(canvas, "detector");
        var told = "";
        detector.OnInactivityDetected.AddListener(() => told += "away ");
        detector.OnInputDetected.AddListener(() => told += "back ");
        detector.SetInactivityDuration(1);
        UiDriver.MoveTo(new(200, 150));
        detector.StartDetection(true);
        // 40 frames are 0.8 seconds, short of the limit of 1. The move starts the count anew, so
        // the next 0.8 stay quiet, and 30 more frames, 1.4 seconds in sum, bring the message.
        Frames(40);
        UiDriver.MoveTo(new(210, 150));
        Frames(40);
        Assert.Equal("", told);
        Frames(30);
        Assert.Equal("away ", told);
        UiDriver.MoveTo(new(200, 150));
        Frames(30);
        Assert.Equal("away back ", told);
    }
}
