/*
 * Waits until no scene switch is running before the walk begins, since both use the one shared
 * game.
 */
namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class WalkTests(RunningGame game)
{
    [Fact]
    public void A_player_walks_swims_travels_glides_and_comes_back_as_another()
    {
        game.Until(() => !Orvex.SceneSwitchController.Instance.IsRunning);
        using var road = new Road(0.05f, (_, _) => { });
        road.Walk();
    }
}
