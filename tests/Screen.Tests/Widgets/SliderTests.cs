/*
 * Drives a slider with two handles through simulated pointer input and through SetData. MakeRange
 * builds a track 400 units wide around screen x 200, and AssertRange compares both the values and
 * the bar between the handles.
 */
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class SliderTests : WidgetStage
{
    [Theory]
    [InlineData(0.25, 0.75, 0, 0.25, 0.5)]    // the right handle when both are as near
    [InlineData(0.25, 0.75, -150, 0.125, 0.75)]
    [InlineData(1, 1, 0, 0.5, 1)]             // only the left one can move
    [InlineData(0, 0, 100, 0, 0.75)]
    public void A_press_takes_the_nearer_handle(float min, float max, float x, float newMin, float newMax)
    {
        var slider = MakeRange();
        slider.SetData(min, max);
        // Screen x from 0 to 400 maps to 0 to 1: with x at -150 the pointer is at 50, and 50 / 400
        // gives 0.125.
        UiDriver.MoveTo(new(200 + x, 150));
        UiDriver.Press();
        UiDriver.Release();
        AssertRange(slider, newMin, newMax);
    }

    [Fact]
    public void A_handle_stops_at_the_other()
    {
        var slider = MakeRange();
        slider.SetData(0.25f, 0.5f);
        UiDriver.MoveTo(new(90, 150));
        // The drag starts near the left handle at 100 and would carry it to about 0.85, but it
        // halts at the right one's 0.5.
        UiDriver.Drag(new(250, 0));
        AssertRange(slider, 0.5f, 0.5f);
        // A minimum above the maximum is lowered to it; the next call shows values clamped to 0
        // and 1.
        slider.SetData(0.7f, 0.3f);
        AssertRange(slider, 0.3f, 0.3f);
        slider.SetData(-0.5f, 2);
        AssertRange(slider, 0, 1);
    }

    ZTwowaySlider MakeRange()
    {
        var node = Add<Image>(canvas, "range", w: 400).Scenode;
        RectTransform Part(string name)
        {
            var part = Add<Image>(node, name, w: 10);
            // The parts must not catch the pointer, or the press would hit them instead of the
            // range node.
            part.RaycastTarget = false;
            return part.RectTransform;
        }
        return Put<ZTwowaySlider>(node, ("rectImgMinHandle_", Part("min")), ("rectImgMaxHandle_", Part("max")), ("progress_", Part("bar")));
    }

    static void AssertRange(ZTwowaySlider slider, float min, float max)
    {
        slider.GetData(out var from, out var to);
        Assert.Equal((min, max), (from, to));
        var bar = (RectTransform)slider.Transform.Find("bar")!;
        Assert.Equal((min * 400, (max - min) * 400), (bar.AnchoredPosition.X, bar.SizeDelta.X));
    }
}
