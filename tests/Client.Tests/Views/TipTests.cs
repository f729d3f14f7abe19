/*
 * Shows tips while films hide the interface, and follows the note through its alpha and text.
 */
using Orvex;
using VeltEngine;
using Weftwright.Logic;
using static Client.Tests.Views;

namespace Client.Tests;

public sealed class TipTests(RunningGame game) : ViewStage(game)
{
    const int NotNow = 3203, OutOfBreath = 130042;

    /// <summary>Also what was being told when the film began, and each in its turn, once all films are over.</summary>
    [Fact]
    public void Nothing_is_told_over_a_film()
    {
        CallLuaBridge.ShowTips(NotNow);
        Until(() => Exists("tips/note") && Alpha == 1);
        var said = Text("tips/note/text");
        // Two films begin, so the first call with false leaves one running and the tips have to
        // stay hidden.
        EPFlowCallLuaBridge.CustSceneHideUI(true);
        EPFlowCallLuaBridge.CustSceneHideUI(true);
        CallLuaBridge.ShowTips(OutOfBreath);
        EPFlowCallLuaBridge.CustSceneHideUI(false);
        // For 5 seconds (250 frames of 0.02) the note must not show in a single frame.
        for (var frame = 0; frame < 250; frame++)
        {
            EngineHost.Step(0.02f);
            Assert.Equal(0, Alpha);
        }
        EPFlowCallLuaBridge.CustSceneHideUI(false);
        Until(() => Alpha == 1);
        Assert.Equal(said, Text("tips/note/text"));
        // The interrupted tip comes first, then the one asked for during the film, and then the
        // view goes.
        Until(() => Text("tips/note/text") != said);
        Until(() => !Exists("tips"));
    }

    static float Alpha => Find<CanvasGroup>("tips/note").Alpha;
}
