/*
 * Matches CamrigRaycast but takes a radius after the origin; a false result must still assign the
 * hit.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public delegate bool CamrigSphereCast(Vector3 origin, float radius, Vector3 direction, float distance, int layerMask, string ignoreTag, out CamrigHit hit);
