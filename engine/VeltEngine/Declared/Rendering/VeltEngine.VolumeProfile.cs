/*
 * Asset that groups volume components and addresses them by type; T must derive from
 * VolumeComponent in the lookup, add and remove calls.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class VolumeProfile : DataAsset { public List<VolumeComponent> Components => throw null!; public bool TryGet<T>(out T? c) where T : VolumeComponent => throw null!; public T Add<T>() where T : VolumeComponent => throw null!; public void Remove<T>() where T : VolumeComponent => throw null!; }
