/*
 * Signature for a ray test; the out parameter must be assigned even when the result is false.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public delegate bool CamrigRaycast(Vector3 origin, Vector3 direction, float distance, int layerMask, string ignoreTag, out CamrigHit hit);
