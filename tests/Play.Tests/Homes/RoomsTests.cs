/*
 * Plays through what furniture does in a home: sowing, switching, snapping to walls and weaving,
 * besides the doors, the camera and being shut in. The constructor signs nina in, and most tests
 * then call Enter to walk her through the gates into the garden or on into the rooms. House.Add
 * places a piece on the server, Piece waits for its counterpart on the client, and Do performs an
 * interaction on it with the F key. Results are read from both sides, the client's entities and
 * models as well as the server's House and player data.
 */
extern alias server;

using Orvex;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using server::VexorServer.Homes;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using Peer = server::Zproto;

namespace Play.Tests.Homes;

/// <summary>What furniture does, and where it snaps.</summary>
[Collection(nameof(RunningGame))]
public sealed class RoomsTests : IDisposable
{
    /// <summary>
    /// Several kinds of number share this list. FlowerBed, Lamp, Picture, Loom and Rug are item ids
    /// of pieces, Flower is what ends up in the bag, Flowers is a model id, and Sow, Water, Pick,
    /// Switch, Weave and Take are interactions. Equal values, such as 505, don't mean the same
    /// thing.
    /// </summary>
    const int Garden = 104, Rooms = 105, FlowerBed = 519, Lamp = 511, Table = 505, Picture = 514, Sow = 501, Water = 502, Pick = 503, Switch = 504, Flower = 1030, Flowers = 522, Loom = 517, Rug = 510, Weave = 505, Take = 506;

    readonly LocalWorld world = new();
    readonly Player player;
    readonly Walker walker;

    public RoomsTests()
    {
        player = world.SignIn("nina");
        walker = new(world) { Reach = 0.5f };
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
    }

    /// <summary>
    /// Follows the player, so it means the garden or the rooms depending on where she stands. Add
    /// pieces only after Enter.
    /// </summary>
    House House => player.Scene.House!;

    public void Dispose()
    {
        // The quality grade is static and outlives the world, so a test that raises it would
        // otherwise change those that run after it.
        QualityGradeSetting.QualityGrade = EQualityGrade.ELow;
        world.Dispose();
    }

    [Fact]
    public void A_flower_bed_is_sown_watered_and_picked()
    {
        Enter(Garden);
        var bed = House.Add(FlowerBed, 470, 41, 424);
        var field = Piece(bed);
        walker.GoTo(470, 425.6f);
        Do(field, Sow, () => field.GetFarmlandState() == EFarmlandState.EFarmlandStateGrow);
        var sprouts = field.GetPlantModel()!;
        // The sprouts ask for water only some time after sowing, and the sign above the bed must
        // appear with that.
        world.Until(() => sprouts.Loaded && field.GetFarmlandNeedWater());
        world.Until(() => Orvex.Hud.HudHouseItemRender.Instance.Get(field.Uuid) is { Count: > 0 });
        Assert.InRange((sprouts.ModelGoComp!.Position - field.Model!.ModelGoComp!.Position).Length, 0, 0.1f);
        Do(field, Water, () => !field.GetFarmlandNeedWater());
        world.StepUntil(() => field.GetFarmlandState() == EFarmlandState.EFarmlandStateHarvest);
        // Fetched again, because the ripe plant has a model of its own; the sprouts held above are
        // out of date by now.
        var flowers = (ZModelHouseItem)field.GetPlantModel()!;
        Assert.Equal(Flowers, flowers.GetAttr<int>(EAttrModelType.EModelID));
        Assert.Equal(1, flowers.GetPlantColor().A);
        Do(field, Pick, () => field.GetFarmlandState() == EFarmlandState.EFarmlandStateEmpty);
        // Picking has to empty the bed on the client and put the flower into one of her bags on
        // the server.
        world.Until(() => field.GetPlantModel() == null && player.Data.ItemPackage.Packages.Values.Any(bag => bag.Items.Values.Any(item => item.ConfigId == Flower)));
    }

    [Fact]
    public void A_lamp_is_switched_and_a_picture_snaps_to_the_wall()
    {
        // Where there are few details, only great lights shine.
        QualityGradeSetting.QualityGrade = EQualityGrade.EMiddle;
        Enter(Rooms);
        var lamp = Piece(House.Add(Lamp, 102, 10, 101));
        walker.GoTo(102, 99.8f);
        // Looked up anew at each call and null while the model has no object. Inactive children
        // are searched too, or the light could not be found once it is switched off.
        Halvor.Rendering.VolumeLightObject Shine() => lamp.Model!.ModelGoComp is ModelGoComp { UGo: { } go } ? go.GetComponentInChildren<Halvor.Rendering.VolumeLightObject>(true)! : null!;
        bool LightsRoom() => Shine().GetComponentInChildren<Halvor.Rendering.MultiLight>(true)!.Scenode.ActiveInHierarchy;
        world.Until(() => Shine().drawLightSwitch && LightsRoom());
        Do(lamp, Switch, () => !Shine().drawLightSwitch && !LightsRoom());
        Do(lamp, Switch, () => Shine().drawLightSwitch && LightsRoom());

        // The nearest wall is half a step away.
        var picture = Piece(House.Add(Picture, 100, 11.2f, 102));
        var model = (ZModelHouseItem)picture.Model!;
        ref var display = ref model.PureComponents.Get<ModelDisplayComponent>();
        // Does by hand what dragging with the mouse would do: snapping is turned on, the picture
        // selected, the drag begun and the pointer's place set.
        ZEntityMgr.Instance.PlayerEnt!.SetAdsorbSurfaceType(EAdsorbSurfaceType.Enable);
        var pieces = DIScopeManager.Instance.Resolve<IEntityService>()!;
        pieces.SelectEntities([picture.Uuid]);
        pieces.SetIsDrag(true);
        pieces.SetDragControllerPosition(98, 11.2f, 103.7f);
        world.Until(() => model.GetModelIsAdsorbing());
        // Dragged to Z 103.7, the picture jumps to about 103.9 on the wall and turns by 180
        // degrees to face the room.
        Assert.InRange(model.GetModelAdsorbPosition().Z, 103.85f, 103.95f);
        Assert.InRange(Quaternion.Angle(model.GetModelAdsorbRotation(), Quaternion.Euler(0, 180, 0)), 0, 1);
        // Nearly three units from that wall it must let go again.
        pieces.SetDragControllerPosition(98, 11.2f, 101);
        world.Until(() => !model.GetModelIsAdsorbing());
        pieces.SetIsDrag(false);
        pieces.CancelSelectEntities();
    }

