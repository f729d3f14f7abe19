/*
 * Stores one task as a class name, an integer parent and fields, so a flat array can describe a
 * tree.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public sealed class TreeTaskData { public string Class = ""; public int Parent; public TreeField[] Fields = []; }
