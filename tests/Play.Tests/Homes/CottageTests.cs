/*
 * Checks in the cottage's rooms how furniture, walls and the furnishing player get along. The
 * first test compares drawn sizes with the model table, watches walls and selection circles, then
 * copies a group, which can't be saved while it stands in the player but can elsewhere. The second
 * puts a bed where the player stands, in three ways, and expects him to move only when the editor
 * closes and the bed stays. Pieces come from the server's house, while the client's entities show
 * the result.
 */
extern alias server;

using Halvor;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZGame.Home;
using VeltEngine;
using ZResource;

namespace Play.Tests.Homes;

/// <summary>
/// Classes of one xUnit collection don't run side by side; these share static state such as the
/// entity manager, the scripts and the walker.
/// </summary>
[Collection(nameof(RunningGame))]
public sealed class CottageTests
{
    const int Table = 505, Chair = 506, Stool = 507;

    [Fact]
    public void Walls_give_way_and_what_stands_in_somebody_is_not_kept()
    {
        using var world = new LocalWorld();
        var estate = new Estate(world, "nina", Estate.Rooms);
        estate.House.Add(Table, 98, 10, 100);
        estate.House.Add(Chair, 98, 10, 98.4f);
        estate.House.Add(Stool, 99.6f, 10, 99.5f);
        world.Until(() => Estate.Pieces.Length == 3 && Estate.Pieces.All(piece => piece.Model is { Loaded: true }));
        Assert.All(Estate.Pieces, piece =>
        {
            // GoData starts with the size along Z, then come X and Y, hence the order 1, 2, 0.
            var drawn = ((ModelGoComp)piece.Model!.ModelGoComp!).UGo!.GetComponentInChildren<Renderer>()!.Bounds.Size;
            var data = ModelTableBase.Rows[piece.BaseId].GoData;
            Assert.True(Vector3.Distance(drawn, new(data[1], data[2], data[0])) < 0.1f, $"{piece.BaseId} {drawn}");
        });
        estate.Begin();
        // Those between the eye and the rooms.
        world.Until(() => Walls.Any(wall => wall.Enabled) && Walls.Any(wall => !wall.Enabled));

        // One circle lies round the group, another round all that is chosen.
        Array.ForEach(Estate.Pieces, piece => piece.SetGroupId(7));
        Estate.Service.SelectEntities([.. Estate.Pieces.Select(piece => piece.Uuid)]);
        // Needs exactly two circles with equal position and scale: group and selection hold the
        // same three pieces, so both circles must coincide.
        world.Until(() => Circles is [var group, var all] && group == all);
        Estate.Service.CancelSelectEntities();
        Array.ForEach(Estate.Pieces, piece => piece.SetGroupId(0));

        Estate.Service.SelectEntities([.. Estate.Pieces.Select(piece => piece.Uuid)]);
        // The selection is told to the service and to the Lua editor, as Copy runs in the editor
        // and Estate.Chosen counts the editor's list.
        Scripts.Run($"Z.UIMgr.open.home_editor:Choose({{ {string.Join(", ", Estate.Pieces.Select(piece => piece.Uuid))} }})");
        Estate.Do("Copy");
        world.Until(() => Estate.Pieces.Length == 6 && Estate.Chosen == 3 && Estate.Pieces.All(piece => piece.Model is { Loaded: true }));
        // A piece that isn't saved yet has 0 as its server uuid, which tells copies from
        // originals.
        var copies = Estate.Pieces.Where(piece => piece.GetServerUuid() == 0).ToArray();
        var first = copies[0];
        var original = Estate.Pieces.Single(piece => piece.BaseId == first.BaseId && piece != first);
        // The difference brings the first copy exactly onto the walker; the others keep their
        // distance to it.
        Move(Walker.Place - first.GetPreviewPosition());
        Assert.True(Estate.Service.IsModelColliding(first.Uuid));
        Estate.Do("Save");
        // Save is refused as a whole: the server still has three pieces, and the copies stay
        // chosen so that they can be moved on.
        Assert.Equal((3, 3), (estate.House.Pieces.Count, Estate.Chosen));
        // Whichever copy is first, the group ends 3.5 and 2.4 away from the originals: the table's
        // copy goes from 98, 100 to 101.5, 102.4.
        Move(original.GetPreviewPosition() + new Vector3(3.5f, 0, 2.4f) - first.GetPreviewPosition());
        Estate.Do("Save");
        world.Until(() => estate.House.Pieces.Count == 6);
        estate.End();
        world.Until(() => Walls.All(wall => wall.Enabled));

        void Move(Vector3 way)
        {
            // Drag wants the controller's absolute position, so the way is added to where it is
            // now.
            Estate.Service.GetDragControllerPosition(out var x, out var y, out var z);
            estate.Drag(new Vector3(x, y, z) + way);
        }
    }

