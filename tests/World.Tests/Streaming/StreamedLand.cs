using System.Runtime.CompilerServices;
using DAraz;
using Data.Tests;
using Orvex.Core;
using Orvex.Physx;
using Orvex.Streaming;
using Orvex.Streaming.Quarn;
using Orvex.Utility;
using Orvex.ZGame;
using StreamedFiles;
using VeltEngine;
using VeltEngine.Entities;
using ZPhysx;
using ZPhysx.Velt;

namespace World.Tests.Streaming;

/// <summary>The sample landscape with somebody in it, streamed as the game does it but for the picture.</summary>
sealed class StreamedLand : IDisposable
{
    readonly RunningLoader running = new();

    public StreamedLand()
    {
        // The scene names classes of the renderer, which nothing else here calls.
        _ = typeof(Halvor.Rendering.ZRenderPipelineAsset).Name;
        GamePhysics.Instance.Init();
        TerrainsMgr.Instance.Init();
        running.Finish(StreamingManager.Instance.InitAsync());
        GlobalParameters.SceneInteractivePosistionValid = true;
        EntityWorld.CreateDefault("GameWorld");
    }

    bool isOwnScene;
    Action? afterStep;

    public Vector3 Position { get; private set; }

    /// <summary>Milliseconds of the main thread that single frames took, the longest last.</summary>
    public List<double> Frames { get; } = [];

    public (int Entities, int Assets, int Meshes, int Materials, int Tiles, int Colliders) Counts => (
        EntityWorld.Default!.Store.Count, StreamingQuarnResourceCache.LoadedCount,
        EntityWorld.Default.GetExisting<EntityRenderer>()!.MeshCount, EntityWorld.Default.GetExisting<EntityRenderer>()!.MaterialCount,
        TerrainsMgr.Instance.LoadPosInfos[TerrainsMgr.RENDER_TYPE].loadedDict.Count, TerrainsMgr.Instance.LoadPosInfos[TerrainsMgr.PHYSICS_TYPE].loadedDict.Count);

    public void Arrive(string scene, Vector3 at)
    {
        Position = at;
        StreamingManager.Instance.CanUpdate = false;
        TerrainsMgr.Instance.UnloadTerrain();
        running.Finish(running.Loader.LoadSceneAsync(scene, ZCancelSource.NeverCancelToken));
        // The game brings its own camera along.
        new Scenode("eye", typeof(Camera)) { Tag = "MainCamera" }.Transform.Position = new(328, 56, 434);
        Until(TerrainsMgr.Instance.PreLoad(at, -1));
        Until(GamePhysics.Instance.WaitForMeshLoadCompleted(60));
        StreamingManager.Instance.CanUpdate = true;
        Until(() => StreamingManager.Instance.Ready);
    }

    /// <summary>Streams what a test made up, without ground.</summary>
    public void Stream(StreamFile file, Vector3 at)
    {
        (Position, isOwnScene) = (at, true);
        EntityManager.Clear();
        EntityManager.Setup(file.Write());
        Settle();
    }

    /// <summary>Until all that is wanted now has come. Frames here are too short for the files to keep up.</summary>
    public void Settle()
    {
        Rest(5);
        Until(() => StreamingQuarnSetup.NeedSyncEntityCount == 0 && EntityManager.RawSyncExternalWaitingCount == 0);
        Rest(10);
    }

    /// <summary>What can be seen of an object.</summary>
    public static string[] MeshesOf(uint uuid)
    {
        var store = EntityWorld.Default!.Store;
        var found = new List<string>();
        foreach (var chunk in store.Query().All<StreamingTag, MeshMaterial>().Build())
            foreach (var i in chunk)
                if (chunk.Column<StreamingTag>()[i].BelongUuid == uuid && EntityRenderer.ForceCulled!()!.Contains(chunk.Entities[i].Index) == false)
                    found.Add(EntityWorld.Default.GetExisting<EntityRenderer>()!.MeshOf(chunk.Column<MeshMaterial>()[i].Mesh)!.Name);
        return [.. found.Order()];
    }

    public void Leave()
    {
        StreamingManager.Instance.CanUpdate = false;
        TerrainsMgr.Instance.UnloadTerrain();
        running.Finish(running.Loader.LoadSceneAsync("samples/yard", ZCancelSource.NeverCancelToken));
        Step();
    }

    void Until(VeltTask task)
    {
        Until(() => task.Status != VeltTaskStatus.Pending);
        task.GetAwaiter().GetResult();
    }

    public void Until(Func<bool> isDone, [CallerArgumentExpression(nameof(isDone))] string what = "") => Wait.Until(isDone, Step, () => $"{what}, {Counts}");

    public void Step()
    {
        var (start, collected) = (ThreadClock.Milliseconds, GC.GetTotalPauseDuration());
        GlobalParameters.CurrentCalculatePosition = Position;
        running.Step();
        TerrainsMgr.Instance.Update(0);
        if (isOwnScene)
            EntityManager.Update();
        else
            StreamingManager.Instance.Update(0);
        StreamingManager.Instance.LateUpdate(0);
        MeshCookFactory.Instance.LateUpdate(0);
        afterStep?.Invoke();
        // What all tests together have left is collected by whoever happens to be at it.
        Frames.Add(Math.Max(ThreadClock.Milliseconds - start - (GC.GetTotalPauseDuration() - collected).TotalMilliseconds, 0));
    }

    /// <param name="check">Called after every frame until all has come.</param>
    public void Jump(Vector3 to, Action? check = null)
    {
        (Position, afterStep) = (to, check);
        Settle();
        afterStep = null;
    }

    public void Rest(int frames)
    {
        for (; frames > 0; frames--)
            Step();
    }

    /// <summary>Goes there over the ground and tells how often there was none.</summary>
    public int Walk(Vector3 to, float step)
    {
        var missed = 0;
        while (new Vector3(to.X - Position.X, 0, to.Z - Position.Z) is { Length: > 0.01f } way)
        {
            Position += way.Normalized * MathF.Min(step, way.Length);
            Step();
            if (GroundAt(Position) is { } height)
                Position = new(Position.X, height, Position.Z);
            else
                missed++;
        }
        return missed;
    }

    /// <summary>Null where one would fall through the world.</summary>
    public static float? GroundAt(Vector3 place) => HeightAt(place, ZLayerUtils.LAYER_MASK_DEFAULT);
    public static float? WaterAt(Vector3 place) => HeightAt(place, ZLayerUtils.LAYER_MASK_WATER);

    static float? HeightAt(Vector3 place, int layers) =>
        PhysxExt.Raycast(PhysxContext.DefaultScene, new(place.X, 400, place.Z), Vector3.Down, layers, 500, out var hit) ? hit.Point.Y : null;

    public void Dispose()
    {
        StreamingManager.Instance.UnInit();
        TerrainsMgr.Instance.UnInit();
        GamePhysics.Instance.UnInit();
        GlobalParameters.SceneInteractivePosistionValid = false;
        running.Dispose();
    }
}
