/*
 * Checks that two map marks can swap their flags: both are added under ids 1 and 2, removed, and
 * added again crosswise, with a lookup a frame after each round.
 */
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;

namespace Client.Tests;

public sealed class MapMarkTests(RunningGame game) : ViewStage(game)
{
    const int Place = (int)MapFlagTypeEnum.NotEntity;

    /// <summary>What was given back is used again at once, often for another place.</summary>
    [Fact]
    public void Places_that_exchange_their_marks_stay_apart()
    {
        var (map, one, other) = (Add<MiniMap>(), Add<MapFlag>(), Add<MapFlag>());
        Mark(one, other);
        map.RemoveMapFlag(Place, 1);
        map.RemoveMapFlag(Place, 2);
        // Id 1 now gets the flag that id 2 had, so a leftover tie from the first round would break
        // the comparison.
        Mark(other, one);

        void Mark(MapFlag first, MapFlag second)
        {
            map.AddMapFlag(Place, 1, 0, default, first, false);
            map.AddMapFlag(Place, 2, 0, default, second, false);
            EngineHost.Step(0.02f);
            Assert.Equal((first, second), (map.GetMapFlag(Place, 1), map.GetMapFlag(Place, 2)));
        }
    }
}
