/*
 * Selects the weighting scheme for two-dimensional mixes, Cartesian being the default.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public enum PlaneMixKind { Cartesian = 0, Directional = 1 }
