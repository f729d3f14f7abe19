/*
 * Keeps a bullet's attributes: movement and hit switches, stage, target position, check code,
 * shape and speed.
 */
using Zproto;

namespace Orvex.ZGame;

public struct AttrBulletComponent
{
    public bool CanMove;
    /// <summary>
    /// Worded negatively: false, the default, permits hits.
    /// </summary>
    public bool CantHit;
    public int Stage;
    public Vector3 TargetPos;
    public int CheckCode;
    public EBulletShapeType ShapeType;
    public float SpeedRadio;

    /// <summary>The client made the bullet itself.</summary>
    public bool IsFake;
}
