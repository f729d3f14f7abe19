/*
 * Keeps gravitation, teleport belt and tension forces as three separate vectors.
 */
namespace Orvex.ZGame;

public struct AttrExternalForceComponent
{
    public Vector3 Gravitation;
    public Vector3 TeleportBelt;
    public Vector3 Tension;
}
