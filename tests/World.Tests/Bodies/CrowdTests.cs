/*
 * Brings 200 characters in as entities, waits until their models have loaded, removes them all and
 * compares what is left. Two rounds fill the pools; the third must leave exactly as many objects,
 * used assets and used materials as the second. Along the way each frame's number of newly loaded
 * models is checked against the level manager's rate.
 */
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using ZResource;
using Zproto;

namespace World.Tests.Bodies;

public class CrowdTests
{
    const int Crowd = 200;

    /// <summary>Characters that the server tells of all at once, and takes away again.</summary>
    [Fact]
    public void Two_hundred_characters_come_a_few_at_a_time_and_leave_nothing() => BodyStage.Run(stage =>
    {
        var levels = ZModelLodManager.Instance;
        var limit = levels.CharLimit;
        // The limit must reach the size of the crowd, or the wait for all of them to load would
        // never end. The old value is put back because the manager is shared.
        levels.CharLimit = Crowd;
        // What earlier tests have left there goes in its own time.
        var (models, meshes, textures) = Held();
        // Until the pools are full.
        Come();
        Come();
        var before = Count();
        Come();
        var after = Count();
        levels.CharLimit = limit;
        Assert.Equal(before, after);

        void Come()
        {
            var uuids = Enumerable.Range(1, Crowd).Select(i => EntityUuid.OfEntity(EEntityType.EntChar, i)).ToArray();
            var loaded = new HashSet<long>();
            var random = new Random(1);
            foreach (var uuid in uuids)
                Add(uuid, random.Next(1, 5), new(random.Next(-8, 9), 0, -random.Next(30)));
            while (loaded.Count < Crowd)
            {
                // Only the models that became ready in this one frame are held against the bound.
                // At a rate of 5 per frame, up to 30 may appear together.
                var known = loaded.Count;
                stage.Step();
                foreach (var uuid in uuids)
                    if (ZEntityMgr.Instance.GetEntity(uuid)!.Model!.Loaded)
                        loaded.Add(uuid);
                // Those admitted in earlier frames may be ready together, and a frame here is as long as three.
                Assert.InRange(loaded.Count - known, 0, 2 * 3 * levels.LoadModelCountPerFrame);
            }
            foreach (var uuid in uuids)
                ZEntityMgr.Instance.RemoveEntity(uuid, Zproto.EDisappearType.EDisappearNormal, removeImmediately: true);
            // Compares with what was held before the first round, not with zero, since leftovers
            // of other tests may still be there. All three counts come from one reading.
            stage.Until(() => Held() is var now && now.Models <= models && now.Meshes <= meshes && now.Textures <= textures);
            for (var i = 0; i < 100; i++)
                stage.Step();
        }

        static (int Models, int Meshes, int Textures) Held() =>
            (ZModelManager.Instance.ModelCount, ZModelMeshMgr.Instance.Meshes.Count, ZModelCombineTexMgr.Instance.Textures.Count);

        static (int Objects, int Assets, int Materials) Count() =>
            (VeltObject.FindAll<Transform>(includeInactive: true).Length, ResourceManager.AssetCache.Values.Count(asset => !asset.Unused), ZResLoader.Instance.MaterialPool!.InUse);
    });

    /// <summary>
    /// The order is fixed: Init makes the model from the id, the position needs that model, and
    /// only then does the manager learn of the entity.
    /// </summary>
    static ZEntity Add(long uuid, int modelId, Vector3 position)
    {
        var entity = ZEntityCreator.CreateEntity(uuid, EEntityType.EntChar, init: false)!;
        entity.ModelId = modelId;
        Assert.True(entity.Init());
        entity.Model!.SetAttrGoPosition(position);
        ZEntityMgr.Instance.AddEntity(entity);
        return entity;
    }
}
