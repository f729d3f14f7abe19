/*
 * Gives typed access to volume components; the type argument is the key.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class VolumeStack { public T Get<T>() where T : VolumeComponent => throw null!; }
