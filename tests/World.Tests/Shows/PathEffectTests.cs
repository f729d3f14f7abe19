using DAraz.Pool;
using Orvex.ZEffect;
using Orvex.ZGame;

namespace World.Tests.Shows;

/// <summary>
/// Moves lights along a path and reads their places as rounded X values in order of uid. Show lays
/// five points at 0, 10, 20, 30 and 40 m and runs a PathEffect at speed 5 between two of them; the
/// tests then call Update with chosen steps, and Stop takes the lights away. The effect manager has
/// to be initialised first, since its dictionary is where Places looks.
/// </summary>
public sealed class PathEffectTests : IDisposable
{
    readonly Scene scene = new();

    public PathEffectTests() => ZEffectManager.Instance.Init();

    public void Dispose()
    {
        ZEffectManager.Instance.UnInit();
        scene.Dispose();
    }

    /// <summary>Points 10 m apart, to the east.</summary>
    static PathEffect Show<TWay, TPoint>(int start, int end, bool isPlayOnce, float interval) where TWay : ZPathWayItemBase, new() where TPoint : ZPathWayPointBase, new()
    {
        var way = ZObjectPool<TWay>.Shared.Rent();
        for (var i = 0; i < 5; i++)
        {
            var point = ZObjectPool<TPoint>.Shared.Rent();
            (point.Position, point.LengthToNextPoint) = (new(i * 10, 0, 0), i < 4 ? 10 : 0);
            way.Points.Add(point);
        }
        return new(way, start, end, 5, isPlayOnce, interval);
    }

    static string Places => string.Join(' ', ZEffectManager.Instance.EffectDict!.Select(pair => pair.Value.Context!).OrderBy(context => context.Uid).Select(context => MathF.Round(context.Position.X)));

    [Fact]
    public void Two_lights_take_turns_along_a_path()
    {
        var effect = Show<ZPathWayItem, ZPathWayPoint>(1, 3, false, 0);
        Assert.Equal("10 10", Places);
        effect.Update(1);
        Assert.Equal("15 10", Places);
        effect.Update(2);
        effect.Update(1);
        effect.Update(0.1f);
        Assert.Equal("30 10", Places);
        effect.Update(1);
        Assert.Equal("30 15", Places);
        // 45 m would be due, but the update stops at the end of the run: the second light stays at
        // 30 and the first is put back at 10.
        effect.Update(9);
        Assert.Equal("10 30", Places);
        effect.Stop();
        Assert.Equal("", Places);
    }

    [Fact]
    public void One_that_runs_once_is_over_at_its_end()
    {
        var effect = Show<ZPathWayItem, ZPathWayPoint>(0, 2, true, 0);
        Assert.True(effect.Update(3.9f));
        // 20 m at speed 5 take 4 s: 3.9 s are within, 4.1 s are past.
        Assert.False(effect.Update(0.2f));
        Assert.Equal("20", Places);
        effect.Stop();
    }

    [Fact]
    public void A_wait_goes_before_each_new_run_and_tunnels_end_early()
    {
        var effect = Show<ZTranslateWayItem, ZTranslateWayPoint>(0, 3, false, 5);
        // 20.5 m are covered, just past the point at 20, and the light is at 30 already.
        effect.Update(4.1f);
        Assert.Equal("30 0", Places);
        // An interval of 5 at speed 5 makes a wait of 1 s, used up by these two halves.
        effect.Update(0.5f);
        effect.Update(0.5f);
        Assert.Equal("30 0", Places);
        effect.Update(1);
        Assert.Equal("30 5", Places);
        effect.Stop();
    }
}
