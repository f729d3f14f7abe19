/*
 * Builds the surroundings in which the player can be moved without the game running: tables,
 * managers, a yard and one player entity. The constructor sets these up in order, Place then puts
 * the player into the world, and Go or Step moves time on. Tests read the outcome from Position,
 * State and Player. Much of it lives in shared instances, so Dispose has to clear the stick and
 * the managers before another yard is built.
 */
using System.Runtime.CompilerServices;
using DAraz.Pool;
using Data.Tests;
using Halvor.Table.Compiler;
using Orvex;
using Orvex.ZGame;
using Orvex.ZInput;
using Tiderun;
using Tiderun.Container;
using VeltEngine;
using World.Tests.Bodies;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Movement;

/// <summary>The player's character on a yard, with the tables, curves and rules of the game.</summary>
sealed class PlayerYard : IDisposable
{
    const long CharId = 7;
    public const int InvisibleModel = 9;
    public const int Fox = 5;
    public const float Stamina = 1000;

    readonly RunningLoader loader = new();
    readonly Ecs.Tests.World scope;

    public PlayerYard(params ReadOnlySpan<Type> services) : this(InvisibleModel, services) { }

    public PlayerYard(int modelId, params ReadOnlySpan<Type> services)
    {
        scope = new(builder =>
        {
            builder.RegisterBroker<AfterMovableEntityCreate>(new());
            builder.RegisterBroker<OnTargetChangeEvent>(new());
        }, [typeof(SpeedSystem), .. services]);
        // The tables have to be compiled and added before TableInitUtility and the managers below
        // read them.
        var tables = new TableFiles();
        foreach (var name in TextTable.Names)
            tables.Add(name + TextTable.Suffix(name), TextTable.Compile(name, TextOf(name)));
        TableInitUtility.Instance.Init();
        TableInitUtility.Instance.InitAsync();
        SceneConfigMgr.Instance.Init();
        SceneConfigMgr.Instance.InitAsync();
        GlobalBroker.SetProvider(new Unheard());
        MoveReports.Listen();
        // Made without running its constructor, so its fields hold default values; it only has to
        // be there as the shared instance.
        SceneSwitchController.Install((SceneSwitchController)RuntimeHelpers.GetUninitializedObject(typeof(SceneSwitchController)));
        Yard = new(false);
        // Here nobody is out of view.
        if (ZViewMgr.IsWatching)
            ZViewMgr.Instance.OnLeaveScene();
        ZCurveMgr.Instance.Init();
        ZParkourDataMgr.Instance.Init();
        // Loading is asynchronous, and the loader drives each task to its end before the next step
        // builds on it.
        loader.Finish(ZParkourDataMgr.Instance.InitAsync());
        ZStatusSwitchMgr.Instance.OnLogin();
        loader.Finish(ZStatusSwitchMgr.Instance.InitAsync());

        var uuid = ZEntity.CharIdToUuid(CharId);
        // The manager is told who the player is before the entity is rented and initialised.
        ZEntityMgr.Instance.PlayerUuid = uuid;
        Player = ZObjectPool<PlayerEnt>.Shared.Rent();
        Assert.True(Player.PreInit(uuid, AttrCollection.Rent()));
        Player.ModelId = modelId;
        Assert.True(Player.Init());
        var model = Player.Model!;
        // The body takes its measures from the yard, whichever model was asked for.
        model.SetAttrGoRadius(Yard.Radius);
        model.SetAttrGoHeight(Yard.Height);
        model.SetAttrLogicHeight(Yard.Height);
        model.SetAttrGoNormalHeight(Yard.Height);
    }

    public Yard Yard { get; }

    public PlayerEnt Player { get; }

    public static PlayerInputController Input => PlayerInputController.Instance;

    public Vector3 Position => Player.GetLocalAttrVirtualPos();

    public EActorState State => Player.StateMachine.CurrentState;

    /// <summary>
    /// Has to be called before the first Go, since only here is the player added to the entities
    /// that Step updates. The server's position, the target and the player's own position all start
    /// at the same place, so there is no distance to catch up.
    /// </summary>
    public void Place(Vector3 feet)
    {
        Yard.Place(new(0, -100, 0));
        Player.SetAttrPos(feet);
        Player.SetAttrTargetPos(feet);
        Player.SetLocalAttrVirtualPos(feet);
        Player.SetLocalAttrVirtualRot(Quaternion.Identity);
        Assert.True(ZEntityMgr.Instance.AddEntity(Player));
        foreach (var ability in (ReadOnlySpan<EAttrType>)[EAttrType.AttrCanFlow, EAttrType.AttrCanGlide, EAttrType.AttrRushMaxCount, EAttrType.AttrParkourPedalWall])
            Player.SetAttr(ability, 1);
        // Follows the abilities, so that the locks are worked out from the values just set.
        Player.GetComponent<ParkourLockComp>()!.OnLockUpdate();
        // The maximum goes first, as the current amount may not lie above it.
        Player.SetLocalAttrMaxOriginEnergy(Stamina);
        Player.SetLocalAttrOriginEnergy(Stamina);
        Player.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateDefault);
    }

    public void Finish(VeltTask task) => loader.Finish(task);

    /// <summary>Loads what is wanted until then.</summary>
    public void Until(Func<bool> condition) => loader.Until(condition);

    /// <summary>
    /// Runs one frame: the engine, then the three passes over the entities in their order, and last
    /// the changes that EndFrame tells.
    /// </summary>
    public void Step(float deltaTime)
    {
        EngineHost.Step(deltaTime);
        ZEntityMgr.Instance.Update(deltaTime);
        ZEntityMgr.Instance.PostUpdate(deltaTime);
        ZEntityMgr.Instance.LateUpdate(deltaTime);
        EndFrame();
    }

    /// <summary>Tells what has changed.</summary>
    public void EndFrame() => scope.EndFrame();

    public static void Press(EEventLocalType key) => ZWorld.Instance.FireWorldEvent(key, true);

    /// <param name="stick">to the right and to the front</param>
    public void Go(Vector2 stick, float seconds, int framesPerSecond, Action? afterFrame = null)
    {
        Input.Move(stick);
        for (var i = 0; i < seconds * framesPerSecond; i++)
        {
            Step(1f / framesPerSecond);
            afterFrame?.Invoke();
        }
    }

    /// <summary>
    /// The input is shared, so a stick left forward would move the next yard's player. Entities go
    /// before the managers and the yard that they use, and the loader goes last.
    /// </summary>
    public void Dispose()
    {
        Input.Move(default);
        ZEntityMgr.Instance.UnInit();
        ZCurveMgr.Instance.UnInit();
        ZParkourDataMgr.Instance.UnInit();
        Yard.Dispose();
        scope.Dispose();
        loader.Dispose();
    }

    /// <summary>What tests find otherwise in a table of the game: its name, a part of its text and what stands there instead. Of a table that the game has not, the whole.</summary>
    public static (string Table, string Text, string Instead) Otherwise { get; set; }

    static string? TextOf(string table)
    {
        var file = BodyStage.PathOfContent($"tables/{table}.json");
        var text = File.Exists(file) ? File.ReadAllText(file) : null;
        // An existing file has the part replaced; without a file the replacement is the whole
        // table. A table with neither gives null.
        return table == Otherwise.Table ? text?.Replace(Otherwise.Text, Otherwise.Instead) ?? Otherwise.Instead : text;
    }
}
