/*
 * Describes an object mounted for an action: its path, type, scale, position and rotation.
 */
namespace Orvex.ZGame;

public struct ModelActionMountComponent
{
    public string? ModelPath;
    public float MountScale;
    public Vector3 MountPosition;
    public Vector3 MountRotation;
    public EActionMountType MountType;
}
