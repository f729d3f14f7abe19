/*
 * Keeps ride movement facts: ground and water contact, velocities, distance to water.
 */
namespace Orvex.ZGame;

public struct RideMoveDataComponent
{
    public bool IsOnGround;
    public bool IsInWater;
    public Vector3 HorizontalVel;
    public float VectorVel;
    public float ToWaterDis;
}
