/*
 * Gives PreLateUpdateGroup a CommandSystem marked First, adding nothing of its own.
 */
namespace VeltEngine.Entities;

[InGroup(typeof(PreLateUpdateGroup), First = true)]
public sealed class BeginPreLateUpdateCommands : CommandSystem;
