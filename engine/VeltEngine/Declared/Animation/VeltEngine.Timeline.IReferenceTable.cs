/*
 * Maps string keys to objects; known separates a missing key from a null entry.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public interface IReferenceTable { VeltObject? GetReference(string key, out bool known); void SetReference(string key, VeltObject? o); }
