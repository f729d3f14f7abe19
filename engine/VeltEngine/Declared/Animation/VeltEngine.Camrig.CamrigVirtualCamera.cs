/*
 * Declares a camera with its own lens and transitions; GetStage can return null, so check the
 * result before use.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigVirtualCamera : CamrigCameraBase { public LensSettings m_Lens; public TransitionParams m_Transitions; public T? GetStage<T>() where T : Component => throw null!; public override CameraState State => throw null!; }
