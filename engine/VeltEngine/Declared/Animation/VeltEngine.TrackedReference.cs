/*
 * Empty abstract base, useful as a common type for references.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public abstract class TrackedReference { }
