/*
 * Empty system whose attribute requests the last place in SimulationGroup.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

[InGroup(typeof(SimulationGroup), Last = true)] public sealed class TransformSystem : EntitySystem { }
