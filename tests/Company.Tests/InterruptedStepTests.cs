using VeltEngine;

namespace Company.Tests;

/// <summary>While the line is cut and comes back.</summary>
public sealed class InterruptedStepTests(TwoPlayers two) : InterruptionTests(two)
{
    /// <summary>Pressed before, while the line is down, or when it has just come back.</summary>
    [Fact]
    public void A_held_key_counts_whenever_the_line_is_cut()
    {
        const int before = -3, after = 12;
        Meet("crowd");
        for (var moment = before; moment < after; moment++)
        {
            var key = moment % 2 == 0 ? KeyCode.S : KeyCode.W;
            if (moment < 0)
                Walker.Hold(key, true);
            walker.Pass(Math.Max(0, -moment) * 0.05f);
            var cut = Connection;
            Cut();
            // It may be back in the same frame.
            world.Until(() => !IsConnected || Connection != cut);
            walker.Pass(Math.Max(0, moment) * 0.05f);
            Walker.Hold(key, true);
            world.Until(() => IsBack);
            var start = Walker.Place;
            Until(() => (Walker.Place - start).Length > 1, () => $"{Walker.State} at {start}, pressed at {moment}");
            Walker.Hold(key, false);
            walker.Pass(0.2f);
        }
    }
}
