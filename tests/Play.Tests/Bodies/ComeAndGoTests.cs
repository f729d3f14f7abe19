/*
 * Fills and empties a crowd of 300 ECS models several times and checks that no count has grown and
 * no asset in use is new. Come creates the models, returns some of them early and the rest after
 * they have played, while Settle lets the clock run and then takes stock. The first Come is only a
 * warm-up: its stock is the measure for the one taken after three more rounds. Both stocks come
 * from the same Settle, as the counts are compared by their position.
 */
using Orvex;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Entities;
using ZResource;

namespace Play.Tests.Bodies;

/// <summary>Bodies of the crowd, with all that they wear and play.</summary>
[Collection(nameof(RunningGame))]
public sealed class ComeAndGoTests : IDisposable
{
    const int People = 300, Rounds = 3;

    /// <summary>Seconds after which nobody keeps what is no longer used, by the clock.</summary>
    const float Forgotten = 6;

    static readonly int[] kinds = [100004, 1, 7, 20, 6];

    readonly Stage stage = new Stage().Player();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Three_hundred_leave_nothing_whether_they_were_seen_or_not()
    {
        // Until pools are full.
        Come(null);
        var before = Settle();
        for (var round = 1; round <= Rounds; round++)
            Come(round);
        var after = Settle();
        // What earlier tests have left may still go.
        Assert.True(after.Counts.Zip(before.Counts).All(pair => pair.First <= pair.Second), $"{string.Join(' ', after.Counts)} instead of {string.Join(' ', before.Counts)}");
        // Only assets that are new since the first stock fail here; those that have gone meanwhile
        // are fine.
        Assert.Empty(after.Assets.Except(before.Assets));
    }

    /// <param name="round">null when all stay until they were seen</param>
    void Come(int? round)
    {
        // ToArray makes all models now and once, as every further enumeration would generate them
        // again. They stand in 15 rows of 20: number 45 is of kind 100004, stands at (5, 1000, 2)
        // and wears a hat.
        var people = Enumerable.Range(0, People).Select(i => ZModelManager.Instance.GenerateModel(kinds[i % kinds.Length], creatorType: EModelCreator.ECS, preCreateFunc: made =>
        {
            made.SetAttrGoPosition(new(i % 20, 1000, i / 20));
            if (i % 3 == 0)
                made.SetAttr(EAttrModelType.EModelCMountBack, "tmplets/hat");
        })!).ToArray();
        // Each time others are called away, and each a little later.
        for (var i = round % 3 ?? People; i < People; i += 3)
        {
            // Round 1 returns 1, 4, 7 and so on, round 3 begins at 0, and null begins at People,
            // so that nothing is returned early. A frame passes at 10, 40, 70 up to 280 in round
            // 1, which spreads the returns over ten frames of loading.
            if (i % 10 == 0)
                stage.Frames(1);
            ZModelManager.Instance.ReturnModel(ref people[i]!);
        }
        // Null entries count as done, so those already called away do not hold up the wait.
        stage.Until(() => people.All(one => one is not { Loaded: false }));
        foreach (var one in people)
            one?.AnimComp?.PlayBaseState(EAnimBase.ERun, -1, default, -1, false, -1);
        stage.Frames(10);
        for (var i = 0; i < People; i++)
            if (people[i] != null)
                ZModelManager.Instance.ReturnModel(ref people[i]!);
        stage.Frames(10);
    }

    /// <returns>what is left</returns>
    (int[] Counts, string[] Assets) Settle()
    {
        var end = Time.RealtimeSinceStartupDouble + Forgotten;
        stage.Until(() => Time.RealtimeSinceStartupDouble > end);
        var (world, crowd) = (EntityWorld.Default!, ECSModelResourceManager.Counts);
        var renderer = world.GetExisting<EntityRenderer>()!;
        return ([
            ZModelManager.Instance.ModelCount, world.Store.Count, crowd.Models, crowd.Clips, crowd.Templates, crowd.Rigs, crowd.Skins, crowd.Meshes, crowd.Materials, SkinMatrices.Count,
            renderer.MeshCount, renderer.MaterialCount, ZModelMeshMgr.Instance.Meshes.Count, ZModelCombineTexMgr.Instance.Textures.Count,
            ZResLoader.Instance.MaterialPool!.InUse, VeltObject.FindAll<Transform>(includeInactive: true).Length,
        ], [.. ResourceManager.AssetCache.Where(asset => !asset.Value.Unused).Select(asset => $"{asset.Key}")]);
    }
}
