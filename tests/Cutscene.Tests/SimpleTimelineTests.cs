using DAraz.Pool;
using SimpleTimeline;
using VeltEngine;

namespace Cutscene.Tests;

/// <summary>A show of three seconds with a crate in the second of them.</summary>
[Collection(nameof(RunningGame))]
public sealed class SimpleTimelineTests : IDisposable
{
    const string Show = "cutscenes/samples/show";

    readonly Stage stage = new Stage().Player();
    readonly SimpleTimelineManager manager = SimpleTimelineManager.Instance;
    readonly List<string> told = [];

    public void Dispose()
    {
        manager.Stop();
        stage.Dispose();
    }

    void Play(string address, double from)
    {
        var show = ZObjectPool<SimpleTimelineDesc>.Shared.Rent();
        (show.Address, show.StartTime) = (address, from);
        (show.OnPlay, show.OnComplete, show.OnStop) = (() => told.Add("play"), () => told.Add("complete"), () => told.Add("stop"));
        manager.Play(show).Forget();
        show.Recycle();
    }

    static Transform? Crate => VeltObject.FindAll<MeshRenderer>().FirstOrDefault(each => each.Transform.Position.X == 5)?.Transform;

    [Theory]
    [InlineData(0, true)]
    [InlineData(1.5, true)]
    [InlineData(2.5, false)]
    public void Who_comes_late_sees_what_is_there_then(double from, bool seesCrate)
    {
        Play(Show, from);
        stage.Until(() => told.Count > 0 || manager.IsPlaying);
        var seen = false;
        stage.Until(() =>
        {
            seen |= Crate is { } crate && crate.LocalScale == Vector3.One * 2;
            return !manager.IsPlaying;
        });
        Assert.Equal((seesCrate, "play complete stop"), (seen, string.Join(' ', told)));
        Assert.Null(Crate);
    }

    [Fact]
    public void Another_show_takes_the_place_of_the_first_and_one_that_is_missing_ends_at_once()
    {
        Play(Show, 0);
        stage.Until(() => manager.IsPlaying);
        Play(Show, 1.2);
        stage.Until(() => manager.IsPlaying && Crate != null);
        Play("cutscenes/samples/none", 0);
        stage.Until(() => manager.CurrentTimeline == null);
        Assert.Equal("play stop play stop stop", string.Join(' ', told));
        Assert.Null(Crate);
    }
}
