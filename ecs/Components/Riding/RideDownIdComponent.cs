/*
 * Keeps the id of the ride used in getting down.
 */
namespace Orvex.ZGame;

public struct RideDownIdComponent
{
    public int RideId;
}
