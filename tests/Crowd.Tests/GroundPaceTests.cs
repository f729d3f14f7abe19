/*
 * Moves a body at an even speed and checks how fast its walk has to be played.
 */
using Orvex.ZGame;

namespace Crowd.Tests;

public class GroundPaceTests
{
    [Theory]
    [InlineData(2, 1), InlineData(2.5f, 1.25f), InlineData(9, 1.5f), InlineData(0, 0.6f)]
    public void Feet_keep_to_the_ground(float speed, float rate)
    {
        const float usual = 2, dt = 0.02f;
        var pace = new GroundPace();
        // It did not walk to the beginning.
        var place = new Vector3(500, 3, 200);
        // The climb of 0.1 per step does not count. 2.5 against 2 gives 1.25, while 9 is held at
        // 1.5 and 0 at 0.6.
        for (var i = 0; i < 100; i++)
            pace.Follow(place += new Vector3(speed * dt, 0.1f, 0), dt);
        Assert.Equal(rate, pace.RateFor(usual), 2);
        // A walk with no speed of its own plays at 1.
        Assert.Equal(1, pace.RateFor(0));
    }
}
