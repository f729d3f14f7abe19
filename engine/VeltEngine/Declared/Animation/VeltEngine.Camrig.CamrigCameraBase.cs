/*
 * Shares priority, targets and standby mode among cameras; both attachments start at 1, and a
 * concrete camera must supply State.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public abstract class CamrigCameraBase : Behaviour { public int m_Priority; public Transform? Follow, LookAt; public float FollowTargetAttachment = 1, LookAtTargetAttachment = 1; public RigStandbyUpdate m_StandbyUpdate; public abstract CameraState State { get; } }
