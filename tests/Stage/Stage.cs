extern alias server;

using System.Runtime.CompilerServices;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;
using Zproto;

namespace Stages;

/// <summary>
/// The player and whom a test sets beside him, with all that belongs to the game: <c>new Stage().Player().Monster(5)</c>. Without a
/// server they stand on a bare yard, and nobody moves whom the test does not move. Test classes name the collection <see cref="RunningGame"/>.
/// </summary>
sealed class Stage : IDisposable
{
    const float Frame = 0.02f, YardSide = 100, Distance = 3;
    const int FirstId = 9000;

    static readonly Vector3 yard = new(0, 1000, 0);

    readonly LocalWorld? world;
    readonly ZPhysx.Easy.BoxCollider? ground;
    readonly List<ZEntity> others = [];

    public Stage(bool withServer = false)
    {
        if (withServer)
            world = new();
        else
            ground = PhysxContext.GetOrCreateDefaultRigidStatic().AddBoxCollider(new(YardSide, 2, YardSide), yard - Vector3.Up, Quaternion.Identity, ZLayerUtils.LAYER_BLOCK, ZLayerUtils.LAYER_BLOCK, false);
        Until(() => !SceneSwitchController.Instance.IsRunning);
    }

    public PlayerEnt Me => ZEntityMgr.Instance.PlayerEnt!;

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<ZEntity> Others => others;

    /// <summary>The player as the server knows him.</summary>
    public Player? Account { get; private set; }

    public Stage Player()
    {
        if (world != null)
        {
            Account = world.SignIn("stage");
            Until(() => Account.IsInScene && !SceneSwitchController.Instance.IsRunning);
            return this;
        }
        Add(ZEntityCreator.CreateEntity(ZEntity.CharIdToUuid(FirstId), EEntityType.EntChar, isPlayer: true, entId: FirstId)!, yard);
        Me.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateDefault);
        return this;
    }

    /// <summary>Before the player, each a few steps further on.</summary>
    /// <param name="id">in the table of monsters</param>
    public Stage Monster(int id)
    {
        var (number, ahead) = (FirstId + others.Count + 1, Distance * (others.Count + 1));
        var uuid = EntityUuid.OfEntity(EEntityType.EntMonster, number);
        if (Account != null)
        {
            var monster = new Monster(number, id, Account.Place with { Z = Account.Place.Z + ahead }, Account.Scene, new(number));
            // No row of the scene's says where it stands.
            monster.Set(server::Zproto.EAttrType.AttrTableUid, 0);
            Account.Scene.Add(monster);
            Until(() => ZEntityMgr.Instance.GetEntity(uuid) != null);
        }
        else
            Add(ZEntityCreator.CreateEntity(uuid, EEntityType.EntMonster, baseId: id)!, yard + Vector3.Forward * ahead);
        others.Add(ZEntityMgr.Instance.GetEntity(uuid)!);
        return this;
    }

    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        if (world != null)
            world.StepUntil(condition, what);
        else
            Wait.Until(condition, () => EngineHost.Step(Frame), what);
    }

    public void Pass(float seconds)
    {
        var end = Time.NowDouble + seconds;
        Until(() => Time.NowDouble >= end);
    }

    public void Frames(int count) => Until(() => count-- <= 0);

    public void Dispose()
    {
        if (world != null)
            world.Dispose();
        else
            ZEntityMgr.Instance.ClearEntities(true);
        ground?.Remove();
    }

    static void Add(ZEntity entity, Vector3 feet)
    {
        entity.SetAttrPos(feet);
        entity.SetAttrTargetPos(feet);
        entity.SetLocalAttrVirtualPos(feet);
        entity.SetLocalAttrVirtualRot(Quaternion.Identity);
        Assert.True(ZEntityMgr.Instance.AddEntity(entity));
    }
}
