using VeltEngine;

namespace Orvex.Physx;

/// <summary>Brings in the ground around a place.</summary>
public interface IPhysxStreamingLoader
{
    VeltTask EnsureLoadedAsync(Vector3 position);
    bool IsLoaded(Vector3 position);
}
