/*
 * Serializable reference kept as a string key plus a fallback object, looked up through an
 * IReferenceTable by Resolve.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

[Serializable] public struct ExposedReference<T> where T : VeltObject { public string Key; public T? Default; public readonly T? Resolve(IReferenceTable t) => throw null!; }
