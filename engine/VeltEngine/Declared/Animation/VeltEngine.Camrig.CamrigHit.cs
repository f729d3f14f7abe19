/*
 * Carries a cast's hit as a value; record equality compares point, normal and distance together.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public record struct CamrigHit(Vector3 Point, Vector3 Normal, float Distance);
