/*
 * Empty marker that admits a type to the SetEnabled calls of EntityStore and CommandBuffer.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public interface IEnableable { }
