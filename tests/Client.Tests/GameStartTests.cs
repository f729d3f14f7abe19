using Orvex;
using Orvex.Core;
using VeltEngine;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class GameStartTests(RunningGame game)
{
    [Fact]
    public void The_start_passes_all_states_and_ends_in_the_running_game()
    {
        Assert.True(game.Start == VeltTaskStatus.Succeeded, string.Join('\n', game.Log));
        Assert.Equal(Enum.GetValues<EGameStatus>(), game.States);
    }
}
