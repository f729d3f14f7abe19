/*
 * Lets callers wait until the ground around a position has its colliders, and counts the scene
 * changes under way. EnsureLoadedAsync first asks the registered loaders, then waits until no mesh
 * collider job is open, then lets one more frame pass. The flag isWaitingForMeshLoad_ keeps the
 * polling to one caller at a time.
 */
using DAraz;
using VeltEngine;
using ZPhysx.Velt;

namespace Orvex.Physx;

public partial class GamePhysics
{
    const int LogEveryMs = 1000;
    const double LongWait = 10;

    readonly List<IPhysxStreamingLoader> physxLoders_ = [];
    int isChanging_;
    bool isWaitingForMeshLoad_;

    /// <summary>The player stands still meanwhile.</summary>
    public bool IsSceneChanging => isChanging_ > 0;

    public void AddPhysxLoader(IPhysxStreamingLoader loader) => physxLoders_.Add(loader);
    public void RemovePhysxLoader(IPhysxStreamingLoader loader) => physxLoders_.Remove(loader);

    /// <summary>
    /// With no loader registered this is true for every position.
    /// </summary>
    public bool IsLoaded(Vector3 position) => physxLoders_.TrueForAll(loader => loader.IsLoaded(position));

    /// <summary>Ends when somebody can stand there.</summary>
    public async VeltTask EnsureLoadedAsync(Vector3 position)
    {
        await VeltTask.WhenAll([.. physxLoders_.Select(loader => loader.EnsureLoadedAsync(position))]);
        await WaitForMeshLoadCompleted(LongWait);
        await VeltTask.NextFrame();
    }

    /// <summary>Whoever loads colliders keeps this until they are there.</summary>
    public MeshColliderExt.AsyncLoadJob StartLoadJob(int count) => new(count);

    /// <summary>Never gives up: without the ground players would fall through the world. It complains after the timeout.</summary>
    public async VeltTask WaitForMeshLoadCompleted(double timeout)
    {
        // A second caller only waits for the first one to finish; its own timeout is not used.
        if (isWaitingForMeshLoad_)
        {
            while (isWaitingForMeshLoad_)
                await VeltTask.NextFrame();
            return;
        }
        isWaitingForMeshLoad_ = true;
        try
        {
            var start = Time.RealtimeSinceStartupDouble;
            // With a timeout of 10 the first error comes after 10 seconds, then about one each
            // second, while the loop goes on until the count is 0.
            while (MeshColliderExt.UnCompletedJobCount > 0)
                if (Time.RealtimeSinceStartupDouble - start > timeout)
                {
                    ZDebug.LogError("WaitForMeshLoadCompleted timeout");
                    await VeltTask.Delay(LogEveryMs, unscaled: true);
                }
                else
                    await VeltTask.NextFrame();
            PhysxContext.GetManager<ScenodePhysxManager>()?.ForceSyncTransforms();
            PhysxContext.DefaultScene?.ForceDynamicTreeRebuild(true, true);
        }
        finally
        {
            // Cleared even after an exception, else later callers would wait without end.
            isWaitingForMeshLoad_ = false;
        }
    }

    public SceneChangeScope CreateSceneChangeScope() => new(this);

    /// <summary>A change of scene that is under way. Each is disposed once.</summary>
    public readonly struct SceneChangeScope : IDisposable
    {
        readonly GamePhysics gamePhysics_;

        /// <summary>
        /// A count, so that changes may overlap: with two scopes open, disposing one leaves 1 and
        /// IsSceneChanging stays true.
        /// </summary>
        public SceneChangeScope(GamePhysics gamePhysics) => (gamePhysics_ = gamePhysics).isChanging_++;

        public void Dispose() => gamePhysics_.isChanging_--;
    }
}
