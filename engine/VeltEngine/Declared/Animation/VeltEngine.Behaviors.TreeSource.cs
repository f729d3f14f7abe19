/*
 * Binds a name and tree data to the owner given at construction; Data may be null, so test it
 * before reading.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public sealed class TreeSource(BehaviorTree owner) { public BehaviorTree Owner => owner; public string Name { get; set; } = ""; public TreeData? Data { get; set; } public void Build(bool force) => throw null!; public void SaveOrReset() => throw null!; }
