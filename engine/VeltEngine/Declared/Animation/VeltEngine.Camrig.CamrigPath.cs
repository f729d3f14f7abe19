/*
 * Maps a position on the path, a single float, to a point and an orientation; FindClosest goes
 * from a point back to a float.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigPath : Behaviour { public float FindClosest(Vector3 p, int startSegment, int searchRadius, int stepsPerSegment) => throw null!; public Vector3 EvaluatePosition(float pos) => throw null!; public Quaternion EvaluateOrientation(float pos) => throw null!; }
