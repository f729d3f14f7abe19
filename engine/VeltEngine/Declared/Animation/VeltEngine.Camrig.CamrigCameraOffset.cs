/*
 * Holds an offset and the stage to apply it after; the hook gets the state by ref, so edits reach
 * the caller.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigCameraOffset : CamrigExtension { public Vector3 m_Offset; public RigStage m_ApplyAfter; public bool m_PreserveComposition; protected override void PostPipelineStage(CamrigCameraBase cam, RigStage stage, ref CameraState state, float deltaTime) { } }
