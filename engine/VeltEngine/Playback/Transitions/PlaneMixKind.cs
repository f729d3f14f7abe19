/*
 * The two values of PlaneMixTransition.Kind, which starts as Cartesian because that is 0.
 */
namespace VeltEngine.Playback;

public enum PlaneMixKind { Cartesian = 0, Directional = 1 }
