using Tiderun;
using VeltEngine.Container;

namespace Orvex.ZGame.DI;

/// <summary>What the container of a scene adds to that of the game. Messages go through the whole game: scenes have no channels of their own.</summary>
public static class SceneScopeSetup
{
    public static void Configure(IContainerBuilder builder, int sceneId, TiderunOptions options) =>
        builder.RegisterInstance(new SceneInfo(sceneId)).As(typeof(ISceneInfo));
}