    [Fact]
    public void Whoever_looks_down_on_himself_stays_below_the_ceiling()
    {
        // The floor lies at 10, so the camera has to stay between 11 and this height.
        const float ceiling = 12.6f;
        Enter(Rooms);
        walker.GoTo(100, 101);
        walker.Look(20, 60);
        walker.Pass(0.5f);
        Assert.InRange(CameraManager.Instance.MainCamera!.Transform.Position.Y, 11, ceiling);
    }

    /// <summary>Who came up from the side, say, and turns to the door.</summary>
    [Fact]
    public void Both_doors_open_from_their_top_step()
    {
        // The second round starts in the garden that the first one led to, and the same
        // coordinates are the top step in both scenes. The variable from serves only the message.
        foreach (var (from, to) in new[] { (101, Garden), (Garden, Rooms) })
        {
            player.Teleport(new(465.5f, 42.2f, 420.7f, 180));
            world.Until(() => player.Scene.Id == to && player.IsInScene && !SceneSwitchController.Instance.IsRunning, what: $"{from} to {to}");
        }
    }

    /// <summary>They reach up to the ceiling, and who only visits can't take them away.</summary>
    [Fact]
    public void Who_is_shut_in_by_partitions_is_at_the_door_when_he_signs_in_again()
    {
        const int partition = 520;
        const float x = 103, z = 102, half = 1;
        Enter(Rooms);
        player.Teleport(new(x, 10, z, 0));
        world.StepUntil(() => Walker.Place.X > x - half && !SceneSwitchController.Instance.IsRunning);
        // Builds a cell two units wide around her: partitions at Z 101 and 103, and, turned by 90
        // degrees, at X 102 and 104.
        foreach (var side in (int[])[-1, 1])
        {
            Piece(House.Add(partition, x, 10, z + side * half));
            Piece(House.Add(partition, x + side * half, 10, z, 90));
        }
        // Running and jumping for a second in each of the four directions must not get her out;
        // the greater of the two offsets stays within half the cell.
        foreach (var key in (KeyCode[])[KeyCode.W, KeyCode.D, KeyCode.S, KeyCode.A])
            walker.Press(1, key, KeyCode.Space);
        Assert.InRange(MathF.Max(MathF.Abs(Walker.Place.X - x), MathF.Abs(Walker.Place.Z - z)), 0, half);
        world.SignOut();
        world.SignIn("nina");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        // Signing in again puts her at the birthplace of the scene and not back between the
        // partitions.
        Assert.InRange((Walker.Place - new Vector3(player.Scene.Born.X, player.Scene.Born.Y, player.Scene.Born.Z)).Length, 0, 0.2f);
    }

    [Fact]
    public void A_rug_takes_its_time_on_the_loom()
    {
        Enter(Rooms);
        var loom = Piece(House.Add(Loom, 102, 10, 101));
        walker.GoTo(102, 99.4f);
        // Weaving only starts a build under key 1. The rug becomes a piece when it is taken, which
        // also clears the build and lets the loom offer Weave again.
        Do(loom, Weave, () => House.BuildsOf(1).Any());
        Assert.DoesNotContain(House.Pieces.Values, piece => piece.ItemId == Rug);
        world.StepUntil(() => ZInteractionMgr.Instance.CheckInteractionUI(loom.Uuid, Take));
        Do(loom, Take, () => House.Pieces.Values.Any(piece => piece.ItemId == Rug));
        Assert.Empty(House.BuildsOf(1));
        world.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(loom.Uuid, Weave));
    }

    /// <summary>
    /// Takes the server's structure and returns the client's entity for it, once its model is
    /// loaded. The client must be in the same scene, or the wait can't end well.
    /// </summary>
    HouseItemEnt Piece(Peer.Structure structure)
    {
        world.Until(() => ZEntityMgr.Instance.GetEntity(structure.Uuid) is HouseItemEnt { Model.Loaded: true });
        return (HouseItemEnt)ZEntityMgr.Instance.GetEntity(structure.Uuid)!;
    }

    /// <summary>Through the gates.</summary>
    void Enter(int scene)
    {
        player.Teleport(new(462, 41.8f, 433, 160));
        world.StepUntil(() => Walker.Place.X > 450 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        // The rooms can be reached only through the garden, and both doors lie at the same
        // coordinates in their scenes.
        Pass(465.5f, 421.9f, Garden);
        if (scene == Rooms)
            Pass(465.5f, 421.9f, Rooms);

        void Pass(float x, float z, int to)
        {
            walker.GoTo(x, z);
            world.Until(() => player.Scene.Id == to && player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        }
    }

    void Do(ZEntity piece, int interaction, Func<bool> isDone)
    {
        // F acts on what is offered, so the tap has to wait until this interaction is shown. The
        // caller must first walk her close enough to the piece.
        world.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(piece.Uuid, interaction));
        walker.Tap(KeyCode.F);
        world.Until(isDone);
    }
}
