using Orvex;
using Orvex.ZGame;
using VeltEngine;

namespace Play.Tests.Bodies;

/// <summary>A world full of others.</summary>
[Collection(nameof(RunningGame))]
public sealed class WorldCrowdTests : IDisposable
{
    const int People = 15;

    readonly LocalWorld world = new(new() { Visitors = People }) { Frame = 0.04f };

    public void Dispose() => world.Dispose();

    [Fact]
    public void Everybody_stands_where_he_is_and_moves()
    {
        var player = world.SignIn("crowd");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Bodies().Count() > People / 2);
        var bodies = Bodies().ToDictionary(model => model, model => FootOf(model));
        world.Until(() => bodies.Count(one => one.Key.Loaded && (FootOf(one.Key).Position - one.Key.GetAttrGoPosition()).Length is > 0.05f and < 1.5f) > People / 2);
        var before = bodies.ToDictionary(one => one.Key, one => one.Value.Position);
        world.Until(() => before.Count(one => one.Key.Loaded && (FootOf(one.Key).Position - one.Value).Length > 2) > 2);
    }

    static IEnumerable<ZModel> Bodies() => ZEntityMgr.Instance.EntityDict.Values.Select(one => one.Model).OfType<ECSModelHuman>().Where(model => model.Loaded);

    static BoneTransformBinder FootOf(ZModel model)
    {
        BoneTransformBinder foot = default;
        model.ModelGoComp!.TryBindTransform("L_Foot_J", ref foot);
        return foot;
    }
}
