/*
 * Shows two area names one after the other and checks that the second is still fully visible after
 * as long a time as the first.
 */
using Orvex;
using VeltEngine;
using static Client.Tests.Views;

namespace Client.Tests;

public sealed class AreaNameTests(RunningGame game) : ViewStage(game)
{
    /// <summary>It takes nothing from the next one that the player comes into meanwhile.</summary>
    [Fact]
    public void A_name_stays_as_long_as_the_one_before()
    {
        // 100 frames of 0.02 seconds give each name two seconds; a fade still timed from the first
        // would show in the second.
        const int frames = 100;
        CallLuaBridge.OpenUI("surroundings");
        Until(() => Exists("surroundings/area"));
        for (var name = 0; name < 2; name++)
        {
            Run($"require('vm.map').area = 1010001 + {name}");
            CallLuaBridge.DispatchEvent("ShowMapAreaName");
            for (var frame = 0; frame < frames; frame++)
                EngineHost.Step(0.02f);
            Assert.Equal(1, Find<CanvasGroup>("surroundings/area").Alpha);
        }
        CallLuaBridge.CloseUI("surroundings");
    }
}
