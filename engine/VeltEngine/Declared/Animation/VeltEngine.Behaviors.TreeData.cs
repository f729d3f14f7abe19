/*
 * Holds a tree as flat data, with variables and tasks in arrays that start empty rather than null.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public sealed class TreeData { public TreeField[] Variables = []; public TreeTaskData[] Tasks = []; }
