/*
 * Adds an aim distance and a tag to ignore to the extension hook, which receives the camera state
 * by ref.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class Camrig3rdPersonAim : CamrigExtension { public string IgnoreTag = ""; public float AimDistance; protected override void PostPipelineStage(CamrigCameraBase cam, RigStage stage, ref CameraState state, float deltaTime) { } }
