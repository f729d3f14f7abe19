/*
 * Keeps a group's centre, valid while HasGroupCenter is set, with its count.
 */
namespace Orvex.ZGame;

public struct EntityGroupCenterComponent
{
    public bool HasGroupCenter;
    public int Count;
    public int GroupId;
    public Vector3 Center;
}
