using Engine.Tests;
using Orvex.Core;
using Orvex.ZUi;
using VeltEngine;
using static Client.Tests.Views;

namespace Grade.Tests;

/// <summary>What play will need is drawn behind the sign-in screen, whatever the player does there meanwhile.</summary>
public sealed class RehearsalTests : PictureTests
{
    const float Frame = 0.02f;

    /// <summary>Its pictures then show nothing of the stage.</summary>
    [Fact]
    public void It_waits_for_who_opens_the_settings()
    {
        UiDriver.Click(Find<ZButton>("sign_in/settings"));
        Until(() => Exists("settings/box/pages/sound"));
        Pass(1);
        var rehearsal = new Rehearsal().Run();
        Pass(10);
        Assert.Equal(VeltTaskStatus.Pending, rehearsal.Status);
        UiDriver.Key(KeyCode.Escape);
        Until(() => rehearsal.Status != VeltTaskStatus.Pending);
        Assert.Equal(VeltTaskStatus.Succeeded, rehearsal.Status);
    }

    [Theory]
    [InlineData(0.15f, true)]    // trembles
    [InlineData(-0.25f, false)]  // is pushed
    public void It_goes_on_beside_a_stick_that_nobody_pushes(float stick, bool goesOn)
    {
        var (rehearsal, hasTurns) = (new Rehearsal().Run(), false);
        for (var i = 0; i < 50; i++)
        {
            Input.Push(new(InputKind.PadAxis, 0, 0, stick, 0));
            EngineHost.Step(Frame);
            hasTurns |= ProgramTurns.Left > 0;
        }
        Assert.Equal(goesOn, hasTurns);
        Until(() => rehearsal.Status != VeltTaskStatus.Pending);
    }

    static void Until(Func<bool> condition) => Wait.Until(condition, () => EngineHost.Step(Frame));

    static void Pass(float seconds)
    {
        for (var left = seconds; left > 0; left -= Frame)
            EngineHost.Step(Frame);
    }
}
