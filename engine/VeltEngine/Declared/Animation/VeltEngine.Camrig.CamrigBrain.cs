/*
 * Declares the component that exposes the active camera, the blend state and the current
 * CameraState, with manual update and override calls.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigBrain : Behaviour
{
    public CamrigBlendDefinition m_DefaultBlend;
    /// <summary>
    /// May be null, while m_DefaultBlend is a struct and so has a value regardless.
    /// </summary>
    public CamrigBlenderSettings? m_CustomBlends;
    /// <summary>
    /// Can be null, so check it before reading the camera's state.
    /// </summary>
    public CamrigCameraBase? ActiveVirtualCamera => throw null!;
    public bool IsBlending => throw null!;
    public CameraState CurrentCameraState => throw null!;
    public bool UpdateByHand { get; set; }
    public void ManualUpdate() => throw null!;
    public int SetOverride(int id, CamrigCameraBase? a, CamrigCameraBase? b, float weightB) => throw null!;
    public void ReleaseOverride(int id) => throw null!;
}
