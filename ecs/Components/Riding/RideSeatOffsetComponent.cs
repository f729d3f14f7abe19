/*
 * Keeps the seat's offset as a vector, zero until set.
 */
namespace Orvex.ZGame;

public struct RideSeatOffsetComponent
{
    public Vector3 SeatOffset;
}
