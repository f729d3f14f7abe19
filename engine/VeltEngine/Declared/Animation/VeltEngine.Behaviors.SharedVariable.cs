/*
 * Gives tree variables a common name and leaves the value to derived types.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public abstract class SharedVariable { public string Name = ""; }
