/*
 * A system that contains other systems, changed through Add and Remove and ordered by Sort.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

/// <summary>
/// SortMembers starts out true.
/// </summary>
public abstract class SystemGroup : EntitySystem { public bool SortMembers { get; set; } = true; public void Add(EntitySystem s) => throw null!; public void Remove(EntitySystem s) => throw null!; public void Sort() => throw null!; }
