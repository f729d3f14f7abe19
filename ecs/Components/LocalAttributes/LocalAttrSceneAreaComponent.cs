/*
 * Stores a scene area by its id, without change notification.
 */
namespace Orvex.ZGame;

public struct LocalAttrSceneAreaComponent
{
    public int SceneAreaId;
}
