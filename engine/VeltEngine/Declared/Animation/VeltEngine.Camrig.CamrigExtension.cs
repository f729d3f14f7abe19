/*
 * Base for camera add-ons; the state comes by ref, so an override edits the caller's value
 * directly.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public abstract class CamrigExtension : Behaviour { protected abstract void PostPipelineStage(CamrigCameraBase cam, RigStage stage, ref CameraState state, float deltaTime); }
