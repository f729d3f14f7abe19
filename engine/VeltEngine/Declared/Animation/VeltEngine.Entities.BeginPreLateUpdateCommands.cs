/*
 * Command system marked First in PreLateUpdateGroup, as BeginInitializationCommands is in its
 * group.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

[InGroup(typeof(PreLateUpdateGroup), First = true)] public sealed class BeginPreLateUpdateCommands : CommandSystem { }
