/*
 * Gives a transform a weight and radius; a default one has a null target and zero weight.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

[Serializable] public struct Target { public Transform? target; public float weight, radius; }
