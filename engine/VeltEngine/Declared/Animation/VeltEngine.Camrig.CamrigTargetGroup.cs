/*
 * Keeps weighted targets in an array that starts empty, and declares DoUpdate for a refresh by
 * explicit call.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigTargetGroup : Behaviour { public Target[] m_Targets = []; public void DoUpdate() => throw null!; }
