/*
 * Lets services in a scene's container ask which scene it serves.
 */
namespace Orvex.ZGame.DI;

public interface ISceneInfo
{
    int SceneId { get; }
}
