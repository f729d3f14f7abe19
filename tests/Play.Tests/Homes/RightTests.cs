/*
 * Checks the server's rules for homes: which changes it accepts, who may furnish, and who is given
 * a flower bed. The first test sends raw UpdateStructure requests through the RPC proxy, past the
 * editor, and compares the error codes. The second signs players in one after another and tries
 * the editor key as the third. The last needs no client at all: it builds scenes, players and a
 * Home by hand and calls Welcome directly.
 */
extern alias server;

using DAraz;
using Quilmet.ZRpc;
using Zproto;
using Zservice;
using World = server::VexorServer.World;

namespace Play.Tests.Homes;

/// <summary>What a client asks for that has no editor, or a broken one.</summary>
[Collection(nameof(RunningGame))]
public sealed class RightTests
{
    /// <summary>
    /// Compared as plain numbers with the ErrCode of a whole reply or of a single answer.
    /// </summary>
    const int NotAllowed = 10501, UnknownThing = 10502, Outside = 10503, TooMany = 10504;

    [Fact]
    public void The_server_takes_only_what_fits()
    {
        using var world = new LocalWorld();
        var estate = new Estate(world, "nina");
        var (before, bench) = (estate.Kept, estate.House.Pieces.Values.Single(piece => piece.ItemId == Estate.Bench).Uuid);
        // Answers come in the order of the operations: an unknown item, a spot too far off, one
        // inside the house, two rotations that are not of unit length (NaN and 7), an update
        // naming another item than the piece has, a Uuid nobody has, an unknown operation type,
        // and last a valid move of the bench.
        Assert.Equal(
            [UnknownThing, Outside, Outside, Outside, Outside, UnknownThing, UnknownThing, UnknownThing, 0],
            Ask(1,
                Op(StructureOpType.StructureOpTypeAdd, 9999, 476_000),
                Op(StructureOpType.StructureOpTypeAdd, Estate.Bench, 900_000),
                // In the house.
                Op(StructureOpType.StructureOpTypeAdd, Estate.Bench, 466_000, z: 416_000),
                Op(StructureOpType.StructureOpTypeAdd, Estate.Bench, 476_000, w: float.NaN),
                Op(StructureOpType.StructureOpTypeUpdate, Estate.Bench, 476_000, w: 7, uuid: bench),
                Op(StructureOpType.StructureOpTypeUpdate, Estate.Fence, 476_000, uuid: bench),
                Op(StructureOpType.StructureOpTypeDelete, Estate.Bench, 476_000, uuid: 1),
                Op((StructureOpType)9, Estate.Bench, 476_000, uuid: bench),
                Op(StructureOpType.StructureOpTypeUpdate, Estate.Bench, 476_000, uuid: bench)));
        // Eight refusals and one move leave the number of pieces unchanged, and the bench is found
        // at its new place.
        Assert.Equal(before.Length, estate.Kept.Length);
        Assert.Contains($"{Estate.Bench} 476000 40600 407000 0", estate.Kept);

        // Home 2 is not hers, so the request is refused as a whole with a single code.
        Assert.Equal([NotAllowed], Ask(2, Op(StructureOpType.StructureOpTypeDelete, 0, 0, uuid: bench)));
        // Ten thousand operations are turned down before any is answered: one code comes back
        // instead of ten thousand.
        Assert.Equal([TooMany], Ask(1, [.. Enumerable.Range(0, 10_000).Select(_ => Op(StructureOpType.StructureOpTypeAdd, Estate.Bench, 476_000))]));
        // A hundred are answered one by one. The first ones succeed until the home holds 60
        // pieces, counting those already there, and the rest get TooMany. Distinct keeps the order
        // of first appearance, hence 0 before TooMany.
        var full = Enumerable.Range(0, 100).Select(_ => Op(StructureOpType.StructureOpTypeAdd, Estate.Bench, 476_000)).ToArray();
        Assert.Equal([0, TooMany], Ask(1, full).Distinct());
        Assert.Equal(60, estate.House.Pieces.Count);

        // Returns one code if the whole request failed, otherwise one for each operation.
        int[] Ask(long home, params StructureOp[] ops)
        {
            var request = UpdateStructureRequest.Rent();
            (request.HomeId, request.Ops) = (home, RepeatedField<StructureOp>.Rent());
            Array.ForEach(ops, request.Ops.Add);
            var reply = world.Await(ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)!.UpdateStructure(request, ZCancelSource.NeverCancelToken));
            return reply!.ErrCode != EErrorCode.ErrSuccess ? [(int)reply.ErrCode] : [.. reply.Structures.Select(answer => (int)answer.ErrCode)];
        }
    }

    [Fact]
    public void The_first_two_live_there_and_a_third_may_only_look()
    {
        using var world = new LocalWorld();
        var home = new Estate(world, "nina").House.Home;
        // The order of arrival decides: nina came with her Estate, maya is welcomed second, and
        // bob signs in only afterwards.
        home.Welcome(world.Server.PlayerOf("maya"));
        world.SignOut();
        var visitor = new Estate(world, "bob");
        Assert.Equal([true, true, false], new[] { "nina", "maya", "bob" }.Select(name => home.MayFurnish(world.Server.PlayerOf(name))));
        new Walker(world).Tap(VeltEngine.KeyCode.N);
        world.Until(() => Scripts.Eval<string>("local tips = Z.UIMgr.open.tips return tips and tips.isReady and tips.ui.lab_text.text or ''")!.Contains("not your home"));
        // Chosen is -1 while no editor is open.
        Assert.Equal((EActorState.ActorStateDefault, -1), (Walker.State, Estate.Chosen));
    }

    /// <summary>Residents have taken it away, and he may not set up another.</summary>
    [Fact]
    public void Who_has_to_sow_finds_a_flower_bed()
    {
        const int born = 501, bed = 519, quest = 2, sowing = 2004;
        var scenes = new[] { Estate.Garden, Estate.Rooms }.ToDictionary(id => id, id => new World.Scene(id, born, 0, new(1), TimeProvider.System));
        var home = new server::VexorServer.Homes.Home(id => scenes[id], new(null));
        var (guest, sower) = (new World.Player("ann", "Ann", 7, scenes[Estate.Garden]), new World.Player("bob", "Bob", 8, scenes[Estate.Garden]));
        // On this step with both targets at 0, Bob still has to sow, and that is what earns him a
        // bed.
        sower.Data.QuestList.QuestMap[quest] = new() { Id = quest, StepId = sowing, TargetNum = { [0] = 0, [1] = 0 } };
        home.Welcome(sower);
        var first = Assert.Single(Beds());
        home.Garden.Do(guest, new() { OpType = server::Zproto.StructureOpType.Delete, Structure = new() { Uuid = first.Uuid } });
        var bench = Estate.PlaceOf(home.Garden.Add(Estate.Bench, 474.3f, 40.65f, 413));
        // Ann has no such quest, so her arrival brings no bed back.
        home.Welcome(guest);
        Assert.Empty(Beds());

        home.Welcome(sower);
        // A second welcome must not add a second bed.
        home.Welcome(sower);
        // Beside what stands there now, and where his task leads.
        Assert.InRange((Estate.PlaceOf(Assert.Single(Beds())) - bench).Length, 1.5f, 4);
        // Once target 1 is reached, the bed can be removed and his next welcome brings none.
        sower.Data.QuestList.QuestMap[quest].TargetNum[1] = 1;
        home.Garden.Do(guest, new() { OpType = server::Zproto.StructureOpType.Delete, Structure = new() { Uuid = Beds().Single().Uuid } });
        home.Welcome(sower);
        Assert.Empty(Beds());

        // Evaluated afresh at each call, so it shows the garden as it is at that moment.
        IEnumerable<server::Zproto.Structure> Beds() => home.Garden.Pieces.Values.Where(piece => piece.ItemId == bed);
    }

    /// <summary>
    /// Only w of the rotation is set, so the default of 1 means not turned, and any other value
    /// used here is no valid rotation.
    /// </summary>
    static StructureOp Op(StructureOpType type, int kind, int x, int z = 407_000, float w = 1, long uuid = 0)
    {
        var op = StructureOp.Rent();
        (op.OpType, op.Structure) = (type, Structure.Rent());
        (op.Structure.Uuid, op.Structure.ItemId, op.Structure.Position, op.Structure.Quaternion) = (uuid, kind, new() { X = x, Y = 40_600, Z = z }, new(0, 0, 0, w));
        return op;
    }
}
