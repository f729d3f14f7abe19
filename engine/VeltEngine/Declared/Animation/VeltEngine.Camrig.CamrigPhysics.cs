/*
 * Holds static cast callbacks shared by the whole process; either may be null, so check before
 * calling.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public static class CamrigPhysics { public static CamrigRaycast? Raycast { get; set; } public static CamrigSphereCast? SphereCast { get; set; } }
