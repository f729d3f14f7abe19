/*
 * Covers accessors of a model that choose or correct a value. Animation requests are kept by level
 * and outlines by weight, and in both the strongest shows until it is withdrawn and the next one
 * takes its place. The position is checked against the ground position that was set before it.
 * Each test gets its own model and world, as xUnit makes a new instance for each.
 */
using Orvex.ZAnim;
using Orvex.ZGame;

namespace World.Tests.Attributes;

/// <summary>Accessors that do more than read or write a component.</summary>
public class AccessorTests : IDisposable
{
    readonly Ecs.Tests.World world = new();
    readonly ZModelHuman model = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_request_of_the_highest_level_plays_and_gives_way_to_the_next()
    {
        Assert.Null(model.GetHighestAnimBase());
        AnimBaseData normal = Ask(EAnimBaseLevel.ENormal), highest = Ask(EAnimBaseLevel.EHighHigh), high = Ask(EAnimBaseLevel.EHigh);
        Assert.Same(highest, model.GetHighestAnimBase());
        Assert.Same(normal, model.GetAttrAnimBase());
        // Null withdraws the request of that level and leaves the others as they are.
        model.SetAttrAnimBaseWithLevel(null, EAnimBaseLevel.EHighHigh);
        Assert.Same(high, model.GetHighestAnimBase());
        model.SetAttrAnimBaseWithLevel(null, EAnimBaseLevel.EHigh);
        Assert.Same(normal, model.GetHighestAnimBase());
        Assert.False(model.IsPlayingHighLevelAnim());

        // Setting the request that is already there must not give it back to the pool, or the next
        // Rent would hand out the same object while the model still uses it.
        model.SetAttrAnimBaseWithLevel(normal, EAnimBaseLevel.ENormal);
        Assert.NotSame(normal, AnimBaseData.Rent(EAnimBase.EIdle, 0, default, -1, false));
        // ECount with null must leave the normal request in place.
        model.SetAttrAnimBaseWithLevel(null, EAnimBaseLevel.ECount);
        Assert.Same(normal, model.GetHighestAnimBase());
    }

    [Fact]
    public void The_weightiest_outline_shows_until_it_is_taken_back()
    {
        const uint Body = 1, Head = 2;
        var glow = model.SetAttrModelOutline(Body | Head, Outline(1, 0.5f));
        var alarm = model.SetAttrModelOutline(Body | Head, Outline(9, 1));
        Assert.Equal(9, model.GetAttrModelOutline(Head).Weight);
        // With the handle of an earlier outline the call replaces that outline and returns the
        // same handle. Power falls from 1 to 0.1 while the weight stays 9, so it still hides the
        // glow.
        Assert.Equal(alarm, model.SetAttrModelOutline(Body | Head, Outline(9, 0.1f), alarm, true));
        Assert.Equal(0.1f, model.GetAttrModelOutline(Head).Power);
        model.SetAttrModelOutlineRemove(Body | Head, alarm);
        Assert.Equal(1, model.GetAttrModelOutline(Body).Weight);
        model.SetAttrModelOutlineRemove(Body | Head, glow);
        Assert.False(model.GetAttrModelOutline(Body).IsInit);
    }

    [Theory]
    [InlineData(3, 0.5f, 1)]
    [InlineData(3.01f, 0.5f, 0.5f)]
    [InlineData(3, 2, 2)]
    public void A_model_is_never_below_the_ground_under_it(float x, float y, float height)
    {
        // The ground holds for its own x and z: at x = 3 a height of 0.5 is raised to 1, at 3.01
        // it stays 0.5, and 2 is above the ground anyway.
        model.SetAttrGroundPosition(new(3, 1, 7));
        model.SetAttrGoPosition(new(x, y, 7));
        Assert.Equal(height, model.GetAttrGoPosition().Y);
    }

    AnimBaseData Ask(EAnimBaseLevel level)
    {
        var request = AnimBaseData.Rent(EAnimBase.EIdle, 0, default, -1, false);
        model.SetAttrAnimBaseWithLevel(request, level);
        return request;
    }

    static ModelOutlineData Outline(int weight, float power) => new() { Weight = weight, Power = power, IsInit = true };
}
