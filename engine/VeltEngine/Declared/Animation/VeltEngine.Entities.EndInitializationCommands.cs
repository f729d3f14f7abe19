/*
 * Command system marked Last in InitializationGroup, the counterpart of
 * BeginInitializationCommands.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

[InGroup(typeof(InitializationGroup), Last = true)] public sealed class EndInitializationCommands : CommandSystem { }
