/*
 * Base for transitions: speed starts at 1 and fade duration at 0.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public abstract class PlayTransition { public float Speed = 1, FadeDuration; }
