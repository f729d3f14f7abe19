/*
 * Checks HeldObject and HeldAsset, places that hold one loaded thing and replace it through Load,
 * whose result tells what became of the request. A RunningLoader drives each request to its end.
 */
using VeltEngine;
using ZResource;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public sealed class HeldTests : IDisposable
{
    const string Crate = "samples/crate", Nothing = "samples/nothing";

    readonly RunningLoader game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_latest_request_counts_and_what_was_there_stays_until_its_successor_comes()
    {
        var place = new HeldObject();
        // Both requests start before either is finished, so the second overtakes the first.
        var (first, second) = (place.Load(Crate), place.Load(Crate));
        Assert.Equal((HeldLoad.Overtaken, HeldLoad.Changed), (game.Finish(first), game.Finish(second)));

        var crate = place.Value;
        Assert.Equal((HeldLoad.Missing, crate), (game.Finish(place.Load(Nothing, allowFail: true)), place.Value));
        // With dropMissing a failed load empties the place, and the crate goes back to the pool.
        Assert.Equal((HeldLoad.Changed, null), (game.Finish(place.Load(Nothing, allowFail: true, dropMissing: true)), place.Value));
        Assert.True(game.Loader.CheckInPool(crate));
    }

    [Fact]
    public void An_asset_that_is_loaded_twice_is_given_back_as_often()
    {
        var place = new HeldAsset<Texture2D>();
        Assert.Equal((HeldLoad.Changed, HeldLoad.Same), (game.Finish(place.Load(Crate)), game.Finish(place.Load(Crate))));
        var texture = place.Value;
        // One Release has to return both references; if one were left, the texture would outlive
        // Trim.
        place.Release();
        game.Finish(game.Loader.Trim());
        Assert.False(texture);
    }
}
