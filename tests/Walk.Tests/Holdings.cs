using Orvex.ZEffect;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Entities;
using Weftwright.Event;
using World.Tests.Fights;
using ZPhysx.Velt;
using ZResource;

namespace Walk.Tests;

/// <summary>What the game holds between two visits. What waits in pools and caches to be used again does not count.</summary>
readonly record struct Holdings(int Entities, int Streamed, int Colliders, int Effects, int Talks, int Handlers, int Assets, int Behaviours, long Memory)
{
    const int RestSeconds = 60;
    const float Frame = 0.25f;

    /// <summary>The player signs out, and what nobody uses any more is let go.</summary>
    public static Holdings After(LocalWorld world)
    {
        world.SignOut();
        for (var time = 0f; time < RestSeconds; time += Frame)
            EngineHost.Step(Frame);
        world.Await(Trim());
        return new(ZEntityMgr.Instance.EntityDict.Count, EntityWorld.Default!.Store.Count, PhysxContext.DefaultStaticActor?.ColliderCount ?? 0,
            ZEffectManager.Instance.EffectDict?.Count ?? 0, EPFlowCommonEventMgr.Instance.Count, Leftovers.OfGame,
            ResourceManager.AssetCache.Values.Count(asset => !asset.Unused), VeltObject.FindAll<VeltBehaviour>().Length, GC.GetTotalMemory(true));

        static async VeltTask<bool> Trim()
        {
            await ZResLoader.Instance.Trim();
            return true;
        }
    }

    /// <summary>A look that all share may stay, and pools may have grown; what each visit left would be more.</summary>
    public void AssertNotMoreThan(in Holdings before)
    {
        Assert.Equal(before with { Assets = 0, Behaviours = 0, Memory = 0 }, this with { Assets = 0, Behaviours = 0, Memory = 0 });
        Assert.InRange(Assets, 0, before.Assets + 10);
        Assert.InRange(Behaviours, 0, before.Behaviours + 40);
        Assert.InRange(Memory, 0, before.Memory * 2);
    }
}
