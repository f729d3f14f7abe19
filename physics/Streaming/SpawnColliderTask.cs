using VeltEngine;

namespace ZPhysx.Velt;

/// <summary>A collider whose mesh has to be loaded.</summary>
readonly record struct SpawnColliderTask(Func<int, VeltTask> SpawnColliderAsync, int ColliderInfoIndex)
{
    public VeltTask Run() => SpawnColliderAsync(ColliderInfoIndex);
}
