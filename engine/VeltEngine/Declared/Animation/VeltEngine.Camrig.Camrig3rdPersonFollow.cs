/*
 * Holds shoulder, arm, distance and collision damping settings for a stage that reports
 * RigStage.Body, as CamrigTransposer does.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class Camrig3rdPersonFollow : CamrigStage { public Vector3 Damping, ShoulderOffset; public float VerticalArmLength, CameraSide, CameraDistance; public string IgnoreTag = ""; public float CameraRadius, DampingIntoCollision, DampingFromCollision; public override RigStage Stage => RigStage.Body; }
