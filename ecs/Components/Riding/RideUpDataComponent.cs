/*
 * Keeps the mounting move: requested and running flags, its time, jump speeds and horizontal
 * direction.
 */
namespace Orvex.ZGame;

public struct RideUpDataComponent
{
    public bool NeedRideUpMove;
    public bool IsRideUpMove;
    public float RideUpTime;
    public float RideJumpVerSpeed;
    public float RideJumpHorSpeed;
    public Vector3 RideJumpHorDir;
}
