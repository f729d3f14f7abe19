/*
 * Follows two monsters from their appearance to their end, one slain and one removed from the
 * scene by the server. Both are wolves in the same stage, so either way of leaving is seen beside
 * the other. Alpha and Dissolved read the two effects separately, which shows that each way of
 * leaving uses only its own.
 */
extern alias server;

using Orvex.ZGame;
using server::VexorServer.Fights;

namespace Play.Tests.Bodies;

/// <summary>Nobody is there from one moment to the next, nor gone.</summary>
[Collection(nameof(RunningGame))]
public sealed class FarewellTests
{
    const int Wolf = 4;

    [Fact]
    public void The_slain_dissolve_and_others_fade()
    {
        using var stage = new Stage(withServer: true).Player().Monster(Wolf).Monster(Wolf);
        var (slain, other) = (stage.Others[0], stage.Others[1]);
        var scene = stage.Account!.Scene;
        // The wait for a value between 0 and 1 must come before the wait for 1, or the fading in
        // would be missed.
        stage.Until(() => Alpha(other) is > 0 and < 1);
        stage.Until(() => stage.Others.All(one => Alpha(one) == 1));

        var wolf = (Monster)scene.Find(slain.Uuid)!;
        // Twice the full health, so that one blow is enough.
        wolf.Suffer(wolf, new(0, wolf.MaxHealth * 2, 0, default, [], null), default, 0, 0, 0, 0, null);
        stage.Until(() => Dissolved(slain) is > 0.2f and < 1);
        Assert.Equal(1, Alpha(slain));
        scene.Remove(scene.Find(other.Uuid)!);
        stage.Until(() => Alpha(other) is > 0 and < 0.9f);
        Assert.Equal(0, Dissolved(other));
        stage.Until(() => slain.EntityState == EEntityState.EDestroyed && other.EntityState == EEntityState.EDestroyed);
    }

    /// <summary>
    /// Counts as 0 while there is no model or render component, so waits may begin before the body
    /// is there.
    /// </summary>
    static float Alpha(ZEntity who) => who.Model?.RenderComp?.GetDisappearPower((uint)EModelRenderMask.BODY) ?? 0;

    static float Dissolved(ZEntity who) => who.Model?.PureComponents.Get<ModelDissolutionComponent>().Value ?? 0;
}
