/*
 * Carries the scene id that SceneScopeSetup registers for one scene's container.
 */
namespace Orvex.ZGame.DI;

public sealed class SceneInfo(int sceneId) : ISceneInfo
{
    public int SceneId => sceneId;
}
