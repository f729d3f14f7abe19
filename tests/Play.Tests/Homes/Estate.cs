extern alias server;

using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using server::VexorServer.Homes;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using Peer = server::Zproto;

namespace Play.Tests.Homes;

/// <summary>A player in the cottage or its garden, who furnishes it.</summary>
sealed class Estate
{
    public const int Garden = 104, Rooms = 105, Bench = 501, BirdHouse = 502, Fence = 503;

    readonly LocalWorld world;

    public Estate(LocalWorld world, string account, int scene = Garden)
    {
        this.world = world;
        Owner = world.SignIn(account);
        Settle();
        if (Owner.Scene.Id != scene)
            Owner.Order(scene, scene == Garden ? 501 : 503);
        world.StepUntil(() => Owner.Scene.Id == scene);
        Settle();
        world.Until(() => Pieces.Length == House.Pieces.Count);
        // Keys count only with a HUD.
        Scripts.Run("Z.UIMgr:Open('character')");
    }

    public Player Owner { get; }

    public House House => Owner.Scene.House!;

    public static IHomeService Service => DIScopeManager.Instance.LuaBridgeService!.HomeService;

    public static HouseItemEnt[] Pieces => [.. ZEntityMgr.Instance.EntityDict.Values.OfType<HouseItemEnt>()];

    public static int Chosen => Scripts.Eval<int>("local editor = Z.UIMgr.open.home_editor return editor and editor.chosen and #editor.chosen or -1");

    public void Begin()
    {
        new Walker(world).Tap(KeyCode.N);
        world.Until(() => Chosen == 0 && Walker.State == EActorState.ActorStateHomelandEdit);
    }

    public void End()
    {
        new Walker(world).Tap(KeyCode.N);
        world.Until(() => Chosen == -1 && Walker.State == EActorState.ActorStateDefault);
    }

    /// <summary>Puts a new piece somewhere; it is not saved yet.</summary>
    public void Place(int kind, Vector3 to)
    {
        Scripts.Run($"Z.UIMgr.open.home_editor:Place(require('utility.table_manager').HousingItemsMgr:GetRow({kind}))");
        world.Until(() => Chosen == 1);
        // It turns to the eye, and may give way to a wall.
        new Walker(world).Pass(0.1f);
        Drag(to);
    }

    /// <summary>What is chosen.</summary>
    public void Drag(Vector3 to)
    {
        Service.SetIsDrag(true);
        Service.SetDragControllerPosition(to.X, to.Y, to.Z);
        world.Until(() => Pieces.Any(piece => piece.GetEntityState() == Orvex.ZGame.Home.EEntityState.Editing));
        Service.SetIsDrag(false);
        world.Until(() => Pieces.All(piece => !piece.PureComponents.Get<PreviewMoveComponent>().IsDirty));
        // Then it is known what the piece touches there.
        new Walker(world).Pass(0.1f);
    }

    public static Vector3 PlaceOf(Peer.Structure piece) => new(piece.Position.X / 1000f, piece.Position.Y / 1000f, piece.Position.Z / 1000f);

    public static float AboveGround(Peer.Structure piece)
    {
        const int highest = 44;
        var place = PlaceOf(piece);
        Assert.True(ZPhysics.CheckCollideRayCast(place with { Y = highest }, Vector3.Down, ZLayerUtils.LAYER_MASK_DEFAULT, 10, out var ground));
        return place.Y - ground.Point.Y;
    }

    public static void Do(string what) => Scripts.Run($"Z.UIMgr.open.home_editor:{what}()");

    /// <summary>Kinds and places, as the server keeps them. A whole turn would give -0.</summary>
    public string[] Kept => [.. House.Pieces.Values.Select(piece => $"{piece.ItemId} {Even(piece.Position.X)} {Even(piece.Position.Y)} {Even(piece.Position.Z)} {MathF.Round(piece.Quaternion.Y, 3) + 0}").Order()];

    /// <summary>Poses travel in thousandths, rounded down.</summary>
    static int Even(int thousandths) => (thousandths + 5) / 10 * 10;

    void Settle() => world.StepUntil(() => Owner.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
}
