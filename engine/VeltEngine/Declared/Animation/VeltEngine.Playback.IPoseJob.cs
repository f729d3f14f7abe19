/*
 * Contract for jobs that handle root motion and animation separately on a PoseStream.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public interface IPoseJob { void ProcessRootMotion(PoseStream s); void ProcessAnimation(PoseStream s); }
