/*
 * Command system marked First in InitializationGroup, at the opposite end from
 * EndInitializationCommands.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

[InGroup(typeof(InitializationGroup), First = true)] public sealed class BeginInitializationCommands : CommandSystem { }