    /// <summary>The walls between the eye and the rooms are away meanwhile.</summary>
    [Fact]
    public void Who_furnishes_stands_still_and_gets_out_of_what_is_in_his_place_afterwards()
    {
        const int bed = 504;
        using var world = new LocalWorld();
        var estate = new Estate(world, "nina", Estate.Rooms);
        var walker = new Walker(world);
        var own = estate.House.Add(bed, 100, 10, 100).Uuid;
        world.Until(() => Estate.Pieces is [{ Model.Loaded: true }]);
        // One place near each of the four sides of the room, where there is little space to step
        // aside.
        foreach (var place in new Vector3[] { new(95.5f, 10.01f, 101.5f), new(104.4f, 10.01f, 101.5f), new(102, 10.01f, 96.5f), new(102, 10.01f, 103.4f) })
        {
            Walker.Character.CtrlComp!.CharCtrl!.SetPosition(place);
            walker.Pass(0.2f);
            var before = Walker.Place;
            estate.Begin();
            walker.Pass(1.5f);
            Estate.Service.SelectEntities([own]);
            estate.Drag(place);
            // Called away, he leaves it there.
            estate.Owner.ChangeState(server::Zproto.EActorState.ActorStateDefault);
            world.Until(() => Estate.Chosen == -1 && Walker.State == Zproto.EActorState.ActorStateDefault);
            walker.Pass(0.3f);
            // The bed was never saved there, so he has no reason to move once the editor is gone.
            Assert.InRange((Walker.Place - before).Length, 0, 0.01f);

            // A new one that he gives up is still seen for a moment.
            estate.Begin();
            estate.Place(bed, place);
            Estate.Do("Undo");
            estate.End();
            walker.Pass(0.3f);
            Assert.InRange((Walker.Place - before).Length, 0, 0.01f);

            // Somebody else puts one there.
            estate.Begin();
            // Kept far enough from the walls, yet still over him: for 95.5, 101.5 the bed stands
            // at 95.8, 101.5.
            var other = estate.House.Add(bed, Math.Clamp(place.X, 95.8f, 104.2f), 10, Math.Clamp(place.Z, 97.2f, 102.8f));
            world.Until(() => Estate.Pieces.Length == 2 && Estate.Pieces.All(piece => piece.Model is { Loaded: true }));
            walker.Pass(0.3f);
            // While he furnishes, even a loaded bed on his place must not push him.
            Assert.InRange((Walker.Place - before).Length, 0, 0.01f);
            estate.End();
            walker.Pass(0.3f);
            // Now the bed is really there, so he must have moved by more than 0.3 and still be
            // inside the room.
            Assert.True(Walker.Place is { X: > 95 and < 105, Y: > 10 and < 12, Z: > 96 and < 104 } && (Walker.Place - before).Length > 0.3f, $"from {before} to {Walker.Place}");
            // Leaves his own bed alone in the room, as the next place expects.
            estate.House.Do(estate.Owner, new() { OpType = server::Zproto.StructureOpType.Delete, Structure = other });
            world.Until(() => Estate.Pieces.Length == 1);
        }
    }

    /// <summary>
    /// Position and scale of the running effects with the circle's address; as tuples they can be
    /// compared by value.
    /// </summary>
    static (Vector3, Vector3)[] Circles =>
    [
        .. ZEffectManager.Instance.EffectDict!.Keys.Select(uid => ZEffectManager.Instance.GetEffectContext(uid)).OfType<EffectContext>()
            .Where(effect => effect.Addr == ResourceManager.GetAddressRealHash("effect/common_new/env/guide/p_fx_yujing_shanxing")).Select(effect => (effect.Position, effect.Scale)),
    ];

    static IEnumerable<Renderer> Walls =>
        VeltObject.FindAll<HouseRenderComponent>().Where(part => part.Scenode.Name.StartsWith("wall")).Select(part => part.GetComponentInChildren<Renderer>()!);
}
