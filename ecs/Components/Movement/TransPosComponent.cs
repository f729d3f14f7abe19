/*
 * Keeps both ends of a position change, start and destination, together.
 */
namespace Orvex.ZGame;

public struct TransPosComponent
{
    public Vector3 FromPos;
    public Vector3 ToPos;
}
