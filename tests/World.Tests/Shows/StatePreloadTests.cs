/*
 * Gives the fox of the monster table three states and checks through the resource cache that the
 * effect of a later state is held as soon as its model is loaded, and let go after the fox is
 * removed.
 */
using Orvex.Utility;
using Orvex.ZEffect;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Fights;
using World.Tests.Movement;
using World.Tests.Physics;
using ZResource;

namespace World.Tests.Shows;

/// <summary>A fox that shows fire in its second state, and something that does not exist in its third.</summary>
[Collection(nameof(Yard))]
public sealed class StatePreloadTests : IDisposable
{
    const int Protected = 13, Burning = 11;

    readonly FightYard fight;

    public StatePreloadTests()
    {
        // The changed table must be in place before the yard is made, which is why fight is built
        // here and not at its field.
        PlayerYard.Otherwise = ("MonsterTable", "\"Name\": \"MonsterFox\",", $"\"Name\": \"MonsterFox\", \"ShowStatusInfo\": [[0, {Protected}, 0], [1, {Burning}, 0], [2, 999, 0]],");
        GameFiles.Source = new Inputs.PackedFiles();
        fight = new(FightYard.Man);
        ZEffectManager.Instance.Init();
        fight.Ground.Finish(ZEffectManager.Instance.InitAsync());
        fight.Ground.Finish(ZBattleDataMgr.Instance.InitAsync());
    }

    public void Dispose()
    {
        PlayerYard.Otherwise = default;
        ZEffectManager.Instance.UnInit();
        fight.Dispose();
    }

    [Fact]
    public void Effects_of_other_states_are_there_before_they_begin()
    {
        var fox = fight.AddMonster(new(0, Yard.Ground, 3));
        fight.Ground.Until(() => fox.Model!.Loaded);
        Assert.Equal((true, false), (IsHeld("effect/flames"), IsHeld("effect/shield")));
        ZEntityMgr.Instance.RemoveEntity(fox.Uuid, default, removeImmediately: true);
        // The release need not come at once, so frames pass until it does.
        fight.Ground.Until(() =>
        {
            fight.Go(default, 0.1f, 30);
            return !IsHeld("effect/flames");
        });
    }

    /// <summary>
    /// An asset that is still cached but marked unused does not count as held.
    /// </summary>
    static bool IsHeld(string address) =>
        ResourceManager.AssetCache.TryGetValue(new ZResource.AssetKey(ResourceManager.GetAddressRealHash(address), typeof(Scenode)), out var asset) && !asset.Unused;
}
