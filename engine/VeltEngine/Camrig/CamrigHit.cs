/*
 * Holds what a physics cast met; callers use Distance as room for the camera.
 */
namespace VeltEngine.Camrig;

public readonly record struct CamrigHit(Vector3 Point, Vector3 Normal, float Distance);
