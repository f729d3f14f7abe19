using Orvex;
using Orvex.ZGame;
using Zproto;

namespace World.Tests.Bodies;

/// <summary>How fine the bodies of a crowd may be.</summary>
public sealed class LevelTests : IDisposable
{
    static readonly ZModelLodManager levels = ZModelLodManager.Instance;

    readonly (int, int, int, int, int) limits = (levels.ModelLod0Limit, levels.ModelLod1Limit, levels.ModelLod2Limit, levels.CharLimit, levels.NpcLimit);
    readonly Scene scene = new();

    public LevelTests() => (levels.ModelLod0Limit, levels.ModelLod1Limit, levels.ModelLod2Limit, levels.CharLimit, levels.NpcLimit) = (3, 3, 2, 4, 4);

    public void Dispose()
    {
        (levels.ModelLod0Limit, levels.ModelLod1Limit, levels.ModelLod2Limit, levels.CharLimit, levels.NpcLimit) = limits;
        scene.Dispose();
    }

    [Fact]
    public void Who_matters_to_the_player_chooses_first()
    {
        var player = At(Scene.Add<PlayerEnt>(EEntityType.EntChar, 1), 0);
        Scene.Entities.PlayerUuid = player.Uuid;
        var near = At(Scene.Add<MonsterEnt>(EEntityType.EntMonster, 2), 5);
        var boss = At(Scene.Add<MonsterEnt>(EEntityType.EntMonster, 3, baseId: 6), 60);
        var far = At(Scene.Add<MonsterEnt>(EEntityType.EntMonster, 4), 30);
        var gone = At(Scene.Add<MonsterEnt>(EEntityType.EntMonster, 5), 500);
        var friend = At(Scene.Add<CharEnt>(EEntityType.EntChar, 6), 8);
        var others = Enumerable.Range(7, 4).Select(id => At(Scene.Add<CharEnt>(EEntityType.EntChar, id), id)).ToArray();
        player.PureComponents.Get<CampComponent>().TeamId = 9;
        friend.PureComponents.Get<CampComponent>().TeamId = 9;

        Share();
        // The boss stays visible from afar; three have room at their best, and four characters at all.
        Assert.Equal((EModelLod.ELod0, EModelLod.ELod0, EModelLod.ELod1, EModelLod.ECulling), (LevelOf(player), LevelOf(friend), LevelOf(boss), LevelOf(gone)));
        Assert.Equal(2, others.Count(other => LevelOf(other) != EModelLod.ECulling));
        Assert.True(LevelOf(near) < LevelOf(far));

        // Its partner in a talk leaves nobody else before it.
        levels.ModelLod0Limit = 2;
        levels.OnEnterTalk();
        Share();
        Assert.Equal((EModelLod.ELod0, EModelLod.ELod0), (LevelOf(player), LevelOf(friend)));
    }

    /// <summary>A level that the player's settings change shows on the player's own body in the same frame.</summary>
    [Fact]
    public void A_new_grade_counts_at_once()
    {
        var player = At(Scene.Add<PlayerEnt>(EEntityType.EntChar, 1), 0);
        Scene.Entities.PlayerUuid = player.Uuid;
        Share();
        levels.ModelLod0Limit = 0;
        levels.Update(0.1f);
        Assert.Equal(EModelLod.ELod0, LevelOf(player));
        Share();
        Assert.Equal(EModelLod.ELod1, LevelOf(player));

        // Who chooses one late in a frame has it in the next.
        levels.ForceSwitchLod = true;
        ZModelManager.Instance.LateUpdate(0.1f);
        Assert.True(levels.ForceSwitchLod);
        levels.Update(0.1f);
        ZModelManager.Instance.LateUpdate(0.1f);
        Assert.False(levels.ForceSwitchLod);

        // Nobody is left to share with.
        levels.RemoveDisplay(player.Uuid);
        Share();
    }

    static void Share()
    {
        levels.ForceSwitchLod = true;
        levels.Update(0.1f);
        levels.ForceSwitchLod = false;
    }

    static T At<T>(T entity, float distance) where T : ZEntity
    {
        entity.SetLocalAttrVirtualPos(new(distance, 0, 0));
        entity.Model!.SetAttrGoPosition(new(distance, 0, 0));
        return entity;
    }

    static EModelLod LevelOf(ZEntity entity) => (EModelLod)entity.Model!.GetAttr<int>(EAttrModelType.EModelLod);
}
